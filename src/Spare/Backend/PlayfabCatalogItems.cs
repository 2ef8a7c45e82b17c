using QUON.Utils;

namespace ZORV_HORDE.Data.CatalogItems;

/// <summary>A catalog that a scene can bring along. The backend's is <see cref="PlayerState.userCatalogItems"/>.</summary>
public sealed class PlayfabCatalogItems : Singleton<PlayfabCatalogItems>
{
    /// <summary>While it is empty, the store screens that read it show nothing.</summary>
    public List<CatalogItem> totalCatalogItems = [];
}
