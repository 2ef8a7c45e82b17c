public sealed partial class LocalBackend
{
    public void GetCatalogItems(string catalogVersion, Action<CatalogResult>? onSuccess,
        Action<BackendError>? onFailed) => Answer(() => InCatalog(catalogVersion, Goods.Catalog), onSuccess, onFailed);

    public void PurchaseItem(string catalogVersion, string itemId, string storeId, string virtualCurrency, int price,
        Action<PurchaseResult>? onSuccess, Action<BackendError>? onFailed) =>
        Answer(() => InCatalog(catalogVersion, () => new PurchaseResult
        {
            Items = Shop.Buy(Me, storeId, itemId, virtualCurrency, price, Now),
        }), onSuccess, onFailed);

    public void ConsumeItem(string itemInstanceId, int consumeCount, Action<ConsumeResult>? onSuccess,
        Action<BackendError>? onFailed) =>
        Answer(() => Goods.Use(Me, itemInstanceId, consumeCount), onSuccess, onFailed);

    public void UnlockContainerItem(string containerItemId, Action<UnlockContainerResult>? onSuccess,
        Action<BackendError>? onFailed) => Answer(() => Goods.Open(Me, containerItemId, Now), onSuccess, onFailed);

    static T InCatalog<T>(string version, Func<T> request) => version == PlayerState.UserCatalogVersion
        ? request()
        : throw new Refusal($"There is no catalog '{version}'.");
}
