using System;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>
/// What the chosen fleet's ship can do on command. A press uses an ability at once, or lets the player choose for whom among the fleets in the
/// bar; a ribbon says what to do next.
/// </summary>
public class ShipActionPanelLocalViewController : LocalViewController<IFleetsContext, FleetPlayerData>
{
    const int NoAbilities = 0;
    const int Abilities = 1;
    const int TargetSelection = 2;

    /// <summary>Seconds that a choice may take.</summary>
    const int TimeToChoose = 600;

    [Stored] Animator _animator;
    [Stored] GenericButtonWidget[] _buttons = [];

    /// <summary>Why each of them is off.</summary>
    [Stored] TooltipTrigger[] _buttonTooltips = [];
    [Stored] ActivatedShipAbilitiesSettings _shipAbilitiesSettings;
    [Stored] ResourceWidget _resourceWidget;
    [Stored] TextLocalizer _activatedAbilityShipBarToastText;
    [Stored] GenericButtonWidget _cancelButton;
    [Stored] ActiveAbilityEffectsWidget _activeAbilityEffectsWidget;

    /// <summary>The row of the buttons.</summary>
    [Stored] SceneObject _abilities;

    /// <summary>The last of the orders, which comes and goes with each flight.</summary>
    [Stored] Transform _stop;

    long[] _abilityIDs = [];

    /// <summary>Which of them can be used.</summary>
    bool[] _areUsable = [];
    float _sinceLook;
    GenericButtonWidget? _activeAbilityFlowButton;
    long _chosenAbility;
    AnimatorParameterInfo _abilityActionState;
    AnimatorParameterInfo _timerVisibilityParams;
    AnimatorParameterInfo _ribbonVisibilityParam;

    /// <summary>An ability is to be used, or is no more: whether, its id, and the lock that holds until that is settled.</summary>
    public static HubEvent<bool, long, int> ToggleShipBarAbilityActivationUI;

    static ActivatedAbilityManager Manager => ActivatedAbilityManager.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        _abilityActionState = new AnimatorParameterInfo(_animator, "TowingUIState", true);
        _timerVisibilityParams = new AnimatorParameterInfo(_animator, "TimersVisible", true);
        _ribbonVisibilityParam = new AnimatorParameterInfo(_animator, "ToastRibbonState", true);
        foreach (var button in _buttons)
            button.SemaphoreButtonListener.SetSemaphoreIdentifiers(LockOf(button), 0);
        _cancelButton.SubscribeToOnClick(Cancel);
    }

    public override void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        base.BindDataContext(provider, dataContext);
        if (m_localContext is not { } fleet)
            return;

        Hear(ref SemaphoreManager.SemaphoreReleasedEvent, OnSemaphoreReleased);
        Hear(ref SemaphoreManager.SemaphoreTimeoutEvent, OnSemaphoreReleased);
        Hear(ref ActivatedAbilityEvents.ActivatedAbilityCooldownExpiredEvent, OnCooldownTimerChangedEvent);
        Hear(ref ActivatedAbilityEvents.ActivatedAbilityCooldownAddedEvent, OnCooldownTimerChangedEvent);
        Hear(ref StatusEffectEvents.StatusEffectRemovedEvent, OnEffectComplete);
        Hear(ref fleet.CountersUpdatedEvent, SetupButtons);
        Hear(ref FleetsManager.DidSelectTargetFleetEvent, OnTargetSelected);
        Hear(ref ScreenManager.ScreenOrientationChangedEvent, OnTurned);
        Hear(ref Hub.SectionManager.OnSectionChangeCompleted, OnSectionChanged);
        RefreshAppearance();
    }

    /// <summary>Other fleets come and go, and with them whom an ability could be for.</summary>
    protected override void OnUpdate()
    {
        if (m_localContext == null || _activeAbilityFlowButton != null || (_sinceLook += Clock.Delta) < 1)
            return;

        _sinceLook = 0;
        if (!_areUsable.SequenceEqual(FindUsable()))
            SetupButtons();
    }

    public override void ReleaseDataContext()
    {
        if (m_localContext is { } fleet)
        {
            Cancel();
            _activeAbilityEffectsWidget.Drop();
        }

        base.ReleaseDataContext();
    }

    /// <summary>Called when the fleet's state has changed.</summary>
    public void RefreshAppearance()
    {
        if (m_localContext == null)
            return;

        Manager.TryGetActivatedAbilityIds(m_localContext, out _abilityIDs);
        // Nobody to aim at can be seen from the station.
        if (SectionID.Starbase_Exterior.IsCurrent || SectionID.Starbase_Interior.IsCurrent)
            _abilityIDs = Array.FindAll(_abilityIDs, static id => !IsAimed(Manager.GetActivatedAbilityType(id)));
        if (_activeAbilityFlowButton == null)
            _animator.SetParameter(_abilityActionState, _abilityIDs.Length > 0 ? Abilities : NoAbilities);
        ShowEffects();
        SetupButtons();
    }

    void SetupButtons()
    {
        PlaceButtons();
        _areUsable = FindUsable();
        for (var i = 0; i < _buttons.Length; i++)
            _buttons[i].SceneObject.SetActive(i < _abilityIDs.Length && SetButtonStyle(i));
    }

    bool[] FindUsable() => Array.ConvertAll(_abilityIDs, id => Manager.CanUseAbility(m_localContext, id));

    /// <summary>A single one stands among the orders, where an upright window has no room for it.</summary>
    void PlaceButtons()
    {
        var (row, orders) = (_abilities.Transform, _stop.Parent!);
        var isAmongOrders = _abilityIDs.Length == 1 && !ScreenManager.IsInPortraitOrientation;
        _abilities.SetActive(_abilityIDs.Length > 0);
        if (isAmongOrders == (row.Parent == orders))
            return;

        row.SetParent(isAmongOrders ? orders : orders.Parent, false);
        if (isAmongOrders)
            row.SiblingIndex = _stop.SiblingIndex;
    }

    void OnTurned(ScreenOrientation orientation) => PlaceButtons();

    void OnSectionChanged(SectionStatus status) => RefreshAppearance();

    /// <summary>Whether the player has to choose somebody else's fleet on the map.</summary>
    static bool IsAimed(ActivatedAbilityType type) => type is ActivatedAbilityType.DeepScan or ActivatedAbilityType.DebuffShip;

    /// <returns>Whether the game knows how to show it.</returns>
    bool SetButtonStyle(int index)
    {
        var abilities = Manager;
        var (button, id, fleet) = (_buttons[index], _abilityIDs[index], m_localContext);
        if (!_shipAbilitiesSettings.TryGetStyleContextAbilityType(abilities.GetActivatedAbilityType(id), out var style))
            return false;

        _shipAbilitiesSettings.TryGetActivatedAbilityTooltipLocales(id, fleet, out var header, out var description);
        (_buttonTooltips[index].Header, _buttonTooltips[index].Description) = (header, description);

        var context = new GenericButtonContext(style.ActionPanelButtonContext) { Interactable = _areUsable[index], LayoutType = ButtonLayoutType.IconOnly };
        TimerDataContext? rest = null;
        IProgressData? progress = null;
        if (abilities.TryGetAbilityCounterNormalizedProgressData(fleet.ID, fleet, id, ref progress))
        {
            if (progress!.CurrentValue < 1)
                (context.ProgressData, context.LayoutType) = (progress, ButtonLayoutType.LabelProgressAndIcon);
        }
        else if (fleet.HasShip && abilities.GetRemainingCooldownContext(EntityType.DeployedFleet, fleet.Ship.ID, id) is { } cooldown)
        {
            (rest, context.ProgressData, context.LayoutType) = (cooldown, cooldown, ButtonLayoutType.IconAndTimer);
        }

        var listener = button.SemaphoreButtonListener;
        listener.onClick.RemoveAll();
        listener.SubscribeToEvent(() => OnAbilityButtonClick(id, _activeAbilityFlowButton == null, button));
        button.ReleaseDataContext();
        button.BindDataContext(this, context);
        button.OverrideITimerDataContext(rest);
        button.RefreshAppearance();
        return true;
    }

    void OnAbilityButtonClick(long abilityID, bool isActivation, GenericButtonWidget button)
    {
        var type = Manager.GetActivatedAbilityType(abilityID);
        var isForOthers = type is ActivatedAbilityType.Towing or ActivatedAbilityType.SupportShip or ActivatedAbilityType.ArmadaSupport;
        button.SemaphoreButtonListener.Button.ChangeMeaning();
        if (!isActivation)
            Cancel();

        (_activeAbilityFlowButton, _chosenAbility) = (isActivation ? button : null, abilityID);
        _animator.SetParameter(_abilityActionState, isForOthers && isActivation ? TargetSelection : Abilities);
        _animator.SetParameter(_ribbonVisibilityParam, isActivation ? (int)type : 0);
        if (!isActivation)
            return;

        if (isForOthers)
            SemaphoreManager.RaiseSemaphore(LockOf(button), 0, TimeToChoose);
        ShowCost(type == ActivatedAbilityType.Towing
            ? DeploymentManager.Instance.GetTowCostData(m_localContext, 1)?.Owned
            : Manager.GetAbilityCost(m_localContext, abilityID)?.Cost);
        if (_shipAbilitiesSettings.TryGetLocaleSettings(type, out var texts))
            Say(texts.SelectTargetShipBarToast);
        ToggleShipBarAbilityActivationUI.Raise(true, abilityID, LockOf(button));
    }

    /// <summary>The ribbon answers whoever chooses a fleet that the ability isn't for.</summary>
    void OnTargetSelected(FleetDeployedData? target)
    {
        var type = Manager.GetActivatedAbilityType(_chosenAbility);
        if (_activeAbilityFlowButton == null || target == null || !IsAimed(type)
            || !_shipAbilitiesSettings.TryGetLocaleSettings(type, out var texts))
        {
            return;
        }

        Say(target.FleetType == DeployedFleetType.Player && !target.IsLocalPlayer ? texts.SelectTargetShipBarToast : texts.WrongTargetShipBarToast);
    }

    void Say(LocaleTextContext words)
    {
        _activatedAbilityShipBarToastText.SetContext(new LocaleTextContext(words) { IdentifierParameters = [_shipAbilitiesSettings.GetAbilityLocaId(_chosenAbility)] });
    }

    /// <summary>Shows for a tow what the player has, since its price depends on the way.</summary>
    void ShowCost(ResourceData? cost)
    {
        _resourceWidget.SetShown(cost is { Amount: > 0 });
        _resourceWidget.Present(this, cost);
    }

    /// <summary>The ability has been used, or the player has thought better of it.</summary>
    void OnSemaphoreReleased(int category, long identifier)
    {
        if (_activeAbilityFlowButton != null && category == LockOf(_activeAbilityFlowButton))
            CloseActivationFlow();
    }

    void CloseActivationFlow()
    {
        _activeAbilityFlowButton = null;
        ShowCost(null);
        _animator.SetParameter(_abilityActionState, _abilityIDs.Length > 0 ? Abilities : NoAbilities);
        _animator.SetParameter(_ribbonVisibilityParam, 0);
        ShowEffects();
    }

    /// <summary>Nobody is asked any more for whom an ability is to be used, or where.</summary>
    public void Cancel()
    {
        if (_activeAbilityFlowButton == null)
            return;

        SemaphoreManager.ClearSemaphore(LockOf(_activeAbilityFlowButton));
        CloseActivationFlow();
    }

    void ShowEffects()
    {
        _animator.SetParameter(_timerVisibilityParams, m_localContext.HasActiveStatusEffects ? 1 : 0);
        _activeAbilityEffectsWidget.Present(this, m_localContext);
    }

    void OnCooldownTimerChangedEvent(ActivatedAbilityCooldown cooldown)
    {
        if (cooldown.EntityType == EntityType.DeployedFleet && cooldown.EntityId == m_localContext.Ship?.ID)
            SetupButtons();
    }

    void OnEffectComplete(StatusEffect effect)
    {
        ShowEffects();
        SetupButtons();
    }

    static int LockOf(GenericButtonWidget button) => button.SemaphoreButtonListener.GetHashCode();
}
