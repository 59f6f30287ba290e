using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Tournaments;

/// <summary>A card among events: one of them, or a group that opens.</summary>
public class TournamentSelectionCarouselWidgetContext
{
    public TournamentSelectionCarouselWidgetContext(TournamentGroup group) => (ViewType, TournamentGroup) = (TournamentViewType.TournamentGroup, group);

    public TournamentSelectionCarouselWidgetContext(TournamentGroup group, ITournament tournament) => (ViewType, TournamentGroup, Tournament) = (TournamentViewType.Tournament, group, tournament);

    /// <summary>Makes the card of a group, or of the only event in one that was made up for it.</summary>
    public static TournamentSelectionCarouselWidgetContext Of(TournamentGroup group) =>
        TournamentManager.IsSyntheticGroup(group.Id) ? new(group, group.Tournaments[0]) : new(group);

    public TournamentViewType ViewType { get; }

    /// <summary>The group to which the card belongs, also that of one event.</summary>
    public TournamentGroup TournamentGroup { get; }

    /// <summary>Null for a group.</summary>
    public ITournament? Tournament { get; }
    public List<ITournament> TournamentList => TournamentGroup.Tournaments;

    bool IsGroup => ViewType == TournamentViewType.TournamentGroup;

    /// <summary>What the card speaks of.</summary>
    IEnumerable<ITournament> Events => IsGroup ? TournamentList : Tournament == null ? [] : [Tournament];

    /// <summary>There is something to show. Says in the log what is missing.</summary>
    public bool IsValid()
    {
        if (Events.Any())
            return true;
        Debug.LogError(IsGroup
            ? "[TournamentSelectionCarouselWidgetContext] Not valid! Type is TournamentGroup but tournament list is empty in tournament group"
            : "[TournamentSelectionCarouselWidgetContext] Not valid! Type is Tournament but no tournament set!");
        return false;
    }

    /// <summary>Whose time the card tells: of those that run the one that ends first, else the next one to come. Null when all is over.</summary>
    public ITournament? GetPreviewEvent()
    {
        var soonest = Events.Where(static shown => shown.RoundSchedule != null).OrderBy(static shown => shown.RoundSchedule!.RemainingTime?.RemainingTime ?? TimeSpan.MaxValue).ToList();
        return soonest.Find(static shown => shown.RoundSchedule is { CurrentState: TournamentState.Joined or TournamentState.Open })
            ?? soonest.Find(static shown => shown.RoundSchedule!.IsUpcoming())
            ?? soonest.Find(shown => shown.RoundSchedule!.IsForbiddenToJoin() && (!IsGroup || shown.RoundSchedule.RemainingTime?.RemainingTime > TimeSpan.Zero));
    }

    /// <summary>Tells when the last of them ends.</summary>
    public DateTime GetGroupEndDate() => Events.Select(static shown => shown.RoundSchedule?.EndTime ?? DateTime.MinValue).DefaultIfEmpty().Max();

    /// <summary>The file of its picture; empty where the game has it.</summary>
    public string GetImageId() => !IsGroup ? Tournament?.LiveOpsImageId ?? "" : ServedPicture.IsFile(TournamentGroup.ArtId) ? TournamentGroup.ArtId + "_event_bucket" : "";
    public string GetEventNameId() => IsGroup ? TournamentGroup.TransId : Tournament?.ConfigId ?? "";
    public bool HasEventsToJoin() => Events.Any(static shown => shown.RoundSchedule?.IsOpen() == true);
    public bool AllEventsIneligibleToJoin() => Events.Any() && Events.All(static shown => shown.RoundSchedule?.IsForbiddenToJoin() == true);

    /// <summary>Counts the events of a group whose price the player can pay.</summary>
    public int GetJoinableEventCount() => IsGroup
        ? TournamentList.Count(static shown => shown.RoundSchedule?.IsOpen() == true && ResourcesUtilities.CanAfford([.. shown.Cost]))
        : IsValid() ? 1 : 0;

    /// <summary>Whether both are one card, whatever has become of its events meanwhile.</summary>
    public bool IsSameCard(TournamentSelectionCarouselWidgetContext other) =>
        ViewType == other.ViewType && ReferenceEquals(Tournament, other.Tournament) && TournamentGroup.Id == other.TournamentGroup.Id
            && TournamentList.SequenceEqual(other.TournamentList, ReferenceEqualityComparer.Instance);
}
