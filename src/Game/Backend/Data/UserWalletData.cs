namespace ZORV_HORDE.Data;

/// <summary>
/// The player's balances: mutagen, earned in play and spent on units, and galactocoin, spent in the store. They only
/// follow what the backend says; whoever spends or earns does so there and then asks for an update.
/// </summary>
public sealed class UserWalletData() : RecordData<UserWallet>(
    static (service, onSuccess, onFailed) => service.GetUserInventory(onSuccess, onFailed),
    Balances, new("User Wallet Load", Answer: "user wallet result: "))
{
    public const string USER_WALLET = "UserWallet";

    public ClampedInt Mutagen { get; } = new();
    public ClampedInt GlactoCoin { get; } = new();

    public bool MutagenAvailable(int cost) => Mutagen.data.Value >= cost;
    public bool GlactoCoinAvailable(int cost) => GlactoCoin.data.Value >= cost;

    /// <summary>Fetches the balances again. After a failure they stay as they are.</summary>
    public void UpdateVirtualCurrency(Action? onSuccess = null, Action? onFail = null) =>
        NetworkManager.Instance.NetworkService.GetUserInventory(
            payload => OnMainThread(() => Take(payload, onSuccess, isSync: false).Forget()), _ => onFail?.Invoke());

    public void Init(UserWallet wallet)
    {
        // Bounds first: a balance never leaves them.
        Mutagen.min.Value = GlactoCoin.min.Value = 0;
        Mutagen.max.Value = GlactoCoin.max.Value = int.MaxValue;
        Mutagen.data.Value = wallet.mutagen;
        GlactoCoin.data.Value = wallet.glactocoin;
    }

    protected override void Store(UserWallet record) => Init(record);

    static UserWallet Balances(string payload)
    {
        var balances = new UserInventoryResponse(payload).inventory.inventory?.VirtualCurrency ?? [];
        return new() { mutagen = balances["MT"], glactocoin = balances["GC"] };
    }
}
