using System;

namespace Vantro.Orvex.Consumables;

/// <summary>A kind of boost, as the player sees it. What belongs to it, the server says.</summary>
[Serializable]
public class ConsumableCategoryConfig
{
    [Stored] long _id;
    [Stored] int _sortOrder;
    [Stored] long _locaId;
    [Stored] long _artId;
    [Stored] bool _showRedeployWarning;
    [Stored] bool _hideWhenNoConsumableAvailable;

    public long Id => _id;

    /// <summary>The place of its slots on the screen.</summary>
    public int SortOrder => _sortOrder;
    public long LocaId => _locaId;
    public long ArtId => _artId;

    /// <summary>Whether fleets that are out don't profit, of which the player is told before using one.</summary>
    public bool ShowRedeployWarning => _showRedeployWarning;

    /// <summary>Whether empty slots are hidden from players who have nothing for them.</summary>
    public bool HideWhenNoConsumableAvailable => _hideWhenNoConsumableAvailable;
}
