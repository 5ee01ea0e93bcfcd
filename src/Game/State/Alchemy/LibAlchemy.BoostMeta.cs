namespace Brimquaver.State;

public sealed partial class LibAlchemy
{
    public readonly partial record struct BoostID
    {
        /// <summary>The boost's name as used in sprite addresses.</summary>
        internal string Name => Group switch
        {
            BoostGroupType.PERMA => ((PermaBoostID)Index).ToString(),
            BoostGroupType.REGULAR => ((RegularBoostID)Index).ToString(),
            _ => ((EpicBoostID)Index).ToString(),
        };

        /// <summary>Returns the boost's definition, or null for an invalid id.</summary>
        public BoostMeta? GetMeta() => I.GetBoostMeta(this);

        public int GetAlchemyLevel() => I.GetBoostLevel(this);
    }

    /// <summary>The static definition of a boost.</summary>
    /// <param name="baseValue">The value at level 0.</param>
    /// <param name="finalUpgradeValue">The value at the highest level. Levels in between are interpolated linearly.</param>
    /// <param name="title">The text table row of its name.</param>
    /// <param name="desc">The row of its description, a format for the value. Null uses the title row plus "Desc".</param>
    public sealed class BoostMeta(
        BoostID id,
        float baseValue,
        float finalUpgradeValue,
        string title,
        UFloat.FormatValue valueFormat = UFloat.FormatValue.OPT_DEC,
        string? desc = null)
    {
        const string _kValueFormat = "<color=#FFA02FFF>{0}</color>";
        const char _kNoBreakSpace = '\u00A0';

        public readonly BoostID id = id;

        public float GetValue()
        {
            // Multiplied first, because callers round down: 13 % of 15 000 must not become 1 949.
            int level = id.GetAlchemyLevel().Clamp(0, kMaxBoostLevel);
            return baseValue + (finalUpgradeValue - baseValue) * level / kMaxBoostLevel;
        }

        public bool IsEpic() => id.Group == BoostGroupType.EPIC;

        public string GetTitle() => GetText(title);

        public string GetIconAddress() => AddressLib.Global.GetBoostIcon($"{id.Group}", id.Name);

        /// <param name="level">How many times the player has picked the boost.</param>
        public string GetDesc(int level)
        {
            float value = GetValue() * level;
            string number = valueFormat == UFloat.FormatValue.PERCENT ? value.ToPrecisePercent()
                : value >= 1000f ? value.Round().ToThousands(_kNoBreakSpace)
                : value.Format(valueFormat);
            string text = GetText(desc ?? $"{title}Desc").Format(_kValueFormat.Format(number));
            int alchemy = id.GetAlchemyLevel();
            return alchemy > 0 ? $"{text}\n\n{GetText("enhancedByAlchemy").Format(alchemy)}" : text;
        }

        static string GetText(string row) => G.lang[row];
    }
}
