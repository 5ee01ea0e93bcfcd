namespace Brimquaver.Modes;

public partial class BossLevelController
{
    /// <summary>A boss in the summon queue.</summary>
    public sealed record BossInfo
    {
        public LevelObjectType type;
        public bool hasTwoAbilities;

        /// <summary>True for a champion, which is stronger and drops a better chest.</summary>
        public bool isGolden;
    }
}
