using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Orvex.SharedFeatures.UI;

/// <summary>Asks whether a station shall move: what that needs, and whether it is so. The button waits until all of it is.</summary>
public partial class RelocationPopUpViewController : ViewController<RelocationContext>, IDataContextProvider
{
    const int RelocateCategory = 0x52454C4F;
    static readonly int RetryRequestHashCode = NameHash.Of("retry_request_can_relocate");
    static readonly int IsTerritorySystemHash = NameHash.Of("IsTCSystem");
    static readonly int LoadingStateHash = NameHash.Of("loadingState");
    const float Breath = 0.25f;

    static readonly LocaleTextContext WithOwnStation = new("relocate_missing_{0}", "navigation");

    [Stored] GenericButtonWidget _cancelButton;
    [Stored] GenericButtonWidget _relocateButton;
    [Stored] GenericButtonWidget _retryButton;
    [Stored] TextLocalizer _zoneName;
    [Stored] TextLocalizer _systemName;
    [Stored] Animator _animator;
    [Stored] ImageResourceLoader _artwork;
    [Stored] AssetBundleResource _allianceStarbaseArtwork = new();
    [Stored] TakeoverRequirementWidget[] _requirementWidgets = [];
    [Stored] TakeoverRequirementType[] _requirementTypesTerritoryCapture = [];
    [Stored] TakeoverRequirementType[] _requirementTypes = [];
    [Stored] TakeoverRequirementType[] _requirementTypesAllianceStarbase = [];

    /// <summary>Null outside of territories.</summary>
    Territory? _territory;
    TerritoryOwner? _territoryOwner;

    bool IsOfOwnAlliance => _territoryOwner != null && LocalPlayer.Alliance is { } alliance && alliance.Id == _territoryOwner.OwnerId;
    static TerritoryCaptureManager Territories => TerritoryCaptureManager.Instance;

    protected override void AboutToShow()
    {
        if (CanvasContext is not { } move)
            return;

        var destination = move.IsRelocatingAllianceStarbase ? new LocaleTextContext("station_tow_to", "alliance_starbase") : new LocaleTextContext("relocate_to", "navigation");
        (destination.TextParameters, destination.ForceLocalizeParams) = ([move.SystemNameContext!], true);
        _systemName.SetContext(destination);
        _territory = Territories.TryGetTerritoryForSystem(move.SelectedSystemId, out var territory) ? territory : null;
        if (_territory != null)
            _zoneName.SetContext(Territories.Texts.GetTerritoryNameAndTierContext(_territory));
        var picture = move.IsRelocatingAllianceStarbase ? _allianceStarbaseArtwork : AssetDefinition.Find<StarbaseDefinition>(0)?.GetResourceForDrydockCount(LocalPlayer.Fleets?.Count ?? 0);
        if (picture != null)
            _artwork.Set(picture, false);
        _relocateButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(RelocateCategory, 0);
        _retryButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(RetryRequestHashCode, 0);
        OnClick(_relocateButton, RelocateButtonPressed);
        OnClick(_cancelButton, Close);
        OnClick(_retryButton, RequestWhatIsMissing);
        if (move.IsRelocatingAllianceStarbase)
            Hear(ref AllianceEvents.OwnAllianceChangedEvent, Close);
        SetLoadingState(DataStatus.Loading);
        // What needn't be asked for can be read from the first picture on.
        if (IsAllKnown())
            ShowNeeds();
        else
            Array.ForEach(_requirementWidgets, static row => row.SceneObject.SetActive(false));
        StartRoutine(FindOut());
    }

    protected override void AboutToHide()
    {
        StopAllRoutines();
        Array.ForEach(_requirementWidgets, static row => row.Drop());
        _territoryOwner = null;
    }

    IEnumerator FindOut()
    {
        yield return Breath;
        if (_territory != null)
            Hear(ref TerritoryCaptureEvents.TerritoryOwnerUpdatedEvent, OnTerritoryOwner);
        RequestWhatIsMissing();
    }

    /// <summary>Nobody moves a station before it is known what that needs.</summary>
    void SetLoadingState(DataStatus state)
    {
        _animator.SetIntegerSafe(LoadingStateHash, (int)state);
        if (state != DataStatus.Done)
            _relocateButton.OverrideInteractable(false);
    }

    bool IsAllKnown() => (_territory == null || Territories.TryGetTerritoryOwnerData(_territory.TerritoryId, out _territoryOwner))
        && (!CanvasContext.IsRelocatingAllianceStarbase || AllianceManager.Instance.AllianceInventory != null);

    /// <summary>Asks for whose the territory is, then for what the alliance can pay with.</summary>
    void RequestWhatIsMissing()
    {
        if (_territory != null && _territoryOwner == null && !Territories.TryGetTerritoryOwnerData(_territory.TerritoryId, out _territoryOwner))
        {
            SetLoadingState(DataStatus.Loading);
            Territories.RequestTerritoryOwnerData(_territory.TerritoryId, new CallbackContainer<TerritoryOwner>(OnTerritoryOwner, _ => SetLoadingState(DataStatus.Error)));
        }
        else if (CanvasContext.IsRelocatingAllianceStarbase && AllianceManager.Instance.AllianceInventory == null)
        {
            SetLoadingState(DataStatus.Loading);
            AllianceManager.Instance.RequestAllianceInventory(new CallbackContainer<List<InventoryItem>>(OnAllianceInventory, _ => SetLoadingState(DataStatus.Error)));
        }
        else
        {
            UpdateRelocateRequirement();
        }
    }

    void OnAllianceInventory(List<InventoryItem>? inventory)
    {
        if (CanvasContext is not { IsRelocatingAllianceStarbase: true } move)
            return;

        if (AllianceStarbaseManager.Instance.GetAllianceStarbaseRelocationCost() is { } cost)
            move.UpdateResourceCostData(false, cost);
        UpdateRelocateRequirement();
    }

    void OnTerritoryOwner(TerritoryOwner? owner)
    {
        if (owner == null || CanvasContext == null)
            return;

        _territoryOwner = owner;
        RequestWhatIsMissing();
    }

    void UpdateRelocateRequirement()
    {
        SetLoadingState(DataStatus.Done);
        var needs = ShowNeeds();
        _relocateButton.OverrideInteractable(CanvasContext.CanRelocate);
        if (CanvasContext.IsRelocatingAllianceStarbase)
            _relocateButton.SetOffReason(TakeoverRequirementContext.WayOut(needs), wayOut: TakeoverRequirementContext.WayToBank(needs));
        else
            _relocateButton.SetOffReason(TakeoverRequirementContext.WayOut(needs, WithOwnStation), wayOut: TakeoverRequirementContext.WayToPay(needs));
    }

    TakeoverRequirementContext[] ShowNeeds()
    {
        _animator.SetBoolSafe(IsTerritorySystemHash, _territory != null);
        var types = CanvasContext.IsRelocatingAllianceStarbase ? _requirementTypesAllianceStarbase : _territory != null ? _requirementTypesTerritoryCapture : _requirementTypes;
        var needs = Array.ConvertAll(types, GetRequirementForRelocation);
        CanvasContext.CanRelocate = (CanvasContext.IsRelocatingAllianceStarbase || CanvasContext.CanPerformRelocate) && Array.TrueForAll(needs, static need => need.RequirementMet);
        for (var i = 0; i < _requirementWidgets.Length; i++)
        {
            _requirementWidgets[i].SceneObject.SetActive(i < needs.Length);
            if (i < needs.Length)
                _requirementWidgets[i].Present(this, needs[i]);
        }

        return needs;
    }

    TakeoverRequirementContext GetRequirementForRelocation(TakeoverRequirementType type)
    {
        var isOfAlliance = CanvasContext.IsRelocatingAllianceStarbase;
        return new TakeoverRequirementContext(type, type switch
        {
            TakeoverRequirementType.Rank => CanvasContext.HasAllianceRank,
            TakeoverRequirementType.Resource => isOfAlliance ? CanvasContext.AllianceHasEnoughResources : CanvasContext.HasEnoughResources,
            TakeoverRequirementType.Alliance => IsOfOwnAlliance,
            TakeoverRequirementType.InSystem => CanvasContext.InSystemRequirementMet,
            TakeoverRequirementType.HasAllianceStarbase => CanvasContext.HasAllianceStarbase,
            _ => false
        }, type == TakeoverRequirementType.Resource ? CanvasContext.ResourceCostData : null);
    }

    void RelocateButtonPressed()
    {
        var answer = new CallbackContainer<bool>(OnStationMoveSuccess, OnStationMoveFailure);
        if (CanvasContext.IsRelocatingAllianceStarbase)
        {
            RelocateAllianceStarbase(answer);
            return;
        }

        SemaphoreManager.RaiseSemaphore(RelocateCategory);
        OrvexApp.Service<StarbaseService>().RelocateStarbase(CanvasContext.POI!.ID, answer);
    }

    void OnStationMoveSuccess(bool moved)
    {
        SemaphoreManager.ClearSemaphore(RelocateCategory, SemaphoreManager.Reason.Success);
        (CanvasContext.IsRelocatingAllianceStarbase ? GameEvents.UI_NAVIGATION_MOVE_ALLIANCE_STARBASE_HERE : GameEvents.UI_NAVIGATION_MOVE_STARBASE_HERE).Post();
        NavigationManager.Current.HideInteraction();
        canvasController.Hide();
    }

    void OnStationMoveFailure(GSError? error)
    {
        SemaphoreManager.ClearSemaphore(RelocateCategory, SemaphoreManager.Reason.Error);
        error.Show();
        canvasController.Hide();
    }

    void Close() => canvasController.Hide();
}
