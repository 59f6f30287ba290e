/*
 * Keeps two sets of pooled widgets, icons and level labels, over the modules in
 * _currentModuleList. A subclass fills that list in UpdateCurrentModuleVisualDatas;
 * OnModuleVisualDataUpdated then subscribes to each module and lets both sets show, rebind or
 * remove its widget. Later changes of build status go through the same update for one module,
 * while upgrades, harvests and full warehouses add pop-ups. The _viewportFollower ties widgets to
 * their anchors in the scene. AboutToHide returns the sets' widgets and drops the subscriptions.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Starbase;

/// <summary>
/// What floats over the modules of a station: an icon where something is to be had or under way, and the level of each. They come from the
/// station's pools and follow their modules on the screen.
/// </summary>
public abstract class StationUIViewControllerBase<T> : ViewController<T>, IDragHandler
{
    // Places that always have something to offer.
    static readonly int[] PlacesToGo =
    [
        ModuleIDConsts.ShipyardModuleId, ModuleIDConsts.ResearchModuleId, ModuleIDConsts.ScrapyardBuildingId, ModuleIDConsts.RefineryModuleId, ModuleIDConsts.HangarModuleId,
        ModuleIDConsts.AwayTeamsBuildingId, ModuleIDConsts.ConsumableBuffsBuildingId, ModuleIDConsts.TreasuryModuleId, ModuleIDConsts.SarnithModuleID, ModuleIDConsts.ArmoryModuleId,
        ModuleIDConsts.DrevanersBuildingId, ModuleIDConsts.ArtifactHallModuleId, ModuleIDConsts.ChallengesBuildingId
    ];

    [Stored] Transform _mainFloatyParentTransform;
    [Stored] Transform _popUpParenTransform;
    [Stored] Transform _floatyDetailsParentTransform;
    [Stored] ViewportFollower _viewportFollower;
    [Stored(Optional = true)] protected ViewportClipper? _viewportClipper;

    protected List<ModuleVisualData> _currentModuleList = [];

    /// <summary>
    /// Made on first use, because it needs this controller and a stored parent, which a field
    /// initializer can't reach. The static lambdas look up Pools at each call, so no pool is held
    /// here.
    /// </summary>
    FloatySet Icons => field ??= new FloatySet(this, _mainFloatyParentTransform, IsMainFloatyVisible, static visual => visual.UiBeaconAnchor, static visual => visual.ModuleIconContext,
        static parent => Pools.GetMainFloatyWidget(parent), static floaty => Pools.ReturnMainFloatyWidget(floaty));
    FloatySet Labels => field ??= new FloatySet(this, _floatyDetailsParentTransform, IsDetailsFloatyVisible, static visual => visual.UiDetailAnchor, static visual => visual.ModuleData,
        static parent => Pools.GetFloatyDetailsWidget(parent), static floaty => Pools.ReturnFloatyDetailsWidget(floaty));

    static StarbaseFloatyWidgetPopulator Pools => StarbaseManager.Instance.FloatyWidgetPopulator;

    /// <summary>Inside the station the drag moves the view; outside, and at an alliance's station, the view stays. It is caught here in any case, so that it doesn't count as a press of the sign that it began on.</summary>
    public void OnDrag(PointerEvent e)
    {
    }

    protected override void AboutToShow() => OnModuleVisualDataUpdated();

    protected override void AboutToHide()
    {
        // The station may go first.
        if (StarbaseManager.Instance == null || !Pools.IsPoolsReady())
            return;

        // The pools must still be there, as Clear gives the widgets back to them.
        Icons.Clear();
        Labels.Clear();
        _viewportFollower.ReleaseData();
        // Otherwise a hidden screen would still react to its modules.
        _currentModuleList.ForEach(visual => Unfollow(visual.ModuleData));
    }

    /// <summary>Fills the list with the modules of the half that is shown.</summary>
    protected virtual void UpdateCurrentModuleVisualDatas()
    {
    }

    protected virtual void ShowWarehouseFullPopUp(ModuleData module)
    {
        if (FindVisualDataFromModuleData(module) is { } visual)
            _viewportFollower.AddBindData(visual.Transform, Pools.GetWarehouseFullWidget(_popUpParenTransform).Transform as RectTransform);
    }

    protected void ShowHarvest(StarbaseService.HarvestEventArgs harvest)
    {
        // A harvest in a module outside the current list shows nothing, and unlike
        // FindVisualDataFromModuleData this logs no error.
        if (_currentModuleList.Find(visual => visual.ModuleID == harvest.moduleId) is not { } visual)
            return;
        var icon = Pools.GetHarvestIconWidget(_popUpParenTransform);
        icon.GetComponent<HarvestEventArgsWidget>().Present(null, harvest);
        _viewportFollower.AddBindData(visual.UiBeaconAnchor, icon.Transform as RectTransform);
    }

    /// <summary>A module was placed, or has another model.</summary>
    protected void OnModuleVisualDataUpdated()
    {
        UpdateCurrentModuleVisualDatas();
        // Released before the loop, since Update binds each visible widget again, to an anchor
        // that may belong to a new model.
        _viewportFollower.ReleaseData();
        foreach (var visual in _currentModuleList)
        {
            // Taking the handlers off first keeps one subscription for each module, however often
            // this runs; removing a handler that isn't there does nothing.
            Unfollow(visual.ModuleData);
            visual.ModuleData.OnBuildStatusChanged += OnBuildStatusChangedHandler;
            visual.ModuleData.OnModuleUpgraded += OnModuleUpgradedHandler;
            Icons.Update(visual);
            Labels.Update(visual);
        }

        canvasController.RefreshAppearance();
    }

    /// <summary>
    /// &amp;&amp; binds tighter than ||, so the feature switch matters only to the last test: the
    /// minigames building still gets an icon with the feature off while its upgrade is in progress.
    /// </summary>
    static bool IsMainFloatyVisible(ModuleData module) => module.IsResourceBuilding
        || module.CurrentStatus == BuildStatus.UpgradeInProgress || module.CurrentStatus == BuildStatus.UpgradeComplete
        || PlacesToGo.Contains(module.ModuleID)
        || module.ModuleID == ModuleIDConsts.MinigamesBuildingId && MinigamesManager.Instance.IsFeatureEnabled;

    /// <summary>
    /// A module at level 0 has a label only if it can be built or its upgrade requirements are met;
    /// at any other level the status doesn't matter.
    /// </summary>
    static bool IsDetailsFloatyVisible(ModuleData module) =>
        module.CurrentLevel != 0 || module.CurrentStatus == BuildStatus.ReadyToBuild || module.CurrentStatus == BuildStatus.UpgradeAvailable_Requirements_Met;

    void Unfollow(ModuleData module)
    {
        module.OnBuildStatusChanged -= OnBuildStatusChangedHandler;
        module.OnModuleUpgraded -= OnModuleUpgradedHandler;
    }

    void OnBuildStatusChangedHandler(ModuleData module)
    {
        UpdateCurrentModuleVisualDatas();
        if (FindVisualDataFromModuleData(module) is not { } visual)
            return;
        Icons.Update(visual);
        Labels.Update(visual);
        canvasController.RefreshAppearance();
    }

    void OnModuleUpgradedHandler(ModuleData module)
    {
        var popUp = Pools.GetUpgradePopoUpWidget(_popUpParenTransform);
        popUp.GetComponent<ModuleUpgradePopupWidget>().Present(null, module);
        if (FindVisualDataFromModuleData(module) is { } visual)
            _viewportFollower.AddBindData(visual.Transform, popUp.Transform as RectTransform);
    }

    ModuleVisualData? FindVisualDataFromModuleData(ModuleData module)
    {
        // Matches by ModuleID and logs an error on a miss; callers must handle null.
        var visual = _currentModuleList.Find(visual => visual.ModuleID == module.ModuleID);
        if (visual == null)
            Debug.LogErrorFormat((int)OrvexLogGroups.Starbase, "ModuleData with ID {0} passed could not be found in any current building", module.Id);
        return visual;
    }

    /// <summary>One kind of floating widget: at most one for each module, by its id.</summary>
    sealed class FloatySet(StationUIViewControllerBase<T> owner, Transform parent, Func<ModuleData, bool> isVisible, Func<ModuleVisualData, Transform> anchorOf,
        Func<ModuleVisualData, object> contextOf, Func<Transform, SceneObject> take, Action<SceneObject> giveBack)
    {
        /// <summary>
        /// Holds the widgets now out of the pool, by ModuleID. Add would throw on a second one for
        /// the same id, so Update looks first.
        /// </summary>
        readonly Dictionary<int, Widget> _shown = [];

        /// <summary>Makes it, moves it or takes it away.</summary>
        public void Update(ModuleVisualData visual)
        {
            var isShown = _shown.TryGetValue(visual.ModuleID, out var floaty);
            if (!isVisible(visual.ModuleData))
            {
                if (isShown)
                    Remove(visual.ModuleID, floaty!);
                return;
            }

            if (!isShown)
                _shown.Add(visual.ModuleID, floaty = take(parent).GetComponent<Widget>()!);
            // Also done for a widget that was already out, because the anchor or the context may
            // be a different object by now.
            owner._viewportFollower.AddBindData(anchorOf(visual), floaty!.CachedRect);
            floaty.BindDataContext(owner, contextOf(visual));
        }

        public void Clear()
        {
            // Walks a copy, because Remove takes entries out of _shown during the loop.
            foreach (var (module, floaty) in _shown.ToList())
                Remove(module, floaty);
        }

        void Remove(int module, Widget floaty)
        {
            // The entry goes even if the widget is gone, so the next Update takes a new one.
            _shown.Remove(module);
            if (floaty == null)
                return;
            // Context and tracking are let go before the widget returns to the pool, from where it
            // may be handed out for another module.
            floaty.ReleaseDataContext();
            owner._viewportFollower.RemoveTrackingByWidget(floaty.CachedRect);
            giveBack(floaty.SceneObject);
        }
    }
}
