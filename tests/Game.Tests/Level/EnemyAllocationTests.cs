namespace Brimquaver.Level.Tests;

/// <summary>Runs alone, because collections caused by other tests add to this thread's count of allocated bytes.</summary>
[Collection(nameof(RunsAlone))]
public class EnemyAllocationTests
{
    /// <summary>The least of several rounds is compared, because first uses fill pools and caches.</summary>
    [Fact]
    public void AnEnemyAllocatesLittleFromItsPortalToItsLastSoul()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        game.Hero.IsInvulnerable = true;
        long least = long.MaxValue;
        for (int round = 0; round < 5; round++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            NPC enemy = game.SpawnEnemy(LevelObjectType.NPC_ANCIENT_WARRIOR, game.Hero.Center() + new Vector2(3f, 0f), armorLevel: 1);
            enemy.SetMaxHp(100000, isSetCurrentHp: true);
            for (int frame = 0; frame < 10 * HeadlessGame.FramesPerSecond; frame++)
            {
                if (frame == 2 * HeadlessGame.FramesPerSecond)
                {
                    enemy.TakeCriticalDmg();
                    enemy.TryRemove(showVFXExplosion: true, rewardMania: false);
                }
                game.PlayFrame();
                game.Host.Draw();
                game.Host.Device.EndFrame();
            }
            long allocated = GC.GetAllocatedBytesForCurrentThread() - before;
            // A level-up pauses the game before the round is over.
            least = game.TryPickUpgrade() || enemy.Exists() ? least : Math.Min(least, allocated);
            game.Play(3);
        }
        Assert.InRange(least, 0, 16 * 1024);
    }
}
