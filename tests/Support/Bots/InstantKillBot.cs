namespace Brimquaver.Testing;

/// <summary>Plays adventures quickly by cheating: it kills all enemies at once and cannot die. It walks and picks with real input.</summary>
public sealed class InstantKillBot(HeadlessGame game)
{
    const double DecisionInterval = 0.25;

    /// <summary>True to accept every extra challenge.</summary>
    public bool IsBrave { get; init; }

    /// <summary>The file names of the levels played so far, in order.</summary>
    public List<string> Levels { get; } = [];

    /// <summary>The number of upgrades picked so far.</summary>
    public int Upgrades { get; private set; }

    /// <summary>Plays until the condition holds. Returns false if it does not within the time.</summary>
    public bool PlayUntil(Func<bool> condition, double seconds)
    {
        for (double time = 0; time < seconds; time += DecisionInterval)
        {
            if (condition())
            {
                return true;
            }
            Decide();
            game.Play(DecisionInterval);
        }
        return false;
    }

    public static bool IsInMenu() => GameLoop.Current.Scenes.Current.Name == SceneSwitch.kSceneMenu;

    void Decide()
    {
        if (LevelController.I is not { } level)
        {
            return;
        }
        if (Levels.LastOrDefault() != G.levelMeta!.baseFileName)
        {
            Levels.Add(G.levelMeta!.baseFileName);
        }
        game.ReadStory();
        if (game.TryPickUpgrade())
        {
            Upgrades++;
        }
        else if (CanvasPortalTransition.I!.GetCanvas().Enabled || MonoSingleton.GetInstance<CanvasReward>()?.GetCanvas().Enabled == true)
        {
            game.Hold(Key.Enter, 0.1);
        }
        else if (level.hero is { } hero && hero.Exists())
        {
            hero.SetMaxHp(100000, isSetCurrentHp: true);
            KillAllEnemies();
            Walk(hero.Transform.Position.X);
        }
    }

    public static void KillAllEnemies()
    {
        foreach (NPC npc in LevelController.I?.GetNpcsInBox(new VectorBox(Vector2.Zero, new Vector2(2000f))) ?? [])
        {
            npc.TakeCriticalDmg();
            npc.TryRemove(showVFXExplosion: true, rewardMania: true);
        }
    }

    void Walk(float heroX)
    {
        Component? goal = HeadlessGame.FindAll<ChestReward>().FirstOrDefault(static chest => chest.Get<Body>()!.Simulated)
            ?? HeadlessGame.FindAll<ChoiceAreaBossSummon>().FirstOrDefault()
            ?? (IsBrave ? HeadlessGame.FindAll<ChoiceAreaExtraChallenge>().FirstOrDefault() : null)
            ?? (Component?)HeadlessGame.FindAll<LabeledLevelPortal>().FirstOrDefault();
        if (goal != null && MathF.Abs(goal.Transform.Position.X - heroX) is > 0.3f and float distance)
        {
            // Short steps, because a berserk hero is twice as fast and would overshoot.
            game.Hold(goal.Transform.Position.X < heroX ? Key.A : Key.D, MathF.Min(distance / 10f, 0.2f));
        }
    }
}
