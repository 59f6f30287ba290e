using System.Collections.Generic;
using System.Linq;
using Vantro.Client.CarouselPosition;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Actions;
using Vantro.Orvex.BattleResults;
using Vantro.Orvex.Factions;
using Vantro.Orvex.Navigation.UI;
using Vantro.Orvex.NewFlags;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Orvex.Combat;

/// <summary>The report of a battle: how it ended, what it cost and brought, and all that happened, round by round. The ships stand behind.</summary>
public class BattleReportViewController : ViewController<BattleTargetData>, IVersusScreen
{
    static readonly int BattleLogHash = NameHash.Of("BattleLog");
    static readonly LocaleTextContext ShowLogWords = new("battle_report_show_log", "battle_report");
    static readonly LocaleTextContext HideLogWords = new("battle_report_hide_log", "battle_report");

    [Stored] BattleResultWidget _battleResultWidget = null!;
    [Stored] ViewLocationWidget _place = null!;

    /// <summary>Who rules there.</summary>
    [Stored] SystemFactionInformationWidget _systemNameWidget = null!;
    [Stored] TimerWidget _timeWidget = null!;
    [Stored] BattleReportSideWidget _playerSide = null!;
    [Stored] BattleReportSideWidget _targetSide = null!;
    [Stored] ShipXPWidget _experience = null!;
    [Stored] BaseListContainer _rewards = null!;
    [Stored] SceneObject _noRewards = null!;
    [Stored] GenericButtonWidget _crateButton = null!;
    [Stored] GenericButtonWidget _showDetailedLogButton = null!;
    [Stored] GenericButtonWidget _exportBattleLogCSVButton = null!;
    [Stored] SmartScroller _logEntryScroller = null!;
    [Stored] JumpToPositionScriptableObject _autoScroller = null!;
    [Stored] BackButtonViewController _back = null!;
    [Stored] Animator _stateAnimator = null!;

    TimerDataContext? _age;
    bool _logShowing;
    bool _isLevelUpTold;
    int _experienceSteps;

    public IVersusScreenLoader? ScreenLoader { get; set; }

    /// <summary>The log has the place for itself.</summary>
    public void UpdateScreenLoader() => ScreenLoader?.SetVisible(!_logShowing, !_logShowing);

    protected override void OnCreated()
    {
        base.OnCreated();
        _back.OnBackButtonClicked += OnBackButtonClicked;
        _showDetailedLogButton.SubscribeToOnClick(OnDetailedButtonPressed);
        _exportBattleLogCSVButton.SubscribeToOnClick(OnExportButtonPressed);
        _crateButton.SubscribeToOnClick(OpenCrate);
        _playerSide.FleetChosenEvent += fleet => ScreenLoader?.LoadLeft(fleet);
        _targetSide.FleetChosenEvent += fleet => ScreenLoader?.LoadRight(fleet);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _autoScroller.SmartScroller = _logEntryScroller;
    }

    protected override void AboutToShow()
    {
        base.AboutToShow();
        ShowLog(false);
        Hub.Events.EventMessenger.AddSpecificEventListener(GameEvents.BATTLEREPORT_CALLBACK_TRIGGER_PLAYER_SHIP_STATE, TriggerPlayerStateVFX);
        Hub.Events.EventMessenger.AddSpecificEventListener(GameEvents.BATTLEREPORT_CALLBACK_TRIGGER_ENEMY_SHIP_STATE, TriggerEnemyStateVFX);
        UpdateComponentsContext();
        NewFlagsManager.Instance.ClearNew(NewFlagType.InboxBattleReports, CanvasContext.ID, true);
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        Hub.Events.EventMessenger.RemoveSpecificEventListener(GameEvents.BATTLEREPORT_CALLBACK_TRIGGER_PLAYER_SHIP_STATE, TriggerPlayerStateVFX);
        Hub.Events.EventMessenger.RemoveSpecificEventListener(GameEvents.BATTLEREPORT_CALLBACK_TRIGGER_ENEMY_SHIP_STATE, TriggerEnemyStateVFX);
        Hub.Events.EventMessenger.RemoveSpecificEventListener(GameEvents.BATTLEREPORT_CALLBACK_XP_BAR_SHOWN, OnExperienceShown);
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
        ShowLog(false);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (_age?.Tick(Clock.Delta) == true)
            _age.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    void UpdateComponentsContext()
    {
        var report = CanvasContext;
        var (player, target) = (report.MyPlayerFleet ?? report.PlayerFleets[0], report.TargetFleets[0]);

        // Who attacked from hiding isn't named.
        if (!report.IsPlayerInitiator && (report.Flags & (BattleResultFlags.HIDDEN_PLAYER | BattleResultFlags.HIDDEN_ALLIANCE)) != 0)
            target.User = UserProfile.HiddenUserProfile;
        Show(_playerSide, report.PlayerFleets.Take(report.PlayerFleetCount).OrderByDescending(fleet => fleet == player));
        Show(_targetSide, report.TargetFleets.Take(report.TargetFleetCount));
        ShowExperience(player);
        _battleResultWidget.BindDataContext(null, report.BattleResultType);
        var address = new NodeAddress(report.TargetSystemID);
        var place = new Location(address, report.GalaxyPosition, report.SystemPosition, NodeDepth.SolarSystem, 0);
        _place.BindDataContext(null, new ViewLocationContext(place, null));
        _systemNameWidget.Present(null, place);
        _age = new TimerDataContext(report.Time, TimerTypes.TimeSince);
        _age.Tick(0);
        _timeWidget.BindDataContext(null, _age);
        _timeWidget.RefreshAppearance();
        var loot = report.Loot;
        _rewards.ClearAndGenerateContents(null, loot.Resources);
        _noRewards.SetActive(loot.Resources.Count == 0);
        _crateButton.SceneObject.SetActive(loot.ChestItems.Count > 0);

        _autoScroller.Reset();
        var log = report.BattleLog ?? [];
        for (var i = 0; i < log.Count; i++)
        {
            if (log[i] is BattleAction { ActionType: BattleActionType.RoundTitle })
                _autoScroller.RegisterIndex(i);
        }

        _logEntryScroller.ClearAndGenerateContents(null, log.ToList());
    }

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
        Hub.Events.EventMessenger.AddSpecificEventListener(GameEvents.BATTLEREPORT_CALLBACK_XP_BAR_SHOWN, OnExperienceShown);
        _experience.SceneObject.SetActive(true);
    }

    /// <summary>An armada against several targets brings two.</summary>
    void OpenCrate()
    {
        if (CanvasContext?.Loot.ChestItems is [var crate, ..])
            Hub.App.ActionHandlerRegistry.GetHandler(Domain.Resources)?.RequestAction(crate, ActionType.Claim, 0, ActionBehaviour.Default, null);
    }

    void OnExperienceShown(HashedGameEvent gameEvent, object data)
    {
        Hub.Events.EventMessenger.RemoveSpecificEventListener(GameEvents.BATTLEREPORT_CALLBACK_XP_BAR_SHOWN, OnExperienceShown);
        _experience.TriggerXPShow(OnExperienceStep);
    }

    /// <summary>The first bar is full: what follows is a new level.</summary>
    void OnExperienceStep(int stepsLeft, bool hasNewLevel)
    {
        if (!hasNewLevel || _isLevelUpTold || ++_experienceSteps < 2)
            return;

        _isLevelUpTold = true;
        if ((CanvasContext.MyPlayerFleet ?? CanvasContext.PlayerFleets[0]).BattleFleetData is { IsStarbase: false } ships)
            Hub.Events.EventMessenger.PostEvent(GameEvents.BATTLEREPORT_VFX_SHIP_LEVEL_UP, ships.ShipLayout.FirstOrDefault());
    }

    void TriggerPlayerStateVFX(HashedGameEvent gameEvent, object data) => TellState(CanvasContext.MyPlayerFleet ?? CanvasContext.PlayerFleets[0]);
    void TriggerEnemyStateVFX(HashedGameEvent gameEvent, object data) => TellState(CanvasContext.TargetFleets[0]);

    /// <summary>Lets be seen and heard what became of a ship. Stations are more than one.</summary>
    static void TellState(TargetData fleet)
    {
        if (fleet.BattleFleetData is { IsStarbase: false } ships)
            Hub.Events.EventMessenger.PostEvent(
                fleet.FleetState == FleetState.Destroyed ? GameEvents.BATTLEREPORT_VFX_SHIP_DESTROYED : GameEvents.BATTLEREPORT_VFX_SHIP_DAMAGED, ships.ShipLayout.FirstOrDefault());
    }

    static void Show(BattleReportSideWidget side, IEnumerable<TargetData> fleets)
    {
        side.BindDataContext(null, fleets.ToArray());
        side.RefreshAppearance();
    }

    void OnDetailedButtonPressed() => ShowLog(!_logShowing);

    void ShowLog(bool isShowing)
    {
        _logShowing = isShowing;
        _stateAnimator.SetBool(BattleLogHash, isShowing);
        _showDetailedLogButton.OverrideTextContext(isShowing ? HideLogWords : ShowLogWords);
        UpdateScreenLoader();
    }

    void OnExportButtonPressed() => BattleResultsManager.Instance.ExportBattleReportToCSV(CanvasContext, null);

    /// <summary>The first step back closes the log.</summary>
    bool OnBackButtonClicked()
    {
        if (!_logShowing)
            return true;
        ShowLog(false);
        return false;
    }
}
