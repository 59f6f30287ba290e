using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Combat;

/// <summary>What can be done about a target: scan it, engage it, call an armada, or go in when it is the player's own station.</summary>
public partial class ScanEngageButtonsWidget : Widget<BattleTargetData>
{
    const float _engageRefreshInterval = 0.5f;
    const int NeverShown = -1;

    [Stored] GenericButtonWidget?[] _scanButtons = [];
    [Stored(Optional = true)] GenericButtonWidget? _armadaButton;
    [Stored(Optional = true)] GenericButtonWidget? _engageButton;
    [Stored(Optional = true)] GenericButtonWidget? _ownStationButton;
    [Stored(Optional = true)] ScanEngageLocaleSettings? _scanEngageLocaleSettings;

    /// <summary>Why no armada can be called.</summary>
    [Stored(Optional = true)] TooltipTrigger? _normalTooltipTrigger;

    /// <summary>Why the target can't be engaged.</summary>
    [Stored(Optional = true)] TooltipTrigger? _attackTooltipTrigger;
    [Stored] LocaleTextContext _engageButtonText = new("engage_target", "scanning_information");
    [Stored] LocaleTextContext _engageAllButtonText = new("engage_all_targets", "scanning_information");
    [Stored] LocaleTextContext _armadaButtonText = new("armada_gather", "armadas");
    [Stored] LocaleTextContext _soloArmadaButtonText = new("solo_armada_gather", "armadas");

    /// <summary>Against the station of an alliance.</summary>
    [Stored] LocaleTextContext _assaultButtonText = new("object_viewer_assaults_button", "armadas");
    [Stored] LocaleTextContext _scanButtonText = new("scan_target", "scanning_information");
    [Stored] LocaleTextContext _ownStationButtonText = new("enter_own_station", "scanning_information");
    [Stored(Optional = true)] PreScanLocaleSettings? _localeSettings;

    /// <summary>A click on the button only tells those who listen.</summary>
    [Stored] bool _ignoreEngageClick;
    [Stored(Optional = true)] Animator? _stateAnimator;
    [Stored(Optional = true)] SceneObject? _shieldedDisplay;
    [Stored(Optional = true)] SceneObject? _localPlayerStationDisplay;

    /// <summary>Says that a fleet of the player's is at it already, which is no refusal.</summary>
    [Stored(Optional = true)] SceneObject? _ownFightDisplay;

    /// <summary>Lies over the buttons.</summary>
    [Stored(Optional = true)] SteadyNews? _steady;

    /// <summary>Stands in place of the usual words; gets the level as its parameter.</summary>
    [Stored(Optional = true)] LocaleTextContext? _pvpLockedText;

    readonly TimerDataContext _engageTimerContext = new(0);
    AnimatorParameterInfo _armadaOnParameterInfo;
    float _timeSinceLastUpdate;

    /// <summary>The seconds that the label shows.</summary>
    int _previousTimeToTarget = NeverShown;
    EngageBlockerState _currentEngageBlockerState;

    /// <summary>Only one attacks a station at a time.</summary>
    FleetDeployedData? _besieger;
    bool _hasTruce;

    /// <summary>Which buttons are there; null until the player has seen any for this target.</summary>
    (bool, bool, bool, bool)? _shownButtons;

    public HubEvent ScanButtonClickedEvent;
    public HubEvent ArmadaButtonClickedEvent;
    public event Action? EngageButtonClickedEvent;

    static TerritoryCaptureManager Territories => TerritoryCaptureManager.Instance;
    static FleetsManager Fleets => FleetsManager.Instance;

    protected override void OnCreated()
    {
        foreach (var button in _scanButtons)
            button.SetShown(false);
        if (_stateAnimator != null)
            _armadaOnParameterInfo = new AnimatorParameterInfo(_stateAnimator, "ArmadaButtonOn");
    }

    protected override void OnUpdate()
    {
        if (m_context == null)
            return;

        _timeSinceLastUpdate += Clock.Delta;
        if (_timeSinceLastUpdate < _engageRefreshInterval)
            return;

        _timeSinceLastUpdate = 0;
        UpdateTimer();
    }

    /// <summary>Switches them off while there is nothing to fight for.</summary>
    public void TurnOffButtons()
    {
        if (m_context is not { IsOwnStation: true })
        {
            _engageButton.SetShown(false);
            foreach (var button in _scanButtons)
                button.SetShown(false);
        }

        ClearTargetState();
    }

    protected override void OnDidBindContext()
    {
        Hear(ref BattleTargetData.Updated, RefreshAppearance);
        Hear(ref BattleTargetData.TargetLostEvent, RefreshAppearance);
        Hear(ref ArmadaEvents.SystemArmadasUpdatedEvent, OnArmadasChanged);
        Hear(ref ArmadaEvents.SystemArmadasAddedEvent, OnArmadasChanged);
        _previousTimeToTarget = NeverShown;
        _shownButtons = null;
        _besieger = null;
        BindButtons();
        AskForTakeover();
    }

    protected override void SetWidgetData()
    {
        _timeSinceLastUpdate = _engageRefreshInterval;
        if (!m_context.IsOwnStation)
            StyleEngageButton();
        SetButtonStates();
    }

    void BindButtons()
    {
        if (m_context.IsOwnStation)
        {
            if (_ownStationButton == null)
                return;
            _ownStationButton.OverrideTextContext(_ownStationButtonText);
            OnClick(_ownStationButton, OnOwnStationClicked);
            return;
        }

        foreach (var button in _scanButtons)
        {
            if (button == null)
                continue;
            button.OverrideAppearance(ButtonAppearanceType.Secondary);
            button.OverrideTextContext(_scanButtonText);
            OnClick(button, OnScanClicked);
        }

        if (_engageButton != null)
        {
            StyleEngageButton();
            OnClick(_engageButton, OnEngageClicked);
        }

        if (_armadaButton != null)
        {
            var isSolo = m_context.ArmadaCategory == FleetArmadaCategory.Solo;
            _armadaButton.OverrideAppearance(isSolo ? ButtonAppearanceType.Primary : ButtonAppearanceType.Help);
            _armadaButton.OverrideTextContext(m_context.IsAllianceStarbase ? _assaultButtonText : isSolo ? _soloArmadaButtonText : _armadaButtonText);
            OnClick(_armadaButton, OnArmadaClicked);
        }
    }

    void StyleEngageButton()
    {
        if (_engageButton == null)
            return;

        _engageButton.OverrideTextContext(m_context.TargetFleetType == BattleFleetType.Multi ? _engageAllButtonText : _engageButtonText);
        _engageButton.OverrideLayout(m_context.IsTargetFriend ? ButtonLayoutType.LabelOnly : ButtonLayoutType.LabelAndTimer);
        _engageButton.OverrideITimerDataContext(_engageTimerContext);
        _engageButton.OverrideAppearance(m_context.IsTargetFriend ? ButtonAppearanceType.Tertiary
            : CombatHelper.IsSpared(m_context) ? ButtonAppearanceType.Secondary
            : m_context.TargetFleets[0].FleetDeployedData is { FleetType: DeployedFleetType.Challenge } ? ButtonAppearanceType.Magenta : ButtonAppearanceType.Primary);

        // Every fleet has a lock of its own: its order is under way.
        _engageButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(FleetsManager.EngageCourseCategoryHash, Fleets.GetSelectedFleetData()?.Index ?? 0);
    }

    /// <summary>Who takes part in the fight for a territory decides whom the player may attack there.</summary>
    void AskForTakeover()
    {
        if (!m_context.IsTargetInTerritory || m_context.IsStarbase || m_context.SelectedTargetFleet?.FleetState != FleetState.Capturing
            || !Territories.TryGetTerritoryForSystem(m_context.TargetSystemID, out var territory))
            return;

        if (!Territories.HaveTerritoryTakeoverData(territory.TerritoryId))
            Territories.RequestTerritoryTakeoverData(territory.TerritoryId, false, new CallbackContainer<TerritoryTakeover>(_ => RefreshAppearance(), _ => RefreshAppearance()));
    }

    void UpdateTimer()
    {
        var time = m_context.TimeToTarget;
        var seconds = double.IsPositiveInfinity(time) ? int.MinValue : (int)time;
        _engageTimerContext.ShowTimerLabel = time >= 0;
        _engageTimerContext.SetNewData(seconds);
        if (_hasTruce && !m_context.HasTruce)
            m_context.TriggerUpdated();
        if (seconds == _previousTimeToTarget && DeploymentManager.Instance.GetBesieger(m_context) == _besieger || _engageButton == null)
            return;

        _previousTimeToTarget = seconds;
        _engageButton.OverrideITimerDataContext(_engageTimerContext);
        SetButtonStates();
    }

    /// <summary>Somebody may have called one against the same target.</summary>
    void OnArmadasChanged(ICollection<ArmadaAttack> armadas) => RefreshAppearance();

    void OnScanClicked()
    {
        // Whoever listens may let go of the widget.
        var target = m_context;
        ScanButtonClickedEvent.Raise();
        SectionID.Combat_Scan.Enter(target);
    }

    void OnEngageClicked()
    {
        var target = m_context;
        EngageButtonClickedEvent?.Raise();
        if (!_ignoreEngageClick)
            Fleets.EngageTarget(target);
    }

    void OnArmadaClicked() => ArmadaButtonClickedEvent.Raise();

    void OnOwnStationClicked() => SectionID.Starbase_Interior.Enter();
}
