using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Tournaments;

/// <summary>Two events with the same link, one free and one with a price, are one season. They are paired when somebody asks.</summary>
public partial class TournamentManager
{
    readonly Dictionary<string, BattlePassEvents> _battlePassesById = [];
    readonly List<BattlePassEvents> _battlePassesList = [];
    bool _battlePassesDirty = true;

    /// <summary>Whether the player has just bought the premium track, whose lock is to open on the screen.</summary>
    public bool TriggerUnlockPremiumReveal { get; private set; }

    public IReadOnlyList<BattlePassEvents> GetActiveBattlePasses()
    {
        UpdateBattlePasses();
        return _battlePassesList;
    }

    public BattlePassEvents? GetBattlePassByEventId(long eventId) => GetActiveBattlePasses().FirstOrDefault(pass => pass.HasEvent(eventId));
    public BattlePassEvents? GetBattlePassByType(BattlePassType type) => GetActiveBattlePasses().FirstOrDefault(pass => pass.Type == type);
    public bool HasActiveBattlePasses() => GetActiveBattlePasses().Count > 0;
    public void SetBattlePassesDirty() => _battlePassesDirty = true;
    public bool SetUnlockRevealFlag(bool isOn) => TriggerUnlockPremiumReveal = isOn;

    public void RefreshBattlePasses(ITournament tournament)
    {
        if (!tournament.IsBattlePass)
            return;
        SetBattlePassesDirty();
        RefreshBattlePassPips();
    }

    public void RefreshDiscardedBattlePasses(IList<long> discarded)
    {
        if (GetActiveBattlePasses().Any(pass => discarded.Any(pass.HasEvent)))
            SetBattlePassesDirty();
    }

    public void BattlePassTournamentCategoriesFetchedEventHandler(EventCategoriesMask categories)
    {
        if (categories.Contains(EventCategories.BattlePassSeason))
            SetBattlePassesDirty();
    }

    void UpdateBattlePasses()
    {
        if (!_battlePassesDirty)
            return;

        _battlePassesDirty = false;
        var kept = CreateUpdateBattlePasses();
        _battlePassesList.Clear();
        _battlePassesList.AddRange(_battlePassesById.Values.Where(static pass => pass.IsValid()));
        foreach (var pass in _battlePassesList.Where(kept.Contains).ToList())
            pass.OnReactiveEventCallback(0);
    }

    /// <returns>Those that somebody may look at already.</returns>
    HashSet<BattlePassEvents> CreateUpdateBattlePasses()
    {
        var (kept, stale) = (new HashSet<BattlePassEvents>(), _battlePassesById.Keys.ToHashSet());
        foreach (var season in In(EventCategories.BattlePassSeason))
        {
            var link = season.MetaData.BattlePassLink;
            if (!_battlePassesById.TryGetValue(link, out var pass))
            {
                _battlePassesById.Add(link, pass = new BattlePassEvents());
            }
            else if (pass.HasEvent(season.Id))
            {
                kept.Add(pass);
                stale.Remove(link);
                continue;
            }

            pass.SetEvent(season);
        }

        foreach (var link in stale)
        {
            _battlePassesById[link].Clear();
            _battlePassesById.Remove(link);
            // The link may have a new season already.
            _battlePassesDirty = true;
        }

        return kept;
    }
}
