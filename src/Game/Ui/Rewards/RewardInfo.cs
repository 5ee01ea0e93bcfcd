namespace Brimquaver.Ui;

/// <summary>A reward queued for the reward screen.</summary>
public sealed class RewardInfo : LibCurrency.Counter
{
    readonly string _desc;
    readonly int _skin;

    /// <param name="desc">Text shown instead of the amount, unless empty.</param>
    /// <param name="skin">The token's skin to show. Null for the one it wears now.</param>
    public RewardInfo(LibCurrency.Counter reward, string desc = "", int? skin = null) : base(reward)
    {
        _desc = desc;
        _skin = skin ?? GetData()?.skin.v ?? 0;
    }

    /// <summary>Returns a copy of the token in this reward's skin, or null for a currency.</summary>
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
        string? title = GetData() is { } token
            ? (count == 1 ? G.lang.tokensOfOneF : G.lang.tokensOfF).Format(token.meta.GetTitle())
            : GetCurrency()?.GetTitle(count);
        return G.lang.rewardAmountF.Format(count.ToThousands(' '), title);
    }

    /// <summary>Adds another reward's count to this one if they are of the same item and skin. Returns true if so.</summary>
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
