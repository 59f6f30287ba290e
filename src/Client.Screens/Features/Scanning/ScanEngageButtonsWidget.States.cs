using System;

namespace Vantro.Orvex.Combat;

/// <summary>Which buttons are there, which can be pressed, and what the others say.</summary>
public partial class ScanEngageButtonsWidget
{
    void SetButtonStates()
    {
        (_currentEngageBlockerState, _hasTruce) = (CombatHelper.GetTargetEngageBlocker(m_context), m_context.HasTruce);
        (var before, _besieger) = (_besieger, DeploymentManager.Instance.GetBesieger(m_context));
        // A station that has fallen has a truce now. Of that of an alliance only a scan tells.
        if (before != null && _besieger == null)
            ScanningManager.Instance.RetryCurrentBattleTargetScan();
        var isRefused = false;
        if (_ownStationButton != null)
            _ownStationButton.SetShown(m_context.IsOwnStation);
        if (m_context.IsOwnStation)
            _engageButton.SetShown(false);
        else if (_engageButton != null)
        {
            var isShown = _currentEngageBlockerState is not (EngageBlockerState.StarbaseShielded or EngageBlockerState.ViewingOwnStarbase) && !m_context.IsArmadaAttackable;
            _engageButton.SetShown(isShown);
            var canEngage = _besieger == null && m_context is { IsEngagementViable: true, CurrentArmadaImmunityState: BattleTargetData.ArmadaImmunityState.None };
            _engageButton.OverrideInteractable(canEngage);
            isRefused = isShown && !canEngage;
        }

        foreach (var button in _scanButtons)
        {
            button.SetShown(m_context.CanScan);
            if (button != null)
                button.OverrideInteractable(m_context.IsScanViable);
        }

        var isOwnFight = isRefused && IsFoughtByPlayer;
        ExplainRefusal(isRefused && !isOwnFight);
        if (_armadaButton != null)
        {
            _armadaButton.SetShown(m_context.IsArmadaAttackable || CanBesiegeTogether);
            if (m_context.IsArmadaAttackable)
                ShowArmadaState(ArmadaManager.Instance.GetRequirementState(m_context));
            else if (CanBesiegeTogether)
                ShowSiegeState(ArmadaManager.Instance.GetRequirementState(m_context));
        }

        if (_stateAnimator != null)
            _stateAnimator.SetParameter(_armadaOnParameterInfo, m_context.IsArmadaAttackable);
        ClearTargetState();
        if (_shieldedDisplay != null)
            _shieldedDisplay.SetActive(_currentEngageBlockerState == EngageBlockerState.StarbaseShielded);
        if (_localPlayerStationDisplay != null)
            _localPlayerStationDisplay.SetActive(_currentEngageBlockerState == EngageBlockerState.ViewingOwnStarbase);
        if (_ownFightDisplay != null && isOwnFight)
        {
            _ownFightDisplay.SetActive(true);
            _engageButton!.SetOffReason(_localeSettings!.TargetFightsPlayer);
        }

        TakeLatePresses();
    }

    /// <summary>Where a button has gone or come, the same place means something else. While the target is looked up, nothing can be pressed yet.</summary>
    void TakeLatePresses()
    {
        var shown = (IsShown(_engageButton), IsShown(_armadaButton), IsShown(_ownStationButton), Array.Exists(_scanButtons, IsShown));
        if (_steady != null && _shownButtons is { } before && before != shown)
            _steady.TakeLatePresses();
        if (m_context.IsOwnStation || m_context.IsQuickScanDataReady)
            _shownButtons = shown;

        static bool IsShown(GenericButtonWidget? button) => button != null && button.SceneObject.ActiveSelf;
    }

    bool IsFoughtByPlayer => _besieger is { IsLocalPlayer: true }
        || Fleets.GetAllPlayerFleets().Exists(fleet => fleet.CurrentState == FleetState.Battling && fleet.BattleData?.OtherID == m_context.TargetID);

    /// <summary>Whoever may attack a player's station may also call others to it, from afar too.</summary>
    bool CanBesiegeTogether => m_context is { TargetStarbaseData: not null, IsOwnStation: false, IsQuickScanDataReady: true }
        && _currentEngageBlockerState is EngageBlockerState.NoError or EngageBlockerState.TargetOutsideSystem or EngageBlockerState.CannotLaunch;

    /// <summary>The line above the buttons belongs to the attack of the single fleet.</summary>
    void ShowSiegeState(ArmadaRequirementState state)
    {
        if (_scanEngageLocaleSettings == null || !TryGetRefusal(state, _scanEngageLocaleSettings, out var refusal))
            return;

        _armadaButton!.OverrideInteractable(refusal == null);
        if (refusal != null)
            _armadaButton.SetOffReason(refusal);
    }

    /// <summary>While the target is being scanned there is nothing to explain.</summary>
    void ExplainRefusal(bool isRefused)
    {
        if (_attackTooltipTrigger == null || _localeSettings == null)
            return;

        var immunity = _localeSettings.OfImmunity(m_context.CurrentArmadaImmunityState);
        var isBusy = _currentEngageBlockerState == EngageBlockerState.NoError && m_context.IsQuickScanDataReady && !m_context.IsTargetLost;
        var isShown = isRefused && (_currentEngageBlockerState != EngageBlockerState.NoError || isBusy || immunity != null);
        _attackTooltipTrigger.Enabled = isShown;
        _attackTooltipTrigger.SetShown(isShown);
        CombatHelper.SetEngageTargetButtonTooltipLocals(_currentEngageBlockerState, _attackTooltipTrigger, _localeSettings, m_context, _pvpLockedText);
        if (immunity != null)
            _attackTooltipTrigger.Description = immunity;
        else if (isBusy)
            _attackTooltipTrigger.Description = _besieger != null ? _localeSettings.TargetFightsAnother : _localeSettings.OfMoment(m_context);
        if (isShown)
            _engageButton!.SetOffReason(_attackTooltipTrigger.Description);
    }

    void ShowArmadaState(ArmadaRequirementState state)
    {
        if (_normalTooltipTrigger == null || _scanEngageLocaleSettings == null)
            return;

        if (!TryGetRefusal(state, _scanEngageLocaleSettings, out var refusal))
        {
            Debug.LogError($"Unhandled armada requirement state: {state}");
            return;
        }

        if (_localeSettings != null && _localeSettings.OfImmunity(m_context.CurrentArmadaImmunityState) is { } immunity)
            refusal = immunity;
        if (m_context.IsTargetFriend)
            refusal = _scanEngageLocaleSettings.TargetIsFriendText;
        _normalTooltipTrigger.Enabled = refusal != null;
        _normalTooltipTrigger.SetShown(refusal != null);
        if (refusal != null)
            _normalTooltipTrigger.Description = refusal;
        _armadaButton!.OverrideInteractable(refusal == null);
    }

    /// <param name="refusal">Null when the button can be pressed: it may still lead to what is missing.</param>
    bool TryGetRefusal(ArmadaRequirementState state, ScanEngageLocaleSettings texts, out LocaleTextContext? refusal)
    {
        refusal = state switch
        {
            ArmadaRequirementState.HasActiveArmada => texts.AlreadyRunningArmadaText,
            ArmadaRequirementState.ReachedAllianceTargetsLimit => texts.AlreadyTargetedByAllianceText,
            ArmadaRequirementState.ReachedArmadaTargetLimit => texts.ArmadaLimitReachedText,
            ArmadaRequirementState.CannotReachTargetInTime when _localeSettings != null && _localeSettings.OfWay(m_context) is { } obstacle => obstacle,
            ArmadaRequirementState.CannotReachTargetInTime => texts.CannotReachInTimeText,
            ArmadaRequirementState.FleetCannotSetOff when _localeSettings != null => _localeSettings.OfFleet(m_context),
            ArmadaRequirementState.FleetIsInWarp => texts.FleetInWarpText,
            ArmadaRequirementState.NoArmadaCostFound => texts.MissingCostText,
            ArmadaRequirementState.FleetIsBattling => texts.FleetIsBattlingText,
            ArmadaRequirementState.SoloArmadaTargetedByAnotherPlayer => texts.SoloArmadaSameAllianceText,
            ArmadaRequirementState.AllianceStarbaseTargetedByAnotherAssault => texts.AlreadyTargetedByAnotherAssaultText,
            ArmadaRequirementState.ReachedAllianceAssaultsTargetsLimit => texts.AlreadyTargetedByAllianceAssaultText,
            ArmadaRequirementState.ReachedAssaultTargetLimit => texts.AssaultLimitReachedText,
            ArmadaRequirementState.FleetIsInWarpAssault => texts.FleetInWarpAssaultText,
            ArmadaRequirementState.FleetIsBattlingAssault => texts.FleetIsBattlingAssaultText,
            ArmadaRequirementState.MtaGroupNotSpawned => texts.MtaNotSpawnedText,
            ArmadaRequirementState.MtaGroupDamaged => texts.MtaDamagedText,
            ArmadaRequirementState.MtaAboutToStart => texts.MtaAboutToStart,
            ArmadaRequirementState.TargetHasTruce => texts.TargetHasTruceText,
            ArmadaRequirementState.TargetIsFighting when _localeSettings != null => _localeSettings.TargetFightsAnother,
            _ => null
        };
        return refusal != null || state is ArmadaRequirementState.NoError or ArmadaRequirementState.NoAlliance or ArmadaRequirementState.MissingArmadaBuilding
            or ArmadaRequirementState.AllianceStarbaseNotDeployed or ArmadaRequirementState.PVPLocked;
    }

    void ClearTargetState()
    {
        if (_shieldedDisplay != null)
            _shieldedDisplay.SetActive(false);
        if (_localPlayerStationDisplay != null)
            _localPlayerStationDisplay.SetActive(false);
        if (_ownFightDisplay != null)
            _ownFightDisplay.SetActive(false);
    }
}
