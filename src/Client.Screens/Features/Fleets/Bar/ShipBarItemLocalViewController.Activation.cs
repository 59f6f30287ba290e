using System;
using System.Collections;
using Reason = Vantro.Client.UI.SemaphoreManager.Reason;

namespace Vantro.Orvex.HUD;

/// <summary>An ability of the chosen fleet: on its own element it is used at once, on those of the others the player picks one for it.</summary>
public partial class ShipBarItemLocalViewController
{
    const int NoActivation = 0;
    const int Closed = 1;
    const int OfferedAsTarget = 2;
    const int UsualTime = -1;

    /// <summary>Seconds in which the second half of a double click comes.</summary>
    const float DoubleClickTime = 0.5f;

    ActivatedAbilityType _cachedAbilityType;
    long _cachedAbilityID;
    int _cachedSemaphoreID;
    bool _isConfirmed;

    /// <summary>A request of this element is on its way.</summary>
    int RequestLock => GetHashCode();

    static FleetPlayerData? Selected => Fleets.GetSelectedFleetData();

    void OnAbilityActivationStartClick(bool isVisible, long abilityID, int semaphoreID)
    {
        var type = Abilities.GetActivatedAbilityType(abilityID);
        if (type == ActivatedAbilityType.Invalid)
            return;

        (_cachedAbilityType, _cachedAbilityID, _cachedSemaphoreID) = (type, abilityID, semaphoreID);
        switch (type)
        {
            // The targets of these are chosen on the map.
            case ActivatedAbilityType.InstantWarp or ActivatedAbilityType.DebuffShip or ActivatedAbilityType.DeepScan:
                break;
            case ActivatedAbilityType.Towing:
                QueueTowPathCalculation();
                ShowShipbarUI(isVisible);
                break;
            case ActivatedAbilityType.SupportShip or ActivatedAbilityType.ArmadaSupport:
                ShowShipbarUI(isVisible);
                break;
            default:
                if (Selected is { } selected && selected.ID == m_localContext.ID)
                    ActivateAbility(selected);
                break;
        }
    }

    void ShowShipbarUI(bool isVisible)
    {
        if (Selected is not { } selected)
        {
            SetActiveAbilityUIState(NoActivation);
            return;
        }

        SetActiveAbilityUIState(isVisible && selected.ID != m_localContext.ID ? OfferedAsTarget : Closed);
        UpdateButtonContext(selected);
    }

    void UpdateButtonContext(FleetPlayerData selected)
    {
        if (!_shipAbilitiesSettings.TryGetStyleContextAndLocaleSettings(_cachedAbilityType, out var style, out var texts))
            return;

        var isValid = IsValidTarget(selected);
        var cost = isValid && style.ShowCost ? GetAbilityCost(selected)?.Cost : null;
        var context = new GenericButtonContext(style.ActionPanelButtonContext)
        {
            Interactable = isValid,
            LayoutType = cost is { Amount: > 0 } ? ButtonLayoutType.CostOnly : ButtonLayoutType.LabelOnly,
            MainTextContext = new LocaleTextContext(isValid ? texts.SelectTargetButton : texts.SelectTargetDisabledButton)
            {
                IdentifierParameters = [_shipAbilitiesSettings.GetAbilityLocaId(_cachedAbilityID)]
            }
        };
        _abilityConfirmationButton.ReleaseDataContext();
        _abilityConfirmationButton.BindDataContext(this, context);
        if (cost != null)
            _abilityConfirmationButton.OverrideResourceContext(cost);
        _abilityConfirmationButton.RefreshAppearance();
    }

    bool IsValidTarget(FleetPlayerData selected)
    {
        var (abilities, fleet) = (Abilities, m_localContext);
        if (selected.ID == fleet.ID)
            return false;

        return _cachedAbilityType switch
        {
            ActivatedAbilityType.SupportShip or ActivatedAbilityType.ArmadaSupport => abilities.CanUseAbility(selected, _cachedAbilityID)
                && abilities.CanAbilityBeActivatedOnTarget(_cachedAbilityID, true, fleet.CurrentState, fleet.Address.InSameSystem(selected.Address), null),
            ActivatedAbilityType.Towing => fleet.HasShip && Deployments.CanBeTowed(fleet, selected),
            _ => false
        };
    }

    ResourceCostData? GetAbilityCost(FleetPlayerData selected) => _cachedAbilityType == ActivatedAbilityType.Towing
        ? Deployments.GetTowCostData(selected, GetTowPathDistance())
        : Abilities.GetAbilityCost(selected, _cachedAbilityID);

    void OnAbilityConfirmationClick()
    {
        if (_isConfirmed)
            return;

        _isConfirmed = true;
        if (Selected is { } selected)
            ActOnTarget(selected);
        SemaphoreManager.ClearSemaphore(_cachedSemaphoreID);
    }

    void ActOnTarget(FleetPlayerData selected)
    {
        if (m_localContext == null || !IsValidTarget(selected))
            return;

        if (_cachedAbilityType == ActivatedAbilityType.Towing)
            Tow(selected);
        else
            Use(selected, Deployments.GetDeployedFleet(m_localContext.ID));
    }

    void ActivateAbility(FleetPlayerData fleet)
    {
        if (!Abilities.CanUseAbility(fleet, _cachedAbilityID))
            return;

        SemaphoreManager.RaiseSemaphore(_cachedSemaphoreID);
        Use(fleet, Deployments.GetDeployedFleet(fleet.ID), _cachedSemaphoreID);
    }

    void Use(FleetPlayerData acting, FleetDeployedData? target, int semaphore = 0)
    {
        var ability = _cachedAbilityID;
        Abilities.UseAbility(acting, ability, target, Locked(semaphore, CallbackErrorHandling.HandleError, result =>
        {
            if (result != 0 && m_localContext != null)
                UpdateEffectState(false, Abilities.GetStatusEffectType(ability));
        }), null);
    }

    void Tow(FleetPlayerData towing) => Routines.StartCoroutine(Fleets.Tow(m_localContext.ID, towing.ID, towing.Address, towing.SystemPosition,
        Locked(0, CallbackErrorHandling.HandleError, _ => QueueTowPathCalculation())));

    /// <summary>The element's own button is busy until the answer comes, and with it the button that began it.</summary>
    CallbackContainer<int> Locked(int semaphore, CallbackErrorHandling handling, Action<int> onSuccess)
    {
        SemaphoreManager.RaiseSemaphore(RequestLock, 0, UsualTime);
        return new CallbackContainer<int>(result =>
        {
            Clear(Reason.Success);
            onSuccess(result);
        }, _ => Clear(Reason.Error), handling);

        void Clear(Reason reason)
        {
            SemaphoreManager.ClearSemaphore(RequestLock, reason);
            if (semaphore != 0)
                SemaphoreManager.ClearSemaphore(semaphore, reason);
        }
    }

    void CloseActivationFlow(int category, long identifier)
    {
        if (category != _cachedSemaphoreID)
            return;

        if (_isConfirmed)
            StartRoutine(CloseAfterDoubleClick());
        else
            SetActiveAbilityUIState(Closed);
    }

    /// <summary>The button stays for a moment, or a second click would fall on the fleet below it and choose that.</summary>
    IEnumerator CloseAfterDoubleClick()
    {
        yield return DoubleClickTime;
        _isConfirmed = false;
        if (m_localContext != null)
            SetActiveAbilityUIState(Closed);
    }
}
