using System.Linq;

namespace Vantro.OrvexPlatform.Models;

/// <summary>The events of a reply. Their texts are fetched by their names.</summary>
public sealed partial class Events
{
    /// <summary>Has a bit for each of the categories.</summary>
    public EventCategoriesMask CategoryMask => Categories.Aggregate(default(EventCategoriesMask), static (mask, category) => mask + (EventCategories)category);
}

/// <summary>How the player stands in an event. A newer one replaces all of it, also by nothing.</summary>
public sealed partial class EventEntryData
{
    partial void OnMergeFrom(EventEntryData other) =>
        (IsRegistered, CanClaim, LastClaimedRewardIndex, JoinForbidden) = (other.IsRegistered, other.CanClaim, other.LastClaimedRewardIndex, other.JoinForbidden);
}

/// <summary>What an event marks on the map.</summary>
public sealed partial class EventHighlights
{
    public enum EventHighlightType
    {
        Unknown = -1, Hostiles = 0, Resources = 1
    }

    public EventHighlightType ParsedEventHighlightType => Type is 0 or 1 ? (EventHighlightType)Type : EventHighlightType.Unknown;

    /// <summary>The picture beside a marked star.</summary>
    public IdRefs CalloutIdRefs => new() { ArtId = -1, LocaId = -1, ArtFileReference = CalloutAssetId };
}

public sealed partial class EventScoringInfo : ITournamentObjective
{
    long ITournamentObjective.Id => Id;
    string ITournamentObjective.IconId => Icon;
}
