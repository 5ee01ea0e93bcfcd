/*
 * Builds one crowded fight inside LevelFrame.Play and passes its frames to a measuring function,
 * either for time or for allocated memory. Both figures thus describe the same scene.
 */
namespace Bench;

/// <summary>A hero among 60 ancient warriors, with 200 magics around them. Measures the game logic only, without drawing.</summary>
static class FightCrowd
{
    const int Enemies = 60;
    const int Magics = 200;
    const int Frames = 300;

    public static double Measure() => Fight(Meter.Median);

    public static double MeasureAllocation() => Fight(Meter.MedianAllocation);

    static double Fight(Func<int, Action, double> measure)
    {
        return LevelFrame.Play((clock, game) =>
        {
            Hero hero = LevelController.I!.hero!;
            // Hero and warriors cannot be hurt, which keeps the crowd the same size through all
            // frames.
            hero.IsInvulnerable = true;
            string warrior = LevelObject.kTypeInfoMap[LevelObjectType.NPC_ANCIENT_WARRIOR].GetLevelPath();
            for (int i = 0; i < Enemies; i++)
            {
                // Rows hold 20 warriors: number 45 stands at (-5, 10).
                NPC npc = Template.Find(warrior)!.Make(position: new Vector2(i % 20 - 10f, 2f + 4f * (i / 20))).Get<NPC>()!;
                npc.IsInvulnerable = true;
                npc.StartLogic();
            }
            return measure(Frames, () =>
            {
                // A magic lasts two seconds.
                for (int i = game.Loop.Time.Frame % 120 == 0 ? 0 : Magics; i < Magics; i++)
                {
                    // Runs only in frames divisible by 120, which is every two seconds; in others
                    // the loop starts at its end.
                    MagicControl.I!.Execute(AddressLib.Level.magicNpcPortal, owner: null, new Vector2(i % 20 - 10f, 3f));
                }
                clock.Play(game.Loop, 1 / 60.0);
            });
        });
    }
}
