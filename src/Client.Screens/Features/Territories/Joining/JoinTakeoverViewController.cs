using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>What it takes for an alliance to fight for a territory, and the button by which one member joins for all.</summary>
public class JoinTakeoverViewController : ViewController<TerritoryContext>, IDataContextProvider
{
    const int Lock = (int)SectionID.TerritoryCapture_JoinTakeover;

    static readonly int BackgroundStatusHash = NameHash.Of("Background.LoadingStatus");
    static readonly int RequirementsStatusHash = NameHash.Of("Requirements.LoadingStatus");
    static readonly int ScheduleStatusHash = NameHash.Of("Schedule.LoadingStatus");
    static readonly int TakeoverIsActiveHash = NameHash.Of("TakeoverIsActive");

    [Stored] Animator _animator;
    [Stored] TerritorySpriteDisplayer _backgroundDisplayer;
    [Stored] GenericButtonWidget _infoButton;
    [Stored] GenericButtonWidget _assignEmissaryButton;
    [Stored] TerritoryInfoWidget _territoryInfoWidget;
    [Stored] TerritoryOwnerStatusWidget _territoryOwnerStatusWidget;
    [Stored] TimerWidget _scheduleTimer;
    [Stored] TooltipTrigger _scheduleInfoTooltipTrigger;
    [Stored] TextLocalizer _durationLabelLocalizer;
    [Stored] TimerWidget _durationTimer;
    [Stored] TooltipTrigger _durationInfoTooltipTrigger;
    [Stored] BaseListContainer _requirementsContainer;

    /// <summary>The types stand in the order of the rows.</summary>
    [Stored] TakeoverRequirementType[] _requirementTypes = [];
    [Stored] ResourceCostWidget[] _resourceCostWidgets = [];

    readonly List<ResourceCostData> _joinResourceCosts = [];
    readonly HyperlinkedInfoPopupContext _infoPopupContext = new();
    CachedService<SpecService> _specs;
    CanJoinTakeoverData? _canJoinTakeoverData;
    TerritoryTakeoverPeriod? _takeoverPeriod;
    AllianceTerritorySlots? _allianceTerritorySlots;

    static TerritoryCaptureManager Territories => TerritoryCaptureManager.Instance;

    long TerritoryId => CanvasContext?.TerritoryId ?? 0;
    static AllianceManager Alliances => AllianceManager.Instance;

    protected override void OnDidBindCanvasContext()
    {
        if (CanvasContext.Territory is not { } territory)
        {
            Debug.LogErrorFormat("{0}:: Context has not territory specified.", nameof(JoinTakeoverViewController));
            SetStatus(BackgroundStatusHash, DataStatus.Error);
            return;
        }

        SetStatus(RequirementsStatusHash, DataStatus.Loading);
        _assignEmissaryButton.OverrideInteractable(false);
        _backgroundDisplayer.SetSpriteResourceId(territory.ArtId, TerritorySpriteType.Fullscreen);
        _territoryInfoWidget.Present(this, CanvasContext);
        _territoryOwnerStatusWidget.Present(this, CanvasContext);
        Territories.TryGetNextTerritoryTakeoverPeriod(territory, out _takeoverPeriod, out _);
        Listen();
        if (LocalPlayer.HasAlliance)
        {
            Territories.TryGetAllianceTerritorySlots(out _allianceTerritorySlots);
            Territories.RequestAllianceTerritorySlots();
            Alliances.RequestAllianceInventory(new CallbackContainer<List<InventoryItem>>(null, _ => SetStatus(RequirementsStatusHash, DataStatus.Error)));
        }

        // A link leads here past the embassy, which would have asked.
        if (!Territories.HaveTerritoryTakeoverData(TerritoryId))
            Territories.RequestTerritoryTakeoverData(TerritoryId, requiresTakeoverScores: false, null);
        _scheduleInfoTooltipTrigger.Description = Territories.GetTerritoryScheduleDescription(territory);
        SetTakeoverState();
        ShowPrice();
        RequestCanJoinTakeover();
        SetStatus(BackgroundStatusHash, DataStatus.Done);
    }

    protected override void AboutToHide()
    {
        _backgroundDisplayer.ResetLoading();
        _backgroundDisplayer.ClearSprite(release: true);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        (_canJoinTakeoverData, _takeoverPeriod, _allianceTerritorySlots) = (null, null, null);
        _joinResourceCosts.Clear();
        _territoryInfoWidget.Drop();
        _territoryOwnerStatusWidget.Drop();
        _scheduleTimer.Drop();
        _durationTimer.Drop();
        Array.ForEach(_resourceCostWidgets, static price => price.Drop());
    }

    static LocaleTextContext Filled(LocaleTextContext text, object value) => new(text) { TextParameters = [value] };

    void Listen()
    {
        var texts = Territories.Texts;
        _infoPopupContext.SetupTitle(texts.JoinTakeoverInfoTitleContext, texts.JoinTakeoverInfoBodyContext);
        Hear(ref TerritoryCaptureEvents.TerritoryTakeoverUpdatedEvent, OnTakeoverUpdated);
        Hear(ref TerritoryCaptureEvents.TerritoryOwnerUpdatedEvent, OnOwnerUpdated);
        Hear(ref TerritoryCaptureEvents.CanJoinTakeoverEvent, OnCanJoin);
        Hear(ref TerritoryCaptureEvents.AllianceTerritorySlotsUpdatedEvent, OnSlotsUpdated);
        Hear(ref InventoryEvents.AllianceInventoryUpdatedEvent, OnAllianceInventoryUpdated);
        Hear(ref AllianceEvents.AllianceMemberRankChangedEvent, OnRankChanged);
        _assignEmissaryButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(Lock, TerritoryId);
        OnClick(_assignEmissaryButton, Join);
        OnClick(_infoButton, ShowInfo);
        Hear(ref _infoPopupContext.LinkClickedEvent, OrvexApp.Follow);
    }

    void SetStatus(int area, DataStatus status) => _animator.SetIntegerSafe(area, (int)status);

    /// <summary>While a fight is on, how long it still lasts; before, when it begins and how long it will last.</summary>
    void SetTakeoverState()
    {
        var texts = Territories.Texts;
        var isActive = Territories.IsTerritoryTakeoverActive(TerritoryId);
        Territories.TryGetTerritoryTime(TerritoryId, out var time);
        _animator.SetBoolSafe(TakeoverIsActiveHash, isActive);
        SetStatus(ScheduleStatusHash, time.TakeoverEndTime == null ? DataStatus.Error : DataStatus.Done);
        if (time is not { TakeoverStartTime: { } start, TakeoverEndTime: { } end })
            return;

        var length = end.DueTime - start.DueTime;
        _durationInfoTooltipTrigger.Description = Filled(texts.TakeoverScheduleDurationContext, LocaleUtilities.LocalizeTimeToDynamicDegrees(length.TotalMilliseconds));
        _durationLabelLocalizer.SetContext(isActive ? texts.TakeoverTimeLeftColonContext : texts.TakeoverDurationColonContext);
        _durationTimer.Present(this, isActive ? end : new TimerDataContext((int)length.TotalSeconds));
        _scheduleTimer.Present(this, isActive ? null : start);
    }

    void CreateJoinResourceCosts()
    {
        _joinResourceCosts.Clear();
        foreach (var (resource, amount) in _takeoverPeriod?.JoinCosts ?? [])
        {
            if (_specs.Service?.GetResourceSpec(resource) is { } spec)
                _joinResourceCosts.Add(new ResourceCostData(new MutableResourceData(spec, amount), new MutableResourceData(spec, InBank(resource))));
            else
                Debug.LogErrorFormat("{0}::CreateJoinResourceCosts - Failed to get ResourceCostData for {1}", nameof(JoinTakeoverViewController), resource);
        }
    }

    static long InBank(long resource) => LocalPlayer.HasAlliance
        ? Alliances.AllianceInventory?.FirstOrDefault(item => item.ResourceSpec?.Id == resource)?.Count ?? 0 : 0;

    void RequestCanJoinTakeover()
    {
        if (LocalPlayer.HasAlliance)
            Territories.RequestCanJoinTakeover(TerritoryId, new CallbackContainer<CanJoinTakeoverData>(Take, _ => SetStatus(RequirementsStatusHash, DataStatus.Error)));
        else
            Take(null);

        void Take(CanJoinTakeoverData? answer)
        {
            if (CanvasContext == null)
                return;

            _canJoinTakeoverData = answer ?? CreateSyntheticCanJoinTakeoverData();
            SetupRequirements();
        }
    }

    /// <summary>What the client knows itself. It never lets anybody join.</summary>
    CanJoinTakeoverData CreateSyntheticCanJoinTakeoverData()
    {
        var alliance = LocalPlayer.Alliance;
        var hasEmissary = _allianceTerritorySlots is { } slots && (slots.IsAssignedToTerritory(TerritoryId) || slots.AssignedSlots.Count < slots.SlotSize);
        var answer = CanJoinTakeoverData.CreateSyntheticCanJoinTakeoverData(TerritoryId, alliance != null && LocalPlayer.May(AlliancePermission.JoinTakeover),
            false, alliance != null && hasEmissary, Territories.IsTerritoryTakeoverActive(TerritoryId), LocalPlayer.IsAtHome);
        answer.AllianceId = alliance?.Id ?? 0;
        foreach (var resource in _takeoverPeriod?.JoinCosts.Keys ?? Enumerable.Empty<long>())
            answer.Resources![resource] = false;
        return answer;
    }

    void SetupRequirements()
    {
        if (_canJoinTakeoverData is not { } answer)
            return;

        var rows = new List<TakeoverRequirementContext>();
        foreach (var type in _requirementTypes)
        {
            switch (type)
            {
                case TakeoverRequirementType.Alliance:
                    if (answer.AllianceId == 0)
                        rows.Add(new(type, false));
                    break;
                case TakeoverRequirementType.Rank:
                    rows.Add(new(type, answer.Rank));
                    break;
                case TakeoverRequirementType.Adjacent:
                    rows.Add(new(type, answer.Adjacent));
                    break;
                case TakeoverRequirementType.ActiveTakeover:
                    rows.Add(new(type, answer.ActiveTakeover));
                    break;
                case TakeoverRequirementType.InHomeServer:
                    rows.Add(new(type, answer.InHomeServer));
                    break;
                case TakeoverRequirementType.Emissary:
                    rows.Add(new(type, answer.Emissary, _allianceTerritorySlots?.AssignedSlots.Count ?? 0, _allianceTerritorySlots?.SlotSize ?? 0));
                    break;
                case TakeoverRequirementType.Resource:
                    ShowPrice();
                    break;
                default:
                    Debug.LogErrorFormat("{0}:: Unexpected TakeoverRequirementType {1}", nameof(JoinTakeoverViewController), type);
                    break;
            }
        }

        _requirementsContainer.ClearAndGenerateContents(this, rows);
        _assignEmissaryButton.OverrideInteractable(answer.CanJoin());
        TakeoverRequirementContext[] needs = [.. rows, new(TakeoverRequirementType.Resource, answer.Resources?.Values.All(static canPay => canPay) != false)];
        _assignEmissaryButton.SetOffReason(TakeoverRequirementContext.WayOut(needs), wayOut: TakeoverRequirementContext.WayToBank(needs));
        SetStatus(RequirementsStatusHash, DataStatus.Done);
    }

    void ShowPrice()
    {
        CreateJoinResourceCosts();
        for (var i = 0; i < _resourceCostWidgets.Length; i++)
        {
            _resourceCostWidgets[i].SceneObject.SetActive(i < _joinResourceCosts.Count);
            if (i < _joinResourceCosts.Count)
                _resourceCostWidgets[i].Present(this, _joinResourceCosts[i]);
        }
    }

    void Join()
    {
        var territory = CanvasContext.Territory;
        Territories.RequestJoinTakeover(TerritoryId, new SemaphoreCallbackContainer<bool>(_ =>
        {
            Territories.SendJoinedTakeoverMessageToAllianceChat(territory);
            // The player may have gone elsewhere before the answer came.
            if (SectionID.TerritoryCapture_JoinTakeover.IsCurrent)
                SectionID.TerritoryCapture_Embassy.Enter(new TerritoryContext(territory));
        }, _ =>
        {
            if (CanvasContext != null)
                RequestCanJoinTakeover();
        }, Lock, TerritoryId));
    }

    void ShowInfo() => Popups.ShowInfoBoxWithHyperlinks(_infoPopupContext);

    void OnTakeoverUpdated(TerritoryTakeover takeover)
    {
        if (takeover.TerritoryId != TerritoryId)
            return;

        CanvasContext.TerritoryTakeover = takeover;
        SetTakeoverState();
        RequestCanJoinTakeover();
    }

    void OnOwnerUpdated(TerritoryOwner owner) => RequestCanJoinTakeover();

    void OnRankChanged(AllianceRank member)
    {
        if (member.UserId == LocalPlayer.Profile?.UserId)
            RequestCanJoinTakeover();
    }

    void OnCanJoin(CanJoinTakeoverData answer)
    {
        if (answer.TerritoryId != TerritoryId)
            return;

        _canJoinTakeoverData = answer;
        SetupRequirements();
    }

    void OnSlotsUpdated(AllianceTerritorySlots slots)
    {
        _allianceTerritorySlots = slots;
        if (slots.IsAssignedToTerritory(TerritoryId) && !SemaphoreManager.IsActive(Lock, TerritoryId))
            Hub.SectionManager.WhenThere(FollowTheQuicker);
        else
            RequestCanJoinTakeover();
    }

    /// <summary>Another member has joined for all.</summary>
    void FollowTheQuicker()
    {
        if (CanvasContext is { Territory: { } territory } && SectionID.TerritoryCapture_JoinTakeover.IsCurrent)
            SectionID.TerritoryCapture_Embassy.Enter(new TerritoryContext(territory));
    }

    /// <summary>Another member has given something, or spent it.</summary>
    void OnAllianceInventoryUpdated()
    {
        ShowPrice();
        RequestCanJoinTakeover();
    }
}
