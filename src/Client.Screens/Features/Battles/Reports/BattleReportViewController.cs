using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Combat;

/// <summary>The report of a battle: how it ended, what it cost and brought, and all that happened, round by round. The ships stand behind.</summary>
public class BattleReportViewController : ViewController<BattleTargetData>, IVersusScreen
{
    const string PlayerWithAlliance = "[{0}] {1}";

    static readonly int BattleLogHash = NameHash.Of("BattleLog");
    static readonly int DetailsHash = NameHash.Of("EnableInfo");
    static readonly LocaleTextContext ShowLogWords = new("battle_report_show_log", "battle_report");
    static readonly LocaleTextContext HideLogWords = new("battle_report_hide_log", "battle_report");
    static readonly LocaleTextContext ShowDetailsWords = new("battle_report_show_details", "battle_report");
    static readonly LocaleTextContext LootWords = new("battle_report_loot", "battle_report");
    static readonly LocaleTextContext LostWords = new("battle_report_lost", "battle_report");
    static readonly LocaleTextContext NoLootWords = new("battle_report_no_loot", "battle_report");
    static readonly LocaleTextContext CrateOpenedWords = new("battle_report_crate_opened", "battle_report");
    static readonly LocaleTextContext WayOutWords = new("battle_report_way_out", "battle_report");
    static readonly LocaleTextContext WayOutOfSeveralWords = new("battle_report_way_out_several", "battle_report");
    static readonly LocaleTextContext StationWayOutWords = new("battle_report_way_out_station", "battle_report");
    static readonly LocaleTextContext StationInTruceWords = new("battle_report_way_out_station_truce", "battle_report");

    [Stored] BattleResultWidget _battleResultWidget;
    [Stored] ViewLocationWidget _place;

    /// <summary>Who rules there.</summary>
    [Stored] SystemFactionInformationWidget _systemNameWidget;
    [Stored] TimerWidget _timeWidget;
    [Stored] BattleReportSideWidget _playerSide;
    [Stored] BattleReportSideWidget _targetSide;

    /// <summary>All that is known of the two fleets, in the place of what became of them.</summary>
    [Stored] TargetInfoWidget _playerDetails;
    [Stored] TargetInfoWidget _targetDetails;

    /// <summary>How many of the armadas at a gate have won.</summary>
    [Stored] TextLocalizer _mtaWins;

    /// <summary>Who they were.</summary>
    [Stored] TooltipTrigger _tooltipTrigger;
    [Stored] LocaleTextContext _mtaVictoryDescriptionContext = new("battle_report_gate_won", "battle_report");
    [Stored] LocaleTextContext _mtaDefeatDescriptionContext = new("battle_report_gate_lost", "battle_report");

    /// <summary>{0}: the winners. {1}: the others.</summary>
    [Stored] LocaleTextContext _mtaPartialVictoryDescriptionContext = new("battle_report_gate_both", "battle_report");
    [Stored] ShipXPWidget _experience;
    [Stored] TextLocalizer _lootTitle;
    [Stored] BaseListContainer _rewards;
    [Stored] TextLocalizer _noRewards;

    /// <summary>The crate that the button opens.</summary>
    [Stored] IdRefsWidget _crate;
    [Stored] GenericButtonWidget _crateButton;

    /// <summary>How many of the armada's ships have come through.</summary>
    [Stored] TextLocalizer _armadaShips;

    /// <summary>What whoever has lost a ship does now, until it is repaired.</summary>
    [Stored] TextLocalizer _wayOut;

    /// <summary>And whoever's station has fallen, until that has mended itself.</summary>
    [Stored] TextLocalizer _stationWayOut;

    /// <summary>Why there is less loot than the target carried.</summary>
    [Stored] SceneObject _holdFull;

    /// <summary>Leads whoever has lost the ship to where it is mended.</summary>
    [Stored] GenericButtonWidget _repairButton;
    [Stored] GenericButtonWidget _showDetailedLogButton;
    [Stored] GenericButtonWidget _infoButton;
    [Stored] GenericButtonWidget _exportBattleLogCSVButton;
    [Stored] SmartScroller _logEntryScroller;
    [Stored] JumpToPositionScriptableObject _autoScroller;
    [Stored] Animator _stateAnimator;

    /// <summary>One of the player's ships that was lost in this battle. It lies at home, and can't fly.</summary>
    FleetPlayerData? _wreck;
    TimerDataContext? _age;
    bool _logShowing;
    bool _infoShowing;
    bool _isLevelUpTold;
    int _experienceSteps;

    public IVersusScreenLoader? ScreenLoader { get; set; }

    /// <summary>The log has the place for itself.</summary>
    public void UpdateScreenLoader() => ScreenLoader?.SetVisible(!_logShowing, !_logShowing);

    protected override void OnCreated()
    {
        base.OnCreated();
        _showDetailedLogButton.SubscribeToOnClick(OnDetailedButtonPressed);
        _exportBattleLogCSVButton.SubscribeToOnClick(OnExportButtonPressed);
        _infoButton.SubscribeToOnClick(OnInfoButtonPressed);
        _repairButton.SubscribeToOnClick(() => SectionID.ShipManagement_Details.Enter(_wreck));
        _crateButton.SubscribeToOnClick(OpenCrate);
        _playerSide.FleetChosenEvent += fleet => ScreenLoader?.LoadLeft(fleet);
        _targetSide.FleetChosenEvent += fleet => ScreenLoader?.LoadRight(fleet);
    }

    protected override void OnEnabled() => _autoScroller.SmartScroller = _logEntryScroller;

    protected override void AboutToShow()
    {
        ShowLog(false);
        Hear(ref ScreenManager.ClosingOnBack, CloseOnBack);
        GameEvents.BATTLEREPORT_CALLBACK_TRIGGER_PLAYER_SHIP_STATE.Subscribe(TriggerPlayerStateVFX);
        GameEvents.BATTLEREPORT_CALLBACK_TRIGGER_ENEMY_SHIP_STATE.Subscribe(TriggerEnemyStateVFX);
        Hear(ref BattleTargetData.Updated, ShowLoot);
        Hear(ref UserProfileEvents.OnUserProfileUpdatedEvent, OnProfilesUpdated);
        UpdateComponentsContext();
        NewFlagType.InboxBattleReports.SetSeen(CanvasContext.ID);
    }

    protected override void AboutToHide()
    {
        GameEvents.BATTLEREPORT_CALLBACK_TRIGGER_PLAYER_SHIP_STATE.Unsubscribe(TriggerPlayerStateVFX);
        GameEvents.BATTLEREPORT_CALLBACK_TRIGGER_ENEMY_SHIP_STATE.Unsubscribe(TriggerEnemyStateVFX);
        GameEvents.BATTLEREPORT_CALLBACK_XP_BAR_SHOWN.Unsubscribe(OnExperienceShown);
        _playerDetails.Drop();
        _targetDetails.Drop();
        _experience.SceneObject.SetActive(false);
        _experience.ReleaseDataContext();
        _playerSide.ReleaseDataContext();
        _targetSide.ReleaseDataContext();
        _battleResultWidget.ReleaseDataContext();
        _timeWidget.ReleaseDataContext();
        _age = null;
        _place.ReleaseDataContext();
        _systemNameWidget.ReleaseDataContext();
        _autoScroller.Reset();
        CloseOnBack();
    }

    protected override void OnUpdate()
    {
        if (_age?.Tick(Clock.Delta) == true)
            _age.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    void UpdateComponentsContext()
    {
        var report = CanvasContext;
        var (player, target) = (report.MyPlayerFleet ?? report.PlayerFleets[0], report.TargetFleets[0]);

        // Whoever attacked from hiding isn't named.
        if (!report.IsPlayerInitiator && (report.Flags & (BattleResultFlags.HIDDEN_PLAYER | BattleResultFlags.HIDDEN_ALLIANCE)) != 0)
            target.User = UserProfile.HiddenUserProfile;
        var side = report.PlayerFleets.Take(report.PlayerFleetCount).ToList();
        Show(_playerSide, side.OrderByDescending(fleet => fleet == player));
        Show(_targetSide, report.TargetFleets.Take(report.TargetFleetCount));
        ShowExperience(player);
        var ships = report.BattleResultData?.ArmadaShips;
        _armadaShips.SetShown(ships is { Sent: > 1 });
        _armadaShips.SetTextParameters(ships?.Left, ships?.Sent);
        var wrecks = report.BattleResultData is { } result ? BattleResultsManager.FindWrecks(result) : [];
        _wreck = wrecks.FirstOrDefault();
        // A ship that was docked there may come before the station.
        _wayOut.SetShown(_wreck != null && !side.Exists(static fleet => fleet.IsStarbase || fleet.IsAllianceStarbase));
        _wayOut.SetContext(wrecks.Count > 1 ? WayOutOfSeveralWords : WayOutWords);
        _repairButton.SceneObject.SetActive(_wreck != null);
        _showDetailedLogButton.OverrideAppearance(_wreck != null ? ButtonAppearanceType.Secondary : ButtonAppearanceType.Primary);
        var isMending = Hub.JobsManager.GetJobs(JobType.StarbaseRepair, false).Count > 0;
        _stationWayOut.SetShown((_wreck != null || isMending) && report.BattleResultType == BattleResultType.DEFEAT && side.Exists(static fleet => fleet.IsStarbase));
        // One that fell to an armada has a truce already.
        _stationWayOut.SetContext(StarbaseManager.Instance.IsShielded ? StationInTruceWords : StationWayOutWords);
        _holdFull.SetActive(report.HasLeftLoot);
        _battleResultWidget.BindDataContext(null, report.BattleResultType);
        var address = new NodeAddress(report.TargetSystemID);
        var place = new Location(address, report.GalaxyPosition, report.SystemPosition, NodeDepth.SolarSystem, 0);
        _place.BindDataContext(null, new ViewLocationContext(place, null));
        _systemNameWidget.Present(null, place);
        _age = new TimerDataContext(report.Time, TimerTypes.TimeSince);
        _age.Tick(0);
        _timeWidget.BindDataContext(null, _age);
        _timeWidget.RefreshAppearance();
        ShowLoot();
        ShowTally(report);

        _autoScroller.Reset();
        var log = report.BattleLog ?? [];
        for (var i = 0; i < log.Count; i++)
        {
            if (log[i] is BattleAction { ActionType: BattleActionType.RoundTitle })
                _autoScroller.RegisterIndex(i);
        }

        _logEntryScroller.ClearAndGenerateContents(null, log.ToList());
    }

    /// <summary>Shows what the crate held, again when it is open.</summary>
    void ShowLoot()
    {
        var loot = CanvasContext.Loot;
        _lootTitle.SetContext(!CanvasContext.DidPlayerWinBattle && loot.Resources.Count > 0 ? LostWords : LootWords);
        _rewards.SceneObject.SetActive(loot.Resources.Count > 0);
        _rewards.ClearAndGenerateContents(null, loot.Resources);
        _noRewards.SceneObject.SetActive(loot.Resources.Count + loot.ChestItems.Count == 0);
        _noRewards.SetContext(CanvasContext.BattleResultData is { HasReward: true } or { HasMtaReward: true } ? CrateOpenedWords : NoLootWords);
        var crate = !CanvasContext.ChestClaimed ? CanvasContext.ChestIdRefs : !CanvasContext.ChestMtaClaimed ? CanvasContext.ChestMtaIdRefs : null;
        _crate.SetShown(crate != null);
        _crate.Present(null, crate);
        _crateButton.SceneObject.SetActive(loot.ChestItems.Count > 0);
    }

    /// <summary>Several armadas attack a gate together.</summary>
    void ShowTally(BattleTargetData report)
    {
        _mtaWins.Transform.Parent!.SceneObject.SetActive(report.IsMtaComplete);
        if (!report.IsMtaComplete)
            return;

        _mtaWins.SetTextParameters(report.MtaWinsCount, report.MtaSize);
        var (won, lost) = (NamesOf(report.MtaWinnerPlayerIds), NamesOf(report.MtaDefeatedPlayerIds));
        _tooltipTrigger.Description = report switch
        {
            { MtaWinsCount: > 0, MtaDefeatsCount: > 0 } => new LocaleTextContext(_mtaPartialVictoryDescriptionContext) { TextParameters = [won, lost] },
            { MtaWinsCount: > 0 } => new LocaleTextContext(_mtaVictoryDescriptionContext) { TextParameters = [won] },
            _ => new LocaleTextContext(_mtaDefeatDescriptionContext) { TextParameters = [lost] }
        };

        static string NamesOf(List<string>? players) =>
            string.Join('\n', UserProfileManager.Instance.GetUserProfiles(players ?? [])
                .Select(static player => player.HasAlliance ? string.Format(PlayerWithAlliance, player.Tag, player.Name) : player.Name));
    }

    void OnProfilesUpdated(IReadOnlyList<UserProfile> profiles) => ShowTally(CanvasContext);

    /// <summary>Stations and wrecks learn nothing.</summary>
    void ShowExperience(TargetData fleet)
    {
        var after = fleet.StatComparison;
        var hasLearned = !after.GetStat(StatType.XP).CurrentValue.Equals(fleet.GetStat(StatType.XP).CurrentValue)
            || !after.GetStat(StatType.Level).CurrentValue.Equals(fleet.GetStat(StatType.Level).CurrentValue);
        _experience.SceneObject.SetActive(false);
        (_isLevelUpTold, _experienceSteps) = (false, 0);
        if (fleet.BattleFleetData?.IsStarbase == true || !hasLearned)
            return;

        _experience.BindDataContext(null, new StatComparisonData { BeforeData = fleet, AfterData = after });
        _experience.RefreshAppearance();
        GameEvents.BATTLEREPORT_CALLBACK_XP_BAR_SHOWN.Subscribe(OnExperienceShown);
        _experience.SceneObject.SetActive(true);
    }

    /// <summary>An armada against several targets brings two, one after the other.</summary>
    void OpenCrate()
    {
        if (CanvasContext?.Loot.ChestItems is [var crate, ..])
            Hub.App.ActionHandlerRegistry.GetHandler(Domain.Resources)?.RequestAction(crate, ActionType.Claim, 0, ActionBehaviour.Default, null);
    }

    void OnExperienceShown(HashedGameEvent gameEvent, object? data)
    {
        GameEvents.BATTLEREPORT_CALLBACK_XP_BAR_SHOWN.Unsubscribe(OnExperienceShown);
        _experience.TriggerXPShow(OnExperienceStep);
    }

    /// <summary>The first bar is full: what follows is a new level.</summary>
    void OnExperienceStep(int stepsLeft, bool hasNewLevel)
    {
        if (!hasNewLevel || _isLevelUpTold || ++_experienceSteps < 2)
            return;

        _isLevelUpTold = true;
        if ((CanvasContext.MyPlayerFleet ?? CanvasContext.PlayerFleets[0]).BattleFleetData is { IsStarbase: false } ships)
            GameEvents.BATTLEREPORT_VFX_SHIP_LEVEL_UP.Post(ships.ShipLayout?.FirstOrDefault() ?? 0);
    }

    void TriggerPlayerStateVFX(HashedGameEvent gameEvent, object? data) => TellState(CanvasContext.MyPlayerFleet ?? CanvasContext.PlayerFleets[0]);
    void TriggerEnemyStateVFX(HashedGameEvent gameEvent, object? data) => TellState(CanvasContext.TargetFleets[0]);

    /// <summary>Lets be seen and heard what became of a ship. Stations are more than one.</summary>
    static void TellState(TargetData fleet)
    {
        if (fleet.BattleFleetData is { IsStarbase: false } ships)
            (fleet.FleetState == FleetState.Destroyed ? GameEvents.BATTLEREPORT_VFX_SHIP_DESTROYED : GameEvents.BATTLEREPORT_VFX_SHIP_DAMAGED).Post(ships.ShipLayout?.FirstOrDefault() ?? 0);
    }

    static void Show(BattleReportSideWidget side, IEnumerable<TargetData> fleets)
    {
        side.BindDataContext(null, fleets.ToArray());
        side.RefreshAppearance();
    }

    void OnDetailedButtonPressed()
    {
        _showDetailedLogButton.ChangeMeaning();
        ShowLog(!_logShowing);
    }

    void OnInfoButtonPressed()
    {
        _infoButton.ChangeMeaning();
        ShowDetails(!_infoShowing);
    }

    void ShowLog(bool isShowing)
    {
        if (isShowing)
            ShowDetails(false);
        _logShowing = isShowing;
        _stateAnimator.SetBool(BattleLogHash, isShowing);
        _showDetailedLogButton.OverrideTextContext(isShowing ? HideLogWords : ShowLogWords);
        UpdateScreenLoader();
    }

    void ShowDetails(bool isShowing)
    {
        if (isShowing)
            ShowLog(false);
        _infoShowing = isShowing;
        _stateAnimator.SetBool(DetailsHash, isShowing);
        _infoButton.OverrideTextContext(isShowing ? HideLogWords : ShowDetailsWords);
        if (!isShowing)
            return;

        Tell(_playerDetails, _playerSide.Shown);
        Tell(_targetDetails, _targetSide.Shown);

        void Tell(TargetInfoWidget details, TargetData fleet)
        {
            details.Present(null, new TargetDataContext(fleet, CanvasContext.BattleType, CanvasContext.IsPlayerInitiator));
            details.ToggleInfo(true);
        }
    }

    void OnExportButtonPressed() => BattleResultsManager.Instance.ExportBattleReportToCSV(CanvasContext, null);

    /// <summary>The first step back closes the log, or the details.</summary>
    bool CloseOnBack()
    {
        if (!_logShowing && !_infoShowing)
            return false;
        ShowLog(false);
        ShowDetails(false);
        return true;
    }
}
