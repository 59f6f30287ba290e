using System;
using System.Collections.Generic;
using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.HUD;

/// <summary>
/// What the player has, along the upper edge. A tap tells more about a resource and leads to where there is more. However many amounts change in
/// a frame, the bar is drawn once.
/// </summary>
public partial class HUDResourcesViewController : Behaviour, IDataContextProvider, IActionHandler
{
    /// <summary>The page of the inventory with what unpacks into resources.</summary>
    const string ResourceBatchesPage = "resource_batches";

    static readonly int ShowSwapHash = NameHash.Of("ShowSwapRss");
    static readonly int SwapHash = NameHash.Of("SwapResources");

    [Stored] Animator _animator;
    [Stored] BaseListContainer _softResources;
    [Stored] BaseListContainer _hardResource;

    /// <summary>Leads to the shelf with more of the hard resource.</summary>
    [Stored] ShopSectionChange _moreHard;

    /// <summary>Turns the bar to its second page.</summary>
    [Stored] Button _swapButton;
    [Stored] Animator _pages;

    /// <summary>What stands on that page, and where.</summary>
    [Stored] List<long> _secondPage = [];
    [Stored] BaseListContainer _secondResources;

    /// <summary>The level of the station from which there is a second page.</summary>
    [Stored] int _levelToShowSwapRss = 1;

    CachedService<StarbaseService> _starbaseServiceCache;
    CachedService<ResourcesService> _resourcesServiceCache;
    CanvasController? _canvasController;
    ModuleData? _operationsModule;
    bool _needsRefresh;
    bool _needsRebuild = true;
    bool _isSwapped;

    static SectionManager Sections => Hub.SectionManager;

    protected override void OnCreated() => _canvasController = GetComponentInParent<CanvasController>(true);

    protected override void OnEnabled()
    {
        Hear(ref ResourcesEvents.ResourcesChangedEvent, OnResourcesChanged);
        Hear(ref Sections.OnEnterSection, OnEnterSection);
        FollowTerritories();
        Hear(_swapButton.Clicked, Swap);
        _operationsModule = _starbaseServiceCache.Service?.AllModules?.GetValueOrDefault(ModuleIDConsts.OperationsModuleId);
        if (_operationsModule == null)
            return;
        ShowSwapButton();
        Hear(ref _operationsModule.OnModuleUpgraded, OnStationUpgraded);
    }

    protected override void OnDisabled()
    {
        ForgetTerritories();
        _operationsModule = null;
    }

    protected override void OnLateUpdate()
    {
        if (_needsRebuild)
            Rebuild();
        if (!_needsRefresh || _canvasController == null)
            return;

        _needsRefresh = false;
        _canvasController.RefreshAppearance(_softResources.SceneObject);
        _canvasController.RefreshAppearance(_secondResources.SceneObject);
        _canvasController.RefreshAppearance(_hardResource.SceneObject);
    }

    /// <summary>More of a resource can be had while there is a place for it.</summary>
    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask)
    {
        if (type != ActionType.Purchase || target is not HudResourceData resource)
            return ActionStatus.Unsupported;
        return (IsHard(resource) ? _moreHard.CanExecute(resource) : SectionSceneChangeController.IsOpen(SectionID.InventoryList)) ? ActionStatus.Ready : ActionStatus.Disabled_Locked;
    }

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, index, null, behaviourMask, null);

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (type != ActionType.Purchase || target is not HudResourceData resource)
            return false;

        if (IsHard(resource))
            _moreHard.Execute(resource);
        else
            GetMore(resource.Resource);
        return true;
    }

    /// <summary>Leads to the packages that hold it. Without any of them the player sees what others there are.</summary>
    public static void GetMore(ResourceData resource) => SectionID.InventoryList.Enter((object?)Hub.InventoryManager.FindOwnedBatches(resource) ?? ResourceBatchesPage);

    static bool IsHard(HudResourceData resource) => resource.Resource.ResourceType == ResourceSubtype.Hard;

    /// <summary>A new player's resources may come after the bar.</summary>
    void Rebuild()
    {
        var soft = PlayerResourcesManager.Instance.GetDefaultHUDResourcesWithCaps(true, _operationsModule?.CurrentLevelGeneration ?? 0, true);
        var hard = PlayerResourcesManager.Instance.GetMainHardCurrency();
        if (soft.Count == 0 && hard is null)
            return;

        (_needsRebuild, _needsRefresh) = (false, true);
        _softResources.ClearAndGenerateContents(this, soft);
        _secondResources.ClearAndGenerateContents(this, _resourcesServiceCache.Required.GetHudResourceData(_secondPage));
        if (hard is not null)
            _hardResource.ClearAndGenerateContents(this, new List<HudResourceData> { new(hard) });
    }

    void OnStationUpgraded(ModuleData operations) => ShowSwapButton();

    /// <summary>The scores take its place, and the bar goes back to its first page.</summary>
    void ShowSwapButton()
    {
        if (_operationsModule == null)
            return;

        _pages.SetBoolSafe(ShowSwapHash, _operationsModule.CurrentLevel >= _levelToShowSwapRss && !_scoresVisible);
        Turn(toSecond: false);
    }

    void Swap()
    {
        _swapButton.ChangeMeaning();
        Turn(!_isSwapped);
    }

    void Turn(bool toSecond)
    {
        _isSwapped = toSecond;
        _pages.SetBoolSafe(SwapHash, toSecond);
    }

    void OnResourcesChanged(PlayerResources resources) => _needsRefresh = true;

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        _needsRefresh |= phase == SectionEnterPhases._04_SectionActivated;
        return CheckFeedback.Ok;
    }
}
