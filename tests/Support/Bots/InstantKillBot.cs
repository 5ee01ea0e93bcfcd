namespace Brimquaver.Testing;

/// <summary>Plays adventures to their end. He strikes all enemies down at once, outlasts every curse, and has only the keys and the mouse for the rest.</summary>
public sealed class InstantKillBot(HeadlessGame play)
{
    const double Reaction = 0.25;

    /// <summary>Takes every extra challenge that there is.</summary>
    public bool IsBrave { get; init; }

    /// <summary>The levels that he has seen.</summary>
    public List<string> Levels { get; } = [];

    public int Upgrades { get; private set; }

    /// <summary>Answers whether he has come so far.</summary>
    public bool PlayUntil(Func<bool> isThere, double seconds)
    {
        for (double time = 0; time < seconds; time += Reaction)
        {
            if (isThere())
            {
                return true;
            }
            Decide();
            play.Play(Reaction);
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
        play.ReadStory();
        if (play.TryPickUpgrade())
        {
            Upgrades++;
        }
        else if (CanvasPortalTransition.I!.GetCanvas().Enabled || MonoSingleton.GetInstance<CanvasReward>()?.GetCanvas().Enabled == true)
        {
            play.Hold(Key.Enter, 0.1);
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

    void Walk(float place)
    {
        Component? goal = HeadlessGame.FindAll<ChestReward>().FirstOrDefault(static chest => chest.Get<Body>()!.Simulated)
            ?? HeadlessGame.FindAll<ChoiceAreaBossSummon>().FirstOrDefault()
            ?? (IsBrave ? HeadlessGame.FindAll<ChoiceAreaExtraChallenge>().FirstOrDefault() : null)
            ?? (Component?)HeadlessGame.FindAll<LabeledLevelPortal>().FirstOrDefault();
        if (goal != null && MathF.Abs(goal.Transform.Position.X - place) is > 0.3f and float way)
        {
            // He is twice as fast when he is in a rage.
            play.Hold(goal.Transform.Position.X < place ? Key.A : Key.D, MathF.Min(way / 10f, 0.2f));
        }
    }
}
