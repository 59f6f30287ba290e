namespace Vantro.Orvex.TerritoryCapture;

/// <summary>What happens to the territory meanwhile, and what the player does there.</summary>
public partial class TerritoryCaptureEmbassyViewController
{
    bool IsOwned => LocalPlayer.AllianceId != 0 && CanvasContext?.TerritoryOwner?.OwnerId == LocalPlayer.AllianceId;
    bool HasJoined => LocalPlayer.AllianceId != 0 && _cachedAllianceTerritorySlots?.IsAssignedToTerritory(TerritoryId) == true;
    bool MayAbandon => IsOwned && Alliances.IsLocalPlayerPartOfAlliance() && Alliances.HasPermissionToPerformAction(AlliancePermission.AbandonZones);

    void Listen()
    {
        Hear(ref TerritoryCaptureEvents.TerritoryTakeoverUpdatedEvent, OnTakeoverUpdated);
        Hear(ref TerritoryCaptureEvents.TerritoryOwnerUpdatedEvent, OnOwnerUpdated);
        Hear(ref TerritoryCaptureEvents.AllianceTerritorySlotsUpdatedEvent, OnSlotsUpdated);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, OnAllianceChanged);
        Hear(ref AllianceEvents.AllianceMemberRankChangedEvent, OnRankChanged);
        Hear(CanvasContext.TerritoryCaptureServiceListData?.DirtyFlagsObservable, OnServicesChanged);
        Hear(ref _backgroundDisplayer.LoadingStatusUpdatedEvent, OnBackground);
        foreach (var button in new[] { _viewSystemsButton, _abandonButton })
            button.SemaphoreButtonListener.SetSemaphoreIdentifiers(Lock, TerritoryId);
        OnClick(_embassyInfoButton, ShowInfo);
        OnClick(_takeoverRulesButton, ShowRules);
        OnClick(_viewSystemsButton, OpenSystems);
        OnClick(_systemsPopupCloseButton, CloseSystems);
        OnClick(_joinTakeoverButton, GoToJoining);
        OnClick(_abandonButton, AskToAbandon);
    }

    void RequestTakeover() => Territories.RequestTerritoryTakeoverData(TerritoryId, true, new CallbackContainer<TerritoryTakeover>(takeover =>
    {
        if (CanvasContext == null)
            return;

        CanvasContext.TerritoryTakeover = takeover ?? CanvasContext.TerritoryTakeover;
        SetTakeoverState();
    }, _ => SetStatus(LeaderboardsStatusHash, DataStatus.Error)));

    void OnTakeoverUpdated(TerritoryTakeover takeover)
    {
        if (takeover == null || takeover.TerritoryId != TerritoryId)
            return;

        CanvasContext.TerritoryTakeover = takeover;
        if (!_takeoverWasActivePreviously && Territories.IsTerritoryTakeoverActive(TerritoryId) && DateTimeUtils.UtcNow >= takeover.EndDateTime)
        {
            // A fight has begun, and the record is still that of the last one.
            _takeoverWasActivePreviously = true;
            SetStatus(LeaderboardsStatusHash, DataStatus.Loading);
            RequestTakeover();
        }
        else
            SetTakeoverState();
    }

    void OnOwnerUpdated(TerritoryOwner owner)
    {
        if (owner == null || owner.TerritoryId != TerritoryId)
            return;

        CanvasContext.TerritoryOwner = owner;
        SetOwnerState();
        RefreshServices();
    }

    void OnSlotsUpdated(AllianceTerritorySlots slots)
    {
        _cachedAllianceTerritorySlots = slots;
        SetOwnerState();
    }

    void OnAllianceChanged()
    {
        _cachedAllianceTerritorySlots = null;
        SetOwnerState();
    }

    void OnRankChanged(AllianceRank member) => SetOwnerState();

    void OnBackground(SpriteResourceLoadingStatus status) => SetStatus(BackgroundStatusHash,
        status switch { SpriteResourceLoadingStatus.Failed => DataStatus.Error, SpriteResourceLoadingStatus.Loaded => DataStatus.Done, _ => DataStatus.Loading });

    void ShowInfo() => Popups.ShowInfoBoxWithHyperlinks(_infoPopupContext);

    void ShowRules() => Popups.ShowInfoBoxWithHyperlinks(_rulesPopupContext);

    void OpenSystems() => ShowSystems(true);

    void CloseSystems() => ShowSystems(false);

    bool CloseOnBack()
    {
        var wasOpen = _showsSystems;
        CloseSystems();
        return wasOpen;
    }

    void ShowSystems(bool show)
    {
        if (_showsSystems != show)
            _animator.SetTriggerSafe(show ? PopupShowHash : PopupHideHash);
        _animator.SetBoolSafe(ShowsStarsHash, show);
        _showsSystems = show;
    }

    void GoToJoining() => SectionID.TerritoryCapture_JoinTakeover.Enter(CanvasContext);

    void AskToAbandon()
    {
        if (!MayAbandon)
        {
            SetOwnerState();
            return;
        }

        var texts = Territories.Texts;
        var question = MessageBoxContext.Message(texts.AbandonTerritoryPopupTitleContext, texts.AbandonTerritoryPopupBodyContext);
        (question.ButtonMode, question.IsStillTrue) = (MessageBox.ButtonLayoutMode.Custom, () => MayAbandon);
        question.CustomButtonLeftKey = Answer(texts.CancelButtonCapsContext, ButtonAppearanceType.Secondary);
        question.CustomButtonRightKey = Answer(texts.AbandonButtonCapsContext, ButtonAppearanceType.Red);
        question.Ask(() =>
        {
            if (CanvasContext != null)
                Abandon();
        });
    }

    static GenericButtonContext Answer(LocaleTextContext words, ButtonAppearanceType appearance) =>
        new() { OverrideLabelConfiguration = true, LayoutType = ButtonLayoutType.LabelOnly, MainTextContext = words, AppearanceType = appearance };

    void Abandon()
    {
        if (!MayAbandon)
        {
            SetOwnerState();
            return;
        }

        var territory = TerritoryId;
        Territories.RequestAbandonTerritory(territory, new SemaphoreCallbackContainer<bool>(_ =>
        {
            Territories.RequestTerritoryOwnerData(territory, null);
            Territories.RequestTerritoryTakeoverData(territory, true, null);
        }, static error => Debug.LogErrorFormat("{0}::AbandonTerritory - Failed to abandon Territory with error {1}", nameof(TerritoryCaptureEmbassyViewController), error), Lock, territory));
    }
}
