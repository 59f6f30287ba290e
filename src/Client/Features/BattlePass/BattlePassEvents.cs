/*
 * Joins the free and the premium event of a season into one object that raises a single update
 * signal for both. SetEvent sends each event to its own setter, which leaves the previous event,
 * looks up the matching resource, rebuilds the tier list and subscribes to the new event. IsValid
 * is meant for when both are set, since a missing track counts as a fault. Clear undoes all of
 * this and also drops the listeners.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.Tournaments;

/// <summary>A season: its free and its premium track. It tells when either has changed.</summary>
public class BattlePassEvents : IReactiveObservable
{
    public static class DirtyFlagsConsts
    {
        public const int UPDATED = 1;
    }

    /// <summary>Counts the points of seasons that name nothing else.</summary>
    const long DefaultPointsResource = 3856871860;

    readonly List<BattlePassEventTierRewards> _freeTierRewardsList = [];
    readonly List<BattlePassEventTierRewards> _premiumTierRewardsList = [];

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public EventModel? FreeEvent { get; private set; }
    public EventModel? PremiumEvent { get; private set; }

    /// <summary>The lowest tier first.</summary>
    public IReadOnlyList<BattlePassEventTierRewards> FreeTierRewardsList => _freeTierRewardsList;

    /// <inheritdoc cref="FreeTierRewardsList"/>
    public IReadOnlyList<BattlePassEventTierRewards> PremiumTierRewardsList => _premiumTierRewardsList;
    public ResourceSpec? PointsResourceSpec { get; private set; }

    /// <summary>How many the player has of what opens the premium track.</summary>
    public ResourceData? UnlockResourceData { get; private set; }

    public BattlePassType Type => FreeEvent?.MetaData.BattlePassType ?? BattlePassType.Standard;
    /// <summary>
    /// Both tracks must be joined, whereas IsRunning and IsCompleted look at the free one alone.
    /// </summary>
    public bool IsActive => FreeEvent is { RoundSchedule.CurrentState: TournamentState.Joined } && PremiumEvent is { RoundSchedule.CurrentState: TournamentState.Joined };
    public bool IsRunning => FreeEvent?.RoundSchedule?.RemainingTime != null;
    public bool IsCompleted => FreeEvent is { PointsRemainingToCompleteAllMilestones: <= 0 };

    public void SetEvent(EventModel? season)
    {
        if (season is { IsPremiumBattlePassSeason: true })
            SetPremiumEvent(season);
        else if (season != null)
            SetFreeEvent(season);
    }

    public void SetFreeEvent(EventModel season)
    {
        // Without this a replaced event would go on raising updates here. The premium setter keeps
        // the same order.
        FreeEvent?.DirtyFlagsObservable.Unsubscribe(OnReactiveEventCallback);
        (FreeEvent, PointsResourceSpec) = (season, GetPointsResource(season));
        UpdateTierRewardsList(season, _freeTierRewardsList);
        season.DirtyFlagsObservable.Subscribe(OnReactiveEventCallback);
    }

    public void SetPremiumEvent(EventModel season)
    {
        PremiumEvent?.DirtyFlagsObservable.Unsubscribe(OnReactiveEventCallback);
        (PremiumEvent, UnlockResourceData) = (season, GetUnlockResource(season));
        UpdateTierRewardsList(season, _premiumTierRewardsList);
        season.DirtyFlagsObservable.Subscribe(OnReactiveEventCallback);
    }

    public static ResourceSpec? GetPointsResource(EventModel season)
    {
        // The default stands when the event names no resource, because the parse is then skipped.
        // A named "25" gives 25, "0" goes back to the default, and "abc" is logged and gives null.
        var id = DefaultPointsResource;
        if (season.MetaData.BattlePassResourceId is not { Length: > 0 } named || long.TryParse(named, CultureInfo.InvariantCulture, out id))
            return Hub.App.Services.GetService<ResourcesService>()?.GetResourceSpec(id == 0 ? DefaultPointsResource : id);
        Debug.LogErrorFormat("Invalid BattlePassResourceId in event '{0}': {1}", season.Id, named);
        return null;
    }

    public static ResourceData? GetUnlockResource(EventModel season)
    {
        // There is no default here: a null, empty or non-numeric id fails the parse and is logged.
        // A valid id that the resource service can't find gives null without a log entry.
        if (long.TryParse(season.MetaData.UnlockItemId, CultureInfo.InvariantCulture, out var id))
            return Hub.App.Services.GetService<ResourcesService>() is { } resources && resources.TryGetResourceByID(id, out var owned) ? owned : null;
        Debug.LogErrorFormat("Invalid UnlockItemId in event '{0}': {1}", season.Id, season.MetaData.UnlockItemId);
        return null;
    }

    public static void UpdateTierRewardsList(EventModel season, List<BattlePassEventTierRewards> tiers)
    {
        tiers.Clear();
        // Each entry keeps the index it has in the event, and the sort moves the entries only. If
        // the tiers' scores are 200 and 100, the sorted list holds index 1 and then index 0, and
        // each still finds its own tier.
        for (var i = 0; i < season.Tiers.Count; i++)
            tiers.Add(new BattlePassEventTierRewards(season, i));
        tiers.Sort(TournamentListPredicates.SortByScoreAscending);
    }

    /// <summary>
    /// Whatever the flags say, listeners get UPDATED. The tier lists aren't rebuilt, since their
    /// entries read the tier from the event when asked; a change in the number of tiers shows only
    /// after the setter has run again.
    /// </summary>
    public void OnReactiveEventCallback(int flags)
    {
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.UPDATED);
        // The observable is created with false, so setting the flag isn't relied on to tell the
        // listeners; this call does it.
        DirtyFlagsObservable.TriggerReactiveEvent();
    }

    /// <summary>
    /// Owning at least one of the unlock resource is enough, and an unresolved resource counts as
    /// not owning it.
    /// </summary>
    public bool HasPremiumBattlePass() => UnlockResourceData is { Amount: > 0 };
    public bool HasEvent(long eventId) => FreeEvent?.Id == eventId || PremiumEvent?.Id == eventId;

    /// <summary>On the premium track nothing waits for whoever can't take it.</summary>
    public int GetClaimableRewardsCount() =>
        _freeTierRewardsList.Count(static tier => tier.IsClaimable) + (HasPremiumBattlePass() ? _premiumTierRewardsList.Count(static tier => tier.IsClaimable) : 0);

    /// <summary>Whether both tracks are there and go side by side. Says in the log what is wrong.</summary>
    public bool IsValid()
    {
        if (FindFault() is not { } fault)
            return true;
        Debug.LogError(fault);
        return false;
    }

    /// <summary>Nobody hears of it from then on.</summary>
    public void Clear()
    {
        // This has to come before the fields are set to null, or the events could no longer be
        // reached and would keep calling this object.
        FreeEvent?.DirtyFlagsObservable.Unsubscribe(OnReactiveEventCallback);
        PremiumEvent?.DirtyFlagsObservable.Unsubscribe(OnReactiveEventCallback);
        (FreeEvent, PremiumEvent, PointsResourceSpec, UnlockResourceData) = (null, null, null, null);
        _freeTierRewardsList.Clear();
        _premiumTierRewardsList.Clear();
        DirtyFlagsObservable.ClearSubscribers();
    }

    /// <summary>
    /// Returns the first fault found, or null when there is none. The order matters: the null
    /// checks protect the later reads of both events.
    /// </summary>
    string? FindFault()
    {
        if (FreeEvent == null)
            return "The Battle Pass has no Free event.";
        if (PremiumEvent == null)
            return "The Battle Pass has no Premium event.";
        // The ids are compared as text, before any default applies, so an event without an id
        // doesn't match one that spells out the default.
        if (FreeEvent.MetaData.BattlePassResourceId is var points && points != PremiumEvent.MetaData.BattlePassResourceId)
            return $"The Free and Premium events have different Resource Id. Free: {points} - Premium: {PremiumEvent.MetaData.BattlePassResourceId}";
        if (UnlockResourceData is null)
            return "The Premium event doesn't have a Unlock resource";
        if (PointsResourceSpec == null)
            return "The Free event doesn't have a Points resource";
        if (FreeEvent.Tiers.Count == 0)
            return "The number of milestones for Free event is 0";
        if (PremiumEvent.Tiers.Count == 0)
            return "The number of milestones for Premium event is 0";
        // Zip stops at the shorter list, so without this check 3 free and 5 premium tiers would
        // pass as long as the first 3 agree.
        if (FreeEvent.Tiers.Count != PremiumEvent.Tiers.Count)
            return $"The number of milestones in each Battle Pass season event does not match. Free: {FreeEvent.Tiers.Count} Premium: {PremiumEvent.Tiers.Count}";

        // Tiers are paired in the events' own order, not in that of the sorted lists, so equal
        // scores in a different order count as a mismatch.
        foreach (var (free, premium) in FreeEvent.Tiers.Zip(PremiumEvent.Tiers))
        {
            if (free.LowScore != premium.LowScore || free.HighScore != premium.HighScore)
                return $"The milestone setup does not match. Free LowScore {free.LowScore} - HighScore {free.HighScore}, Premium LowScore {premium.LowScore} - HighScore {premium.HighScore}";
        }

        return null;
    }
}
