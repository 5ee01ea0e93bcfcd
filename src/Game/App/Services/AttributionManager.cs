namespace Brimquaver.App;

/// <summary>Stands in for an install-attribution service, which a desktop does not have. It keeps the account id and sends nothing.</summary>
public sealed class AttributionManager : PersistentSingleton
{
    public static AttributionManager? I => GetInstance<AttributionManager>();

    /// <summary>Null until the player has an account.</summary>
    public string? CustomerUserID { get; private set; }

    /// <summary>An empty id changes nothing.</summary>
    public void TrySetCustomerUserID(string? accId)
    {
        if (!string.IsNullOrEmpty(accId))
        {
            CustomerUserID = accId;
        }
    }

    protected override void OnFirstFrame() => TrySetCustomerUserID(Account.I.accId.v);
}
