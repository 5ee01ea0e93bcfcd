namespace Brimquaver.Modes;

public partial class BossLevelController
{
    /// <summary>A boss who waits to be summoned.</summary>
    public sealed record BossInfo
    {
        public LevelObjectType type;
        public bool hasTwoAbilities;

        /// <summary>A champion: stronger, and with a better chest.</summary>
        public bool isGolden;
    }
}
