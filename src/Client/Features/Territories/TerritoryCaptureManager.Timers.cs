using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>When each territory is fought for: as the server says, or else by the schedule of its week.</summary>
public partial class TerritoryCaptureManager
{
    const int DaysOfAWeek = 7;

    /// <summary>A territory whose fight is on comes first; one that nobody fights for last.</summary>
    static readonly Comparison<TerritoryTimeContext> NextFightFirst = static (a, b) => (a.IsTakeoverActiveNow(), b.IsTakeoverActiveNow()) switch
    {
        (true, false) => -1,
        (false, true) => 1,
        (true, true) => a.TakeoverEndTime!.DueTime.CompareTo(b.TakeoverEndTime!.DueTime),
        _ => (a.TakeoverStartTime?.DueTime ?? DateTime.MaxValue).CompareTo(b.TakeoverStartTime?.DueTime ?? DateTime.MaxValue)
    };

    readonly Dictionary<long, TerritoryTimeContext> _territoryTimers = [];

    /// <summary>Finds the times of a territory: always the same object, until the territories come anew.</summary>
    public bool TryGetTerritoryTime(long territoryId, out TerritoryTimeContext context)
    {
        if (!_territoryTimers.TryGetValue(territoryId, out context!))
            _territoryTimers[territoryId] = context = CreateTime(territoryId);
        return true;
    }

    public bool IsTerritoryTakeoverActive(long territoryId) =>
        TryGetTerritoryTakeoverData(territoryId, out var takeover) && DateTimeUtils.UtcNow < takeover.EndDateTime
            ? DateTimeUtils.UtcNow >= takeover.StartDateTime
            : TryGetTerritoryTime(territoryId, out var time) && time.IsTakeoverActiveNow();

    /// <summary>Only then a fleet at a relay has something to capture.</summary>
    public bool IsSystemFoughtFor(long system) => TryGetTerritoryForSystem(system, out var territory) && IsTerritoryTakeoverActive(territory.TerritoryId);

    /// <summary>The player's alliance has a territory that is fought for now, or fights for one.</summary>
    public bool IsAllianceInActiveTakeover() =>
        TryGetAllianceTerritorySlots(out var slots) && TryGetAllianceNextTerritoryInTakeover(slots, out var next) && IsTerritoryTakeoverActive(next.TerritoryId);

    public bool TryGetNextTerritoryTakeoverPeriod(long territoryId, [NotNullWhen(true)] out TerritoryTakeoverPeriod? period, out DateTime start)
    {
        (period, start) = (null, DateTimeUtils.UtcNow);
        return TryGetTerritory(territoryId, out var territory) && TryGetNextTerritoryTakeoverPeriod(territory, out period, out start);
    }

    /// <summary>The one that runs, or else the next one. It may have begun last week.</summary>
    public bool TryGetNextTerritoryTakeoverPeriod(Territory territory, [NotNullWhen(true)] out TerritoryTakeoverPeriod? period, out DateTime start)
    {
        var now = DateTimeUtils.UtcNow;
        var coming = from window in territory.TakeoverPeriods
                     from week in new[] { -DaysOfAWeek, 0, DaysOfAWeek }
                     let begins = DateTimeUtils.GetUTCDateTimeForSchedule(window.Weekday, window.StartHour, 0, false).AddDays(week)
                     where begins.AddMinutes(window.Duration) > now
                     orderby begins
                     select (begins, window);
        (start, period) = (now, null);
        foreach (var next in coming.Take(1))
            (start, period) = next;
        return period != null;
    }

    public bool TryGetNextTakeoverJoinCosts(long territoryId, [NotNull] ref Dictionary<long, long>? costs)
    {
        costs ??= [];
        costs.Clear();
        if (!TryGetNextTerritoryTakeoverPeriod(territoryId, out var period, out _))
            return false;

        foreach (var (resource, amount) in period.JoinCosts)
            costs[resource] = amount;
        return true;
    }

    /// <summary>False once it is known that the alliance's bank lacks something of what the next fight costs.</summary>
    public bool CanBankPayNextTakeover(long territoryId)
    {
        Dictionary<long, long>? costs = null;
        return Alliances.AllianceInventory is not { } bank || !TryGetNextTakeoverJoinCosts(territoryId, ref costs)
            || costs.All(price => bank.FirstOrDefault(item => item.ResourceSpec?.Id == price.Key)?.Count >= price.Value);
    }

    public bool TryGetAllianceNextTerritoryInTakeover(AllianceTerritorySlots? slots, [NotNullWhen(true)] out Territory? territory)
    {
        territory = null;
        if (slots == null || !TerritoriesLoaded || slots.AssignedSlots.Count == 0)
            return false;

        var times = slots.GetAssignedTerritoryIds().Select(id => TryGetTerritoryTime(id, out var time) ? time : null).OfType<TerritoryTimeContext>().ToList();
        times.Sort(NextFightFirst);
        return TryGetTerritory(times[0].TerritoryId, out territory);
    }

    /// <summary>What the player's alliance may fight for, the next fight first. Whoever has a territory goes on from there; whoever has none begins anywhere.</summary>
    public List<NextFight> FindNextFights(AllianceTerritorySlots slots, int most)
    {
        List<Territory>? all = null;
        if (slots.AssignedSlots.Count >= slots.SlotSize || !TryGetAllTerritories(ref all) || GameWorldManager.Instance.Galaxy is not { } galaxy)
            return [];

        var (own, lanes) = (all.FindAll(territory => slots.Owns(territory.TerritoryId)), galaxy.CountLanesFrom(OrvexApp.Service<StarbaseService>().GetStarbaseAddress().System));
        return [.. all.Where(territory => !slots.IsAssignedToTerritory(territory.TerritoryId) && (own.Count == 0 || own.Exists(held => held.Neighbors.Contains(territory.TerritoryId))))
            .Select(territory => (Territory: territory, Time: TryGetTerritoryTime(territory.TerritoryId, out var time) ? time : null, Lanes: LanesTo(territory)))
            .Where(static fight => fight.Time?.TakeoverStartTime != null)
            .OrderBy(static fight => fight.Time!, Comparer<TerritoryTimeContext>.Create(NextFightFirst)).ThenBy(static fight => fight.Lanes ?? int.MaxValue)
            .Take(most).Select(static fight => new NextFight(new TerritoryContext(fight.Territory), fight.Lanes))];

        int? LanesTo(Territory territory) => territory.NodeIds.Select(star => lanes.TryGetValue(star, out var count) ? count : (int?)null).Min();
    }

    /// <summary>The best first.</summary>
    /// <param name="ownAllianceScore">Null when the player's alliance doesn't take part.</param>
    public List<TerritoryTakeoverScore> GetTerritoryTakeoverScores(TerritoryTakeover? takeover, out TerritoryTakeoverScore? ownAllianceScore)
    {
        var scores = (takeover?.Scores ?? []).Select(static side => (Alliance: Alliances.GetAllianceProfile(side.Key), side.Value)).Where(static side => side.Alliance != null)
            .Select(static side => new TerritoryTakeoverScore(side.Alliance!, side.Value)).OrderByDescending(static side => side.Score).ToList();
        ownAllianceScore = LocalAllianceId is not 0 and var own ? scores.Find(side => side.Alliance.Id == own) : null;
        return scores;
    }

    /// <summary>Says on which days and at what hour alliances fight.</summary>
    public LocaleTextContext GetTerritoryScheduleDescription(Territory? territory)
    {
        if (territory == null)
        {
            Debug.LogErrorFormat("{0}::GetTerritoryScheduleDescription - Attempted to get territory schedule description without specifying territory", nameof(TerritoryCaptureManager));
            return new LocaleTextContext(Texts.ScheduleInfoFailureErrorMessage);
        }

        var periods = territory.TakeoverPeriods.OrderBy(static period => period.Weekday).ThenBy(static period => period.StartHour).ToList();
        if (periods.Count == 0)
        {
            Debug.LogErrorFormat("{0}::GetTerritoryScheduleDescription - Attempted to get territory schedule description without any schedule set up for territory {1}", nameof(TerritoryCaptureManager),
                territory.TerritoryId);
            return new LocaleTextContext(Texts.NoScheduleInfoErrorMessage);
        }

        var culture = LocaleUtilities.GetCurrentCulture();
        if (periods.Count == DaysOfAWeek && periods.Select(static period => period.Weekday).SequenceEqual(Enumerable.Range(0, DaysOfAWeek))
            && periods.TrueForAll(period => period.StartHour == periods[0].StartHour))
        {
            return Fill(Texts.TakeoverScheduleEveryDayContext, WithOwnTime(Fill(Texts.TakeoverScheduleTimeUtcContext, HourOf(periods[0], culture)), periods[0], culture));
        }

        var times = periods.ConvertAll(period =>
            WithOwnTime(Fill(Texts.TakeoverScheduleEveryDayTimeUtcContext, culture.DateTimeFormat.GetDayName((DayOfWeek)period.Weekday), HourOf(period, culture)), period, culture));
        return times.Count switch
        {
            1 => Fill(Texts.TakeoverScheduleOnceAWeekContext, times[0]),
            2 => Fill(Texts.TakeoverScheduleTwiceAWeekContext, times[0], times[1]),
            _ => Fill(Texts.TakeoverScheduleMultipleDaysContext, LocaleUtilities.List(times.SkipLast(1).Select(static time => LocaleUtilities.Localize(time, false, false))), times[^1])
        };
    }

    static LocaleTextContext Fill(LocaleTextContext text, params object[] parameters) => new(text) { TextParameters = parameters, ForceLocalizeParams = true };

    /// <summary>Writes it as clocks show it in this language, with twelve hours or with twenty-four.</summary>
    static string HourOf(TerritoryTakeoverPeriod period, CultureInfo culture) => StartOf(period).ToString("t", culture);

    /// <summary>That of the next fight: with the summer the own time of this week's ends.</summary>
    static DateTime StartOf(TerritoryTakeoverPeriod period) => DateTimeUtils.GetUTCDateTimeForSchedule(period.Weekday, period.StartHour, 0, true);

    /// <summary>Adds when that is where the player lives, with the day if it is another one.</summary>
    LocaleTextContext WithOwnTime(LocaleTextContext time, TerritoryTakeoverPeriod period, CultureInfo culture)
    {
        var (start, own) = (StartOf(period), StartOf(period).ToLocalTime());
        return own.TimeOfDay == start.TimeOfDay ? time
            : Fill(Texts.TakeoverOwnTimeContext, LocaleUtilities.Localize(time, false, false),
                own.Date == start.Date ? own.ToString("t", culture) : string.Create(culture, $"{own:ddd}\u00a0{own:t}"));
    }

    void PopulateTimers()
    {
        List<Territory>? territories = null;
        if (!TryGetAllTerritories(ref territories) || territories.Count == 0)
        {
            Debug.LogErrorFormat("TerritoryCaptureManager:: Attempted to populate timers but no territories found. Territories Loaded? {0}", TerritoriesLoaded);
            return;
        }

        _territoryTimers.Clear();
        foreach (var territory in territories)
            _territoryTimers[territory.TerritoryId] = CreateTime(territory.TerritoryId);
    }

    void TickTimers(float seconds)
    {
        foreach (var time in _territoryTimers.Values)
        {
            if (!time.Tick(seconds))
                continue;

            Follow(time);
            Service?.TryTriggerTerritoryTakeoverUpdateEvent(time.TerritoryId);
        }
    }

    void UpdateTimers(TerritoryTakeover takeover)
    {
        if (_territoryTimers.TryGetValue(takeover.TerritoryId, out var time))
            Follow(time);
    }

    void Follow(TerritoryTimeContext time)
    {
        if (TryGetDates(time.TerritoryId, out var start, out var end))
        {
            time.UpdateStartTime(start);
            time.UpdateEndTime(end);
        }
    }

    TerritoryTimeContext CreateTime(long territory) => TryGetDates(territory, out var start, out var end)
        ? new TerritoryTimeContext(territory, new TimerDataContext(start), new TimerDataContext(end)) : new TerritoryTimeContext(territory, null, null);

    bool TryGetDates(long territory, out DateTime start, out DateTime end)
    {
        if (TryGetTerritoryTakeoverData(territory, out var takeover) && DateTimeUtils.UtcNow < takeover.EndDateTime)
        {
            (start, end) = (takeover.StartDateTime, takeover.EndDateTime);
            return true;
        }

        var isPlanned = TryGetNextTerritoryTakeoverPeriod(territory, out var period, out start);
        end = start.AddMinutes(period?.Duration ?? 0);
        return isPlanned;
    }
}
