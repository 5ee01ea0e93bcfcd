namespace Brimquaver.App;

/// <summary>Constants that several parts of the game share.</summary>
public static class K
{
    /// <summary>The version of the requests to the cloud functions.</summary>
    public const int requestsVersion = 2;
    public const int squadSize = 3;
    public const int tokensPerLevel = 10;

    /// <summary>The material property that scrolls a texture, for <see cref="MaterialPropertyBlockSettings"/>.</summary>
    public const string matTileOffsetID = nameof(Material.Offset);

    /// <summary>The subfolder of the data folder that holds custom levels.</summary>
    public const string tmpLevelsFolderName = "custom";

    /// <summary>The color of warnings and of prices that the player cannot afford.</summary>
    public static readonly Color redTextColor = Color.Parse("#ff5b5b");

    public static Links Links => GameProcess.Current.Links;

    /// <summary>Rich-text format that turns {0} into a link to the terms.</summary>
    public static string termsRichLink => MakeRichLink(Links.Terms);

    public static string privacyRichLink => MakeRichLink(Links.Privacy);

    /// <summary>Returns a rich-text link format, or a plain "{0}" if the address is empty.</summary>
    static string MakeRichLink(string address) => address == "" ? "{0}" : $"<link={address}><color=#999ffb><u>{{0}}</u></color></link>";

    /// <summary>The names of the save files.</summary>
    public static class Files
    {
        public const string GENERAL = "general";
        public const string CURRENCY = "currency";
        public const string ORACLE = "oracle";
        public const string HUNTING = "hunting";
        public const string ADVENTURE = "adventure";
        public const string ALCHEMY = "alchemy";
        public const string COLLECTION = "collection";
        public const string SHOP = "shop";
        public const string ACC_META = "acc_meta";
        public const string SETTINGS = "settings";
        public const string REMINDERS = "reminders";

        /// <summary>A legacy file, read only to migrate old saves.</summary>
        public const string ACCOUNT_DEPRECATED = "data";
        public const string ONBOARDING_DEPRECATED = "onboarding";
    }

    /// <summary>The letters and sprites of the grades D to S, indexed 0 to 4.</summary>
    public static class ManiaGrades
    {
        static readonly char[] _letters = ['D', 'C', 'B', 'A', 'S'];

        public static char GetLetter(int index) => _letters[index];

        /// <summary>Returns the name of the sprite behind a grade's letter.</summary>
        public static string GetBg(int index) => $"RankBg {_letters[index]}";

        public static string GetFg(int index) => $"RankFg {_letters[index]}";

        /// <summary>Returns the rich-text tag that shows a grade as an inline sprite.</summary>
        public static string GetBgTmpLetterTag(int index) => $"<sprite name=\"icons/ranks.svg#FontMania{_letters[index]}\">";
    }
}
