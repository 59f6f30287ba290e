namespace Vantro.Orvex.ObjectViewer;

/// <summary>What the player can do here with the chosen fleet, or why not.</summary>
public partial class WaveDefenseObjectViewerWidget
{
    /// <summary>Shown by the animator.</summary>
    public enum State
    {
        UnlockedSingleButton = 1, UnlockedTwoButtons, Locked
    }

    protected void UpdateState()
    {
        if (Data == null)
            return;
        if (!EvaluateLockedStates())
            EvaluateValidStates();
        _primaryButton.RefreshAppearance();
        _secondaryButton.RefreshAppearance();
    }

    protected virtual void EvaluateValidStates()
    {
        var selectedFleet = LocalPlayer.SelectedFleet;
        var isFleetValid = selectedFleet is { IsDeployed: false, CanLaunch: true };
        switch (Data!.Status)
        {
            case WaveDefenseStatus.Idle:
                SetIdleState(isFleetValid);
                break;
            case WaveDefenseStatus.FormingParty when IsSelf:
                SetFormingPartyStateSelf(selectedFleet, isFleetValid);
                break;
            case WaveDefenseStatus.FormingParty when Data.OngoingChallenge is { } challenge && challenge.PlayerFleetsMap.Count >= Data.ChallengeSpec!.MaxPlayers:
                SetStateAndButtons(State.Locked, false, _localeSettings.LockedNotEnoughRoomContext);
                break;
            case WaveDefenseStatus.FormingParty:
                SetFormingPartyStateHasRoom(isFleetValid);
                break;
            case WaveDefenseStatus.OnGoing or WaveDefenseStatus.Ended when IsSelf:
                SetStateAndButtons(State.UnlockedSingleButton, true, _localeSettings.OngoingInfoContext, _localeSettings.ViewSystemButtonContext);
                break;
            case WaveDefenseStatus.OnGoing or WaveDefenseStatus.Ended:
                SetStateAndButtons(State.Locked, false, _localeSettings.LockedOngoingContext);
                break;
        }
    }

    protected virtual void OnPrimaryButtonClick()
    {
        if (!_displayingAttackInfoMessage && !IsSelf)
        {
            ShowAttackInfoMessage();
            _primaryButton.SemaphoreButtonListener.Button.ChangeMeaning();
            return;
        }

        if (IsSelf && Data?.Status == WaveDefenseStatus.OnGoing)
        {
            Waves.TryViewWaveDefenseSystem();
            return;
        }

        if (CanvasContext.Poi == null || LocalPlayer.SelectedFleet is not { } fleet)
            return;
        _creatingOrJoining = true;
        Waves.CreateOrJoinWaveDefense(CanvasContext.Poi.ID, fleet, new CallbackContainer<int>(OnCreateOrJoinedWaveDefenseSuccess, OnCreateOrJoinedWaveDefenseFailed));
    }

    protected virtual void OnSecondaryButtonClick()
    {
        if (_displayingAttackInfoMessage)
            HideAttackInfoMessage();
        else
            Waves.TryViewWaveDefenseSystem();
    }

    protected void SetPrimaryButton(GenericButtonContext genericButtonContext, bool isInteractable)
    {
        genericButtonContext.Interactable = isInteractable;
        _primaryButton.BindDataContext(null, genericButtonContext);
        _primaryButton.OverrideInteractable(isInteractable);
    }

    protected static void SetButtonTooltip(TooltipTrigger tooltipTrigger, bool activateTooltip, LocaleTextContext? header, LocaleTextContext? description)
    {
        tooltipTrigger.SceneObject.SetActive(activateTooltip);
        if (activateTooltip)
            (tooltipTrigger.Header, tooltipTrigger.Description) = (header, description);
    }

    bool EvaluateLockedStates()
    {
        var data = Data!;
        var reason = _localeSettings.LockedInvadingContext;
        if (Waves.GetCurrentWaveDefenseSystemId() is >= 0 and var current && current != data.Id)
            reason = _localeSettings.LockedAlreadyInWaveDefenseContext;
        else if (data.ChallengeSpec == null)
        {
            Debug.LogError("_galaxyNode.WaveDefenseData.ChallengeSpec == null");
            reason = new LocaleTextContext("Error", "Error");
        }
        else if (_playerProfile == null || _playerProfile.Level < data.ChallengeSpec.RequiredLevel)
            reason = new LocaleTextContext(_localeSettings.LockedLowLevelContext) { TextParameters = [data.ChallengeSpec.RequiredLevel] };
        else if (_playerProfile.GameworldId == GameWorldManager.Instance.GameWorldId)
            return false;

        SetStateAndButtons(State.Locked, false, reason);
        return true;
    }

    void SetIdleState(bool isFleetValid)
    {
        if (_displayingAttackInfoMessage)
            SetStateWithCost(_localeSettings.CreateWithCostButtonContext, isFleetValid);
        else
            SetStateAndButtons(State.UnlockedSingleButton, true, _localeSettings.CreateInfoContext, _localeSettings.CreateButtonContext);
    }

    void SetFormingPartyStateHasRoom(bool isFleetValid)
    {
        if (_displayingAttackInfoMessage)
            SetStateWithCost(_localeSettings.JoinWithCostButtonContext, isFleetValid);
        else
            SetStateAndButtons(State.UnlockedSingleButton, true, _localeSettings.JoinInfoContext, _localeSettings.JoinButtonContext);
    }

    void SetFormingPartyStateSelf(FleetPlayerData? selectedFleet, bool isFleetValid)
    {
        var hasFreeSlot = Data!.ChallengeSpec is { } spec && Waves.GetLocalPlayerFleetsCount() < spec.FleetsPerPlayer;
        var (header, description) = selectedFleet?.IsInWaveDefense == true ? (_localeSettings.TooltipShipPresentHeaderContext, _localeSettings.TooltipShipPresentDescriptionContext)
            : !hasFreeSlot ? (_localeSettings.TooltipShipLimitHeaderContext, _localeSettings.TooltipShipLimitDescriptionContext)
            : !isFleetValid ? (_localeSettings.TooltipInvalidShipHeaderContext, _localeSettings.TooltipInvalidShipDescriptionContext)
            : default;
        if (header == null)
            SetStateAndButtons(State.UnlockedTwoButtons, true, _localeSettings.ViewSystemButtonContext, _localeSettings.JoinButtonContext);
        else
            SetStateAndButtons(State.UnlockedTwoButtons, false, _localeSettings.ViewSystemButtonContext, _localeSettings.JoinButtonContext, header, description!);
    }

    void SetStateWithCost(GenericButtonContext order, bool isFleetValid)
    {
        if (isFleetValid)
            SetStateAndButtons(State.UnlockedTwoButtons, true, _localeSettings.CancelButtonContext, order);
        else
            SetStateAndButtons(State.UnlockedTwoButtons, false, _localeSettings.CancelButtonContext, order, _localeSettings.TooltipInvalidShipHeaderContext,
                _localeSettings.TooltipInvalidShipDescriptionContext);
        if (Data!.ResourceCostData?.Cost is { } cost)
            _primaryButton.OverrideResourceContext(cost);
    }

    /// <param name="contexts">Words, or the second button; then the first button; then why that is off.</param>
    void SetStateAndButtons(State state, bool isPrimaryInteractable, params object[] contexts)
    {
        _animator.SetParameter(_stateAnimatorParameter, (int)state);
        ClearButtons();
        if (state == State.UnlockedTwoButtons)
            _secondaryButton.BindDataContext(null, contexts[0]);
        else
            _infoLabelText.SetContext((LocaleTextContext)contexts[0]);
        if (state != State.Locked)
            SetPrimaryButton((GenericButtonContext)contexts[1], isPrimaryInteractable);
        SetPrimaryButtonTooltip(contexts);
    }

    protected void SetPrimaryButtonTooltip(object[] contexts)
    {
        var hasReason = contexts.Length == 4;
        SetButtonTooltip(_primaryButtonTooltipTrigger, hasReason, hasReason ? (LocaleTextContext)contexts[2] : null, hasReason ? (LocaleTextContext)contexts[3] : null);
    }

    void ClearButtons()
    {
        _primaryButton.ClearResourceData();
        _primaryButton.ReleaseDataContext();
        _secondaryButton.ReleaseDataContext();
    }

    /// <summary>Any other answer than 1 says that nothing came of it.</summary>
    void OnCreateOrJoinedWaveDefenseSuccess(int success)
    {
        _creatingOrJoining = false;
        if (success == 1)
            HideAllViewers();
        else
            ContextChanged();
    }

    void OnCreateOrJoinedWaveDefenseFailed(GSError? gsError) => _creatingOrJoining = false;
}
