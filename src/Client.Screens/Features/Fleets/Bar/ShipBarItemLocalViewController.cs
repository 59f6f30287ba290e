using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>
/// What a fleet of the bar has to do with abilities: what acts on it, what its system does to it, and the button by which the player chooses it
/// for an ability of another one.
/// </summary>
public partial class ShipBarItemLocalViewController : LocalViewController<IFleetsContext, FleetPlayerData>
{
    [Stored] Animator _animator;
    [Stored] GenericButtonWidget _abilityConfirmationButton;
    [Stored] ActiveAbilityEffectsWidget _activeAbilityEffectsWidget;
    [Stored] ActivatedShipAbilitiesSettings _shipAbilitiesSettings;

    /// <summary>Chosen by the number of what harms ships in the fleet's system.</summary>
    [Stored] ImageSelector _hazardSelector;

    /// <summary>Holding the ship greets the others around it.</summary>
    [Stored] TapAndHoldController _hold;

    /// <summary>What they point at.</summary>
    [Stored] RectTransform _hailingFrequenciesPopupAnchor;

    AnimatorParameterInfo _shipBarActiveAbilityUIState;
    AnimatorParameterInfo _abilityActionState;
    AnimatorParameterInfo _skipVFX;
    AnimatorParameterInfo _hazardVFX;

    public RectTransform HailingFrequenciesPopupAnchor => _hailingFrequenciesPopupAnchor;
    static ICoroutine Routines => Hub.Coroutine;
    static FleetsManager Fleets => FleetsManager.Instance;
    static DeploymentManager Deployments => DeploymentManager.Instance;
    static ActivatedAbilityManager Abilities => ActivatedAbilityManager.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        _shipBarActiveAbilityUIState = new AnimatorParameterInfo(_animator, "AbilityButtonState", true);
        _abilityActionState = new AnimatorParameterInfo(_animator, "AbilityActionState", true);
        _skipVFX = new AnimatorParameterInfo(_animator, "SkipVFX", true);
        _hazardVFX = new AnimatorParameterInfo(_animator, "HazardVFX", true);
        _abilityConfirmationButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(RequestLock, 0);
        _abilityConfirmationButton.SubscribeToOnClick(OnAbilityConfirmationClick);
        _hold.OnHoldCompleted += OnHold;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        _towPathHandler = GetComponentInParent<TowPathHandler>();
    }

    public override void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        base.BindDataContext(provider, dataContext);
        if (m_localContext is not { } fleet)
            return;

        _isConfirmed = false;
        Hear(ref ShipActionPanelLocalViewController.ToggleShipBarAbilityActivationUI, OnAbilityActivationStartClick);
        Hear(ref SemaphoreManager.SemaphoreReleasedEvent, CloseActivationFlow);
        Hear(ref SemaphoreManager.SemaphoreTimeoutEvent, CloseActivationFlow);
        Hear(ref ActivatedAbilityEvents.ActivatedAbilityCooldownExpiredEvent, OnCooldownTimerExpiredEvent);
        Hear(ref StatusEffectEvents.StatusEffectRemovedEvent, OnAbilityTimerExpiredEvent);
        Hear(ref fleet.StatusEffectsUpdatedEvent, RefreshAppearance);
        Hear(ref fleet.OnStateChangedEvent, RefreshAppearance);
        RefreshAppearance();
    }

    public override void ReleaseDataContext()
    {
        if (m_localContext is { } fleet)
        {
            _activeAbilityEffectsWidget.Drop();
            SetActiveAbilityUIState(NoActivation);
        }

        base.ReleaseDataContext();
    }

    protected override void AboutToHide() => StopTowPathCalculation();

    /// <summary>The map turns to the fleet, and what lies over it goes. Nobody is led away from the station to a ship that lies in its dock.</summary>
    void OnHold()
    {
        if (m_localContext is not { HasShip: true } held)
            return;

        var fleets = Fleets;
        fleets.SelectPlayerFleet(held);
        if (fleets.GetSelectedFleetData() != held || held.IsDestroyed)
            return;

        var hails = HailingFrequenciesManager.Instance;
        if (hails.TryExplainDock(held) && !SectionSceneChangeController.IsOnMap)
            return;

        var chosen = FleetLocalViewController.Chosen;
        FleetLocalViewController.ClearMap();
        fleets.RequestViewFleet(held, false);
        if (hails.TryShowPopup(held, _hailingFrequenciesPopupAnchor, true))
            FleetLocalViewController.ChooseAfterGreeting(chosen, held);
    }

    void RefreshAppearance()
    {
        if (m_localContext is not { } fleet)
            return;

        UpdateEffectState(true, GetStatusEffectWithVFXEndingSoonest());
        _activeAbilityEffectsWidget.Present(this, fleet);
        ShowHazard(fleet);
    }

    /// <summary>Finds the one of several that ends first, which is seen at the ship.</summary>
    StatusEffectType GetStatusEffectWithVFXEndingSoonest() =>
        ActiveEffects.Of(m_localContext.ID).OrderBy(static effect => effect.GetRemainingTimespan()).FirstOrDefault(HasVFX)?.EffectType ?? StatusEffectType.Invalid;

    bool HasVFX(StatusEffect effect) => _shipAbilitiesSettings.TryGetStyleContextByStatusEffect(effect.EffectType, out var style) && style.VFXAnimationID != AbilityVFX.None;

    /// <param name="skipVFX">It has been so for a while.</param>
    void UpdateEffectState(bool skipVFX, StatusEffectType type)
    {
        _animator.SetParameter(_skipVFX, skipVFX);
        _animator.SetParameter(_abilityActionState,
            (int)(type != StatusEffectType.Invalid && _shipAbilitiesSettings.TryGetStyleContextByStatusEffect(type, out var style) ? style.VFXAnimationID : AbilityVFX.None));
    }

    void ShowHazard(FleetPlayerData fleet)
    {
        var world = GameWorldManager.Instance;
        var hazard = Deployments.GetDeployedFleet(fleet.ID)?.Address is { NodeID: > 0 } address && world.GetGalaxyNode(address).IsHazardous
            ? world.GetSystemHazard(address.System)
            : null;
        _animator.SetParameter(_hazardVFX, hazard != null);
        if (hazard != null)
            _hazardSelector.SetIdentifierParams((int)hazard.Type.Value);
    }

    void SetActiveAbilityUIState(int state) => _animator.SetParameter(_shipBarActiveAbilityUIState, state);

    void OnCooldownTimerExpiredEvent(ActivatedAbilityCooldown cooldown)
    {
        if (cooldown.EntityType == EntityType.DeployedFleet && cooldown.EntityId == m_localContext.Ship?.ID)
            RefreshAppearance();
    }

    void OnAbilityTimerExpiredEvent(StatusEffect effect)
    {
        if (effect.EntityType == EntityType.DeployedFleet && effect.EntityId == m_localContext.ID)
            RefreshAppearance();
    }
}
