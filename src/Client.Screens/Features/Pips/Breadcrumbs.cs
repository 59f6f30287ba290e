using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Notifications;

/// <summary>Things of one kind that the player hasn't looked at, for the badge that counts them.</summary>
/// <param name="changed">Called when one comes or goes.</param>
sealed class Breadcrumbs(NewFlagType type, Action changed)
{
    readonly HashSet<long> _ids = [];

    public IReadOnlyCollection<long> Ids => _ids;

    static NewFlagsManager NewFlags => NewFlagsManager.Instance;

    public void Listen()
    {
        NewFlags.BreadcrumbChangedEvent += OnChanged;
    }

    public void Clear()
    {
        if (NewFlagsManager.Initialized)
            NewFlags.BreadcrumbChangedEvent -= OnChanged;
        _ids.Clear();
    }

    /// <summary>Looks through all that the player has.</summary>
    public void Find()
    {
        _ids.Clear();
        for (var items = NewFlags.GetItemsInCategory(type); items?.MoveNext() == true;)
        {
            if (NewFlags.ShowBreadcrumb(type, items.Current.Key, out var isShown) && isShown)
                _ids.Add(items.Current.Key);
        }

        changed();
    }

    /// <param name="see">Tells that the player has seen the thing of this id.</param>
    public void SeeAll(Action<long> see)
    {
        // Each takes itself out of the set.
        foreach (var id in (long[])[.. _ids])
            see(id);
        _ids.Clear();
        changed();
    }

    void OnChanged(NewFlagType changedType, long id, bool isSet)
    {
        if (changedType != type)
            return;
        if (isSet)
            _ids.Add(id);
        else
            _ids.Remove(id);
        changed();
    }
}
