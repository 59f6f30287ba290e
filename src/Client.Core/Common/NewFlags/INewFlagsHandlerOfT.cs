using System.Collections.Generic;

namespace Vantro.Client.Core;

/// <summary>
/// Keeps for each item of a category whether it is new, and whether a trail through the menus leads to it.
/// </summary>
public interface INewFlagsHandler<T> : INewFlagsHandler
{
    ref HubEvent<T, long> NewFlagClearedEvent { get; }
    ref HubEvent<T, long, bool> BreadcrumbChangedEvent { get; }

    void SetNew(T type, long id, bool showBreadcrumb);
    void SetBreadcrumb(T type, long id);

    /// <summary>False for an item never seen, which counts as new.</summary>
    bool IsKnown(T type, long id, out bool isNew);

    /// <summary>False for an item never seen, to which a trail leads.</summary>
    bool ShowBreadcrumb(T type, long id, out bool showBreadcrumb);

    void ClearNew(T type, long id, bool clearBreadcrumb);
    void ClearBreadcrumb(T type, long id);
    IEnumerator<KeyValuePair<long, int>>? GetItemsInCategory(T type);
    void PurgeItems(T type, List<long> ids);

    /// <summary>Saves what has changed at once.</summary>
    void ReserialiseCacheIndex();
    bool HasCategoryBeenCreated(T type);

    /// <summary>Forgets all items but these. True when there were others.</summary>
    bool PurgeAllExcept(T type, ICollection<long> idsToKeep, List<long>? optPurgedIds);
}
