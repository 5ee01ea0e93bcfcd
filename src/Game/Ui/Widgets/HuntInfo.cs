namespace Brimquaver.Ui;

/// <summary>The texts and icons of each kind of hunt.</summary>
public static class HuntInfo
{
    public const string kHeart = "icons/signs.svg#Heart";
    public const string kBrokenHeart = "icons/signs.svg#HeartBroken";
    public const string kTrophy = "icons/currencies.svg#HuntTrophy";

    public static string GetTitle(LibHunting.Type type) => type == LibHunting.Type.BOSS ? G.lang.huntingBoss : G.lang.huntingObelisk;

    public static string GetDesc(LibHunting.Type type) => type == LibHunting.Type.BOSS ? G.lang.huntingBossDesc : G.lang.huntingObeliskDesc;

    /// <summary>Returns the label of the hunt's current part, such as "Part 2".</summary>
    public static string GetPart(LibHunting.Type type) => $"{G.lang.part} {LibHunting.I.GetData(type).levelIndex.v + 1}";

    public static string GetCardIcon(LibHunting.Type type) => "icons/currencies.svg#HuntingCard" + (type == LibHunting.Type.BOSS ? "Boss" : "Obelisk");
}
