namespace Brimquaver.Testing;

// Setting up fights in the shipped levels.
public partial class HeadlessGame
{
    /// <summary>Starts a test run of a level and waits until the hero has landed. He has more health than he can lose.</summary>
    /// <param name="hero">The hero's id, or null for the default hero.</param>
    public void EnterLevel(LevelMeta level, string? hero = null)
    {
        G.levelMeta = level;
        SceneSwitch.LoadTestLevel();
        if (hero != null)
        {
            LevelSquad.I.heroData = new LevelSquad.HeroData(LibHero.I.GetData(hero)!.HMeta);
        }
        Play(1);
        WaitUntil(static () => LevelController.CurrentHero != null, 20);
        Hero.SetMaxHp(1000000, isSetCurrentHp: true);
        Play(0.5);
    }

    /// <summary>Brings in an enemy through a portal and plays until it is there.</summary>
    public NPC SpawnEnemy(LevelObjectType type, Vector2 position, int armorLevel = 0)
    {
        NPC? enemy = null;
        NPCPortal.Spawn(type, armorLevel, position, portal: null, sequence: null, spawned => enemy = spawned?[0], hasSoul: true, 1f);
        WaitUntil(() => enemy != null, 3);
        return enemy ?? throw new InvalidOperationException($"{type} did not appear.");
    }
}
