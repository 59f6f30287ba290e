using System;
using System.Collections.Generic;
using System.Linq;
using WhyNot = Vantro.OrvexServer.Models.CanActivateTerritoryServiceResponse.Types.FailureReason;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>What a service of a territory does, what it costs the bank of the alliance, and why it can't be bought now.</summary>
public class ServiceActivationViewController : ViewController<ServicesContext>, IDataContextProvider
{
    // Besides the reasons of the server: parts of the names of texts.
    const int Works = 6;
    const int NobodyHasTheTerritory = 7;
    const int NoAlliance = 8;
    const int CanBeBought = 9;
    const int WorksFromElsewhere = 10;

    static readonly int StateHash = NameHash.Of("state");
    static readonly int RarityHash = NameHash.Of("rarity");
    static readonly int IsRefusedHash = NameHash.Of("IsRefused");
    static readonly int LoadingStateHash = NameHash.Of("LoadingState");
    static readonly int ActivateCategory = NameHash.Of("activate_territory_service");
    static readonly int RetryCategory = NameHash.Of("retry_request_can_activate_service");

    [Stored] ImageSelector _serviceIcon;
    [Stored] TextLocalizer _serviceStateTitleLabel;
    [Stored] TextLocalizer _serviceNameLabel;

    /// <summary>Gets how strong it is, as a share.</summary>
    [Stored] TextLocalizer _serviceInfoLabel;
    [Stored] TextLocalizer _serviceStateLabel;

    /// <summary>How long it works, or would.</summary>
    [Stored] SceneObject _clock;
    [Stored] TextLocalizer _timerLabel;
    [Stored] TimerWidget _timerWidget;
    [Stored] ResourceCostWidget[] _costWidgets = [];
    [Stored] GenericButtonWidget _activationButton;
    [Stored] OffReason _whyNot;
    [Stored] GenericButtonWidget _retryButton;
    [Stored] LocaleTextContext _activateTimerLabel = new("service_works_for", "territory_capture");
    [Stored] LocaleTextContext _activeTimerLabel = new("service_works_on", "territory_capture");
    [Stored] Animator _animator;

    /// <summary>Null before the server has answered, and where it needn't be asked.</summary>
    CanActivateTerritoryServiceResponse? _answer;

    TerritoryCaptureServiceData Service => CanvasContext.TerritoryCaptureServiceData;
    static TerritoryCaptureManager Territories => TerritoryCaptureManager.Instance;
    static AllianceManager Alliances => AllianceManager.Instance;

    protected override void OnDidBindCanvasContext()
    {
        _serviceIcon.SetIdentifierParams(Service.IdRefs?.ArtId ?? 0);
        _serviceStateTitleLabel.SetIdentifierParams((int)Service.TerritoryServiceStatus);
        _serviceNameLabel.SetIdentifierParams(Service.IdRefs?.LocaId ?? 0);
        _serviceInfoLabel.SetIdentifierParams(Service.IdRefs?.LocaId ?? 0);
        _serviceInfoLabel.SetTextParameters(Service.BuffData?.GetValueAtRank(1) ?? 0);
    }

    protected override void AboutToShow()
    {
        if (CanvasContext == null)
            return;

        _activationButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(ActivateCategory, Service.Id);
        _retryButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(RetryCategory, 0);
        OnClick(_activationButton, Activate);
        OnClick(_retryButton, Ask);
        Hear(ref TerritoryCaptureEvents.TerritoryOwnerUpdatedEvent, OnOwnerUpdated);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, Begin);
        Hear(ref AllianceEvents.AllianceMemberRankChangedEvent, OnRankChanged);
        Begin();
    }

    protected override void AboutToHide()
    {
        Array.ForEach(_costWidgets, static cost => cost.Drop());
        _timerWidget.Drop();
    }

    void OnOwnerUpdated(TerritoryOwner owner)
    {
        if (owner != null && owner.TerritoryId == CanvasContext?.TerritoryOwner?.TerritoryId)
            Begin();
    }

    void OnRankChanged(AllianceRank member)
    {
        if (member.UserId == LocalPlayer.Profile?.UserId)
            Begin();
    }

    void Begin()
    {
        _answer = null;
        if (CanvasContext.TerritoryOwner != null && LocalPlayer.Alliance != null)
            Ask();
        else
            Refresh();
    }

    void SetLoadingState(DataStatus state) => _animator.SetIntegerSafe(LoadingStateHash, (int)state);

    void Ask()
    {
        SetLoadingState(DataStatus.Loading);
        var asked = CanvasContext;
        Territories.RequestCanActivateTerritoryService(CanvasContext.TerritoryOwner!.TerritoryId, Service.Id, new CallbackContainer<CanActivateTerritoryServiceResponse>(answer =>
        {
            if (CanvasContext != asked)
                return;

            _answer = answer;
            // The price shows what the bank has.
            Alliances.RequestAllianceInventory(new CallbackContainer<List<InventoryItem>>(_ => Refresh(), OnFailed));
        }, OnFailed));
    }

    void OnFailed(GSError? error) => SetLoadingState(DataStatus.Error);

    void Refresh()
    {
        if (CanvasContext == null)
            return;

        SetLoadingState(DataStatus.Done);
        var (status, costs) = (Service.TerritoryServiceStatus, Service.Costs.Values.ToList());
        for (var i = 0; i < _costWidgets.Length; i++)
        {
            _costWidgets[i].SceneObject.SetActive(i < costs.Count && status != TerritoryServiceStatus.Active);
            _costWidgets[i].Present(this, costs.ElementAtOrDefault(i));
        }

        _animator.SetIntegerSafe(StateHash, (int)status);
        _animator.SetIntegerSafe(RarityHash, (int)Service.Rarity);
        _animator.SetBoolSafe(IsRefusedHash, status == TerritoryServiceStatus.Available && _answer is { CanActivateService: false });
        _serviceStateTitleLabel.SetIdentifierParams((int)status);
        _serviceStateLabel.SetIdentifierParams(StateText(status));
        _whyNot.Description = new LocaleTextContext("service_state_{0}", "territory_capture") { OverrideBaseIdentifier = true, IdentifierParameters = [StateText(status)] };
        _activationButton.OverrideInteractable(status == TerritoryServiceStatus.Available && _answer is { CanActivateService: true });
        ShowTime(status);
    }

    int StateText(TerritoryServiceStatus status) => status switch
    {
        TerritoryServiceStatus.Active => Works,
        TerritoryServiceStatus.Upcoming => (int)WhyNot.ServiceNotAvailable,
        _ when IsNobodysTerritory => NobodyHasTheTerritory,
        _ when LocalPlayer.Alliance == null => NoAlliance,
        _ => _answer switch
        {
            { CanActivateService: false, Reason: WhyNot.ServiceNotAvailable } => WorksFromElsewhere,
            { CanActivateService: false } => (int)_answer.Reason,
            _ => CanBeBought
        }
    };

    /// <summary>The alliance may have given it up since the list was made.</summary>
    bool IsNobodysTerritory => CanvasContext.TerritoryOwner is not { } owner || Territories.TryGetTerritoryOwnerData(owner.TerritoryId, out var now) && !now.TerritoryHasOwner;

    /// <summary>A service lasts until the next fight for the territory is over.</summary>
    void ShowTime(TerritoryServiceStatus status)
    {
        _timerLabel.SetContext(status == TerritoryServiceStatus.Active ? _activeTimerLabel : _activateTimerLabel);
        var end = CanvasContext.TerritoryOwner is { } owner && Territories.TryGetTerritoryTime(owner.TerritoryId, out var time) ? time.TakeoverEndTime : null;
        _clock.SetActive(end != null && status != TerritoryServiceStatus.Upcoming);
        _timerWidget.Present(this, end);
    }

    void Activate()
    {
        if (CanvasContext.TerritoryOwner is not { } owner || _answer is { CanActivateService: false })
            return;

        var service = Service;
        service.SetActivationTrigger = true;
        Territories.RequestActivateTerritoryService(owner.TerritoryId, service.Id, new SemaphoreCallbackContainer<int>(_ => canvasController.Hide(), error =>
        {
            service.SetActivationTrigger = false;
            canvasController.Hide();
            error.Show();
        }, ActivateCategory, service.Id));
    }
}
