namespace Brimquaver.Ui;

/// <summary>Something that the player has got, as the reward screen shows it.</summary>
public sealed class RewardInfo : LibCurrency.Counter
{
    readonly string _desc;
    readonly int _skin;

    /// <param name="desc">In place of the amount. Empty for the amount.</param>
    /// <param name="skin">The token's skin to show. Null for the one it wears now.</param>
    public RewardInfo(LibCurrency.Counter reward, string desc = "", int? skin = null) : base(reward)
    {
        _desc = desc;
        _skin = skin ?? GetData()?.skin.v ?? 0;
    }

    /// <summary>For a token, in the look that it had when it was won.</summary>
    public LibToken.Data? MakeToken()
    {
        LibToken.Data? token = GetData()?.Duplicate();
        token?.skin.v = _skin;
        return token;
    }

    public string GetDesc()
    {
        if (_desc != "")
        {
            return _desc;
        }
        string amount = $"+{count.F().Format(UFloat.FormatValue.THOUSANDS)}";
        return GetData() is { } token ? $"{amount} {G.lang.tokensOfF.Format(token.meta.GetTitle())}" : $"{amount} {GetCurrency()?.GetTitle()}";
    }

    /// <summary>Equal rewards are shown as one.</summary>
    public bool TryMerge(RewardInfo another)
    {
        if (!IsSame(another) || _skin != another._skin)
        {
            return false;
        }
        count += another.count;
        return true;
    }
}
