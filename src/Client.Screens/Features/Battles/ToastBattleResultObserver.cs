using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>
/// A battle has ended. It is told when the player has seen the end on the map, and the names of both sides are known. Whoever has left before that hears of the last one
/// when they come back; of the others their reports tell.
/// </summary>
public class ToastBattleResultObserver : ToastObserver
{
    const string LastToldKey = "last_battle_told";

    /// <summary>An older result isn't news any more, as everywhere.</summary>
    static readonly TimeSpan _longestFight = TimeSpan.FromMinutes(5);

    /// <summary>The first to come is the first to be told.</summary>
    readonly List<IBattleResultHeader> _held = [];

    /// <summary>The battle whose end came while the player was away.</summary>
    IBattleResultHeader? _missed;
    CachedService<StarbaseService> _starbaseService;

    static FleetsManager Fleets => FleetsManager.Instance;

    /// <summary>When the last battle has begun whose end the player was told of.</summary>
    static long LastTold
    {
        get => long.TryParse(PersistentPrefsManager.Instance.GetString(LastToldKey, "0", false), CultureInfo.InvariantCulture, out var ticks) ? ticks : 0;
        set => PersistentPrefsManager.Instance.SetString(LastToldKey, value.ToString(CultureInfo.InvariantCulture), true);
    }

    protected override void Listen()
    {
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
        BattleResultEvents.BattleResultHeadersReceivedEvent += BattleResultsReceivedEventHandler;
        FleetEvents.PlayerFleetsChangedEvent += PlayerFleetsChangedEventHandler;
        StarbaseEvents.PlayerStarbaseUpdated += OnStarbaseUpdated;
        UserProfileEvents.OnUserProfileUpdatedEvent += OnUserProfilesUpdated;
        AllianceEvents.OnAllianceProfilesUpdatedEvent += OnAllianceProfilesUpdated;
    }

    void BattleResultsReceivedEventHandler(IBattleResultHeader header)
    {
        if (!IsNews(header) || IsExpired(header.BattleStartTime, ToastManager.Battle) && !EndsBeforeTheirEyes(header))
            return;
        _held.Add(header);
        TellWhatIsReady();
    }

    void OnGameSessionStarted()
    {
        _held.Clear();
        _missed = OrvexApp.Service<BattleResultService>().GetBattleReportHeaders().Find(IsNews);
        if (_missed is not { IsNew: true } || _missed.BattleStartTime.Ticks <= LastTold)
            return;
        _held.Add(_missed);
        TellWhatIsReady();
    }

    /// <summary>Whether it began before the player came back, and was still going on then.</summary>
    static bool EndsBeforeTheirEyes(IBattleResultHeader header) =>
        ToastManager.Instance.HasSessionStarted && header.IsNew && header.BattleStartTime.Ticks > LastTold && DateTimeUtils.UtcNow - header.BattleStartTime < _longestFight;

    static bool IsNews(IBattleResultHeader header) => header.BattleType is not (BattleType.HAZARD or BattleType.PVE_CUTTING_BEAM or BattleType.PVP_CUTTING_BEAM);

    void PlayerFleetsChangedEventHandler(List<FleetPlayerData> fleets) => TellWhatIsReady();

    void OnStarbaseUpdated(OrvexServer.Models.Starbase starbase) => TellWhatIsReady();

    void OnUserProfilesUpdated(IReadOnlyList<UserProfile> profiles) => TellWhatIsReady();

    void OnAllianceProfilesUpdated(IReadOnlyList<AllianceProfile> profiles) => TellWhatIsReady();

    void TellWhatIsReady()
    {
        foreach (var header in _held.Where(header => !IsStillFighting(header) && AreNamesKnown(header)).ToList())
        {
            _held.Remove(header);
            var isInTheNews = header.BattleType != BattleType.ARMADA_BASE;
            if (isInTheNews)
                CreateToastForBattle(header);
            // Whoever was away reads the news until they have time, and needn't be told once more.
            if (header.IsArmadaBattle && !(isInTheNews && header == _missed))
                BattleResultEvents.TriggerArmadaEndedEvent(header);
        }
    }

    bool IsStillFighting(IBattleResultHeader header) =>
        header.PlayerFleetDataType == FleetDataType.DEPLOYED_FLEET ? Fleets.GetFleetPlayerData(header.PlayerFleetId) is { CurrentState: FleetState.Battling }
        // Any of the player's fleets may have been in the armada.
        : header.PlayerFleetDataType == FleetDataType.ARMADA ? Fleets.GetAllPlayerFleets()?.Exists(static fleet => fleet.CurrentState == FleetState.Battling) == true
        : _starbaseService.Service?.GetLocalUserStarbase() is { State: StarbaseState.BATTLING };

    /// <summary>An armada has the name of its leader, whom the player may never have met.</summary>
    static bool AreNamesKnown(IBattleResultHeader header) =>
        (header.BattleType == BattleType.ARMADA_ASB && header.EnemyAllianceProfile != null || header.EnemyUserProfile is { } enemy && IsKnown(enemy))
        && (header.PlayerArmadaOwnerUserProfile is not { } leader || IsKnown(leader));

    static bool IsKnown(UserProfile profile) => !profile.IsPlayer || profile.IsFetched;

    void CreateToastForBattle(IBattleResultHeader header)
    {
        var (isWon, isAssault) = (header.IsPlayerWinner, header.BattleType == BattleType.ARMADA_ASB);
        var fleet = header.IsPlayerStarbase ? null : Fleets.GetFleetPlayerData(header.PlayerFleetId);
        var ship = fleet?.Hull?.IdRefs?.LocaId ?? 0;
        var icon = header.BattleType == BattleType.BASE ? _localeSettings.StationBattleIconId
            : header.BattleType == BattleType.ARMADA_MARAUDER ? _localeSettings.ArmadaBattleIconId : _localeSettings.FleetBattleIconId;
        var defeat = header is BattleResultHeader { CargoLost: > 0 and var lost } ? new LocaleTextContext(_localeSettings.DefeatWithCargo) { TextParameters = [lost] } : _localeSettings.Defeat;
        // An armada may win without one of its ships.
        var wayOut = header.IsPlayerStarbase ? null : BattleResultsManager.FindWrecks(header).Count switch { 0 => null, 1 => _localeSettings.DefeatWayOut, _ => _localeSettings.DefeatOfSeveralWayOut };
        var timeout = header == _missed ? ToastTimeout.None : isWon && wayOut == null ? ToastTimeout.Default : ToastTimeout.Long;
        Action told = () => LastTold = Math.Max(LastTold, header.BattleStartTime.Ticks);
        EnqueueToast(isWon
            ? new Toast(isAssault ? ToastState.AssaultVictory : ToastState.Victory, _localeSettings.Victory, icon, ToastClicked, GameEvents.TOASTS_SHOW_VICTORY, header, ship)
            {
                ComesFirst = true, WaitsForLearners = true, IsTriumph = IsTriumph(header), Timeout = timeout, Told = told, IsToldOnce = true,
                SecondaryTextLocaleTextContext = wayOut
            }
            : new Toast(isAssault ? ToastState.AssaultDefeat : ToastState.Defeat, defeat, icon, ToastClicked, GameEvents.TOASTS_SHOW_DEFEAT, header, ship)
            {
                ComesFirst = true, WaitsForLearners = true, Timeout = timeout, Told = told, IsToldOnce = true, SecondaryTextLocaleTextContext = wayOut
            });
    }

    /// <summary>Hostiles fall by the dozen.</summary>
    static bool IsTriumph(IBattleResultHeader header) =>
        header.IsPlayerVersusPlayer || header.IsArmadaBattle || header.IsEnemyStarbase || header.IsPlayerStarbase || header.BattleType == BattleType.ARMADA_ASB;

    static void ToastClicked(Toast toast) => BattleResultsManager.Instance.ShowBattleReport(toast.Data as IBattleResultHeader);
}
