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

    /// <summary>Where the levels that players build are kept.</summary>
    public const string tmpLevelsFolderName = "custom";

    /// <summary>For prices that the player can't pay, and for warnings.</summary>
    public static readonly Color redTextColor = Color.Parse("#ff5b5b");

    public static Links Links => GameProcess.Current.Links;

    /// <summary>Formats: the text that is shown comes in the place of {0}.</summary>
    public static string termsRichLink => MakeRichLink(Links.Terms);

    public static string privacyRichLink => MakeRichLink(Links.Privacy);

    /// <summary>What leads nowhere doesn't look like a link.</summary>
    static string MakeRichLink(string address) => address == "" ? "{0}" : $"<link={address}><color=#999ffb><u>{{0}}</u></color></link>";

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

        /// <summary>What the first versions of the game have left behind.</summary>
        public const string ACCOUNT_DEPRECATED = "data";
        public const string ONBOARDING_DEPRECATED = "onboarding";
    }

    /// <summary>The grades that players and their fights get, from 0 to 4.</summary>
    public static class ManiaGrades
    {
        static readonly char[] _letters = ['D', 'C', 'B', 'A', 'S'];

        public static char GetLetter(int index) => _letters[index];

        /// <summary>The name of a picture: what stands behind the letter.</summary>
        public static string GetBg(int index) => $"RankBg {_letters[index]}";

        public static string GetFg(int index) => $"RankFg {_letters[index]}";

        /// <summary>The picture of a grade within a text.</summary>
        public static string GetBgTmpLetterTag(int index) => $"<sprite name=\"icons/ranks.svg#FontMania{_letters[index]}\">";
    }
}
