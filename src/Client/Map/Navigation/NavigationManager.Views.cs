using System;
using System.Collections;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// A change of view: <see cref="ChangeView"/> starts the camera and loads the target, the camera's end makes the target the node on
/// view, and the map settles there. One runs at a time, and each ends: a target that can't be shown leads back into the galaxy.
/// </summary>
public partial class NavigationManager
{
    /// <summary>The view reaches a little beyond the system's rim.</summary>
    const float SystemRadiusMultiplier = 1.15f;

    const int FramesBeforeSelection = 6;

    /// <summary>In the map's first frame the station's buttons are still there, and the stars come up to two frames later.</summary>
    const int FramesToArrive = 3;

    /// <summary>Asked for from screens, also before the map was ever open.</summary>
    static (NodeAddress System, Vector3 Position)? s_placeToMark;
    const string LocaleCategorySharedCommon = "shared_common";
    const string SharedOK = "shared_ok_caps";
    const string SharedRetry = "shared_retry_caps";

    [Stored] MessageBoxContext _loadSystemErrorMessageContext;
    [Stored] bool _enableSystemInfoWidget;

    /// <summary>One slot for the load and for the settling after it: the next change ends what is left of the last.</summary>
    Routine? _waitToCompleteViewChangeRoutine;
    Routine? _closeMessageBoxDelayRoutine;
    MapChoice? _chosenBefore;
    long _solarSystemNodeId = NoNode;

    /// <summary>How near the galaxy was asked for, when it matters: small stars have a name only from nearby.</summary>
    ZoomLevels? _wantedGalaxyZoom;

    /// <param name="zoom">Remembered for the depth that is left; null for how near the camera is now. The galaxy is also shown from there.</param>
    public void ChangeView(ChangeViewData data, ZoomLevels? zoom)
    {
        if (_viewData.ChangeViewData.ChangingView)
        {
            Debug.LogError("NavigationManager:ChangeView() Cannot change view right now as a view change is in progress");
            return;
        }

        _viewData.MutableChangeViewData.Update(data);
        var targetDepth = data.Address.NodeDepth;
        _wantedGalaxyZoom = targetDepth == NodeDepth.Galaxy ? zoom : null;
        if (targetDepth == NodeDepth.Galaxy)
        {
            _systemZoom = zoom ?? Zoom.CurrentZoomLevel;
            CreateGalaxyMeshes();
        }
        else if (ViewingDepth == NodeDepth.Galaxy)
        {
            _galaxyZoom = zoom ?? Zoom.CurrentZoomLevel;
        }

        var isSettled = _viewData.ViewingAddress != NodeAddress.InvalidAddress;
        if (isSettled && ViewingDepth == targetDepth && _viewData.ViewingAddress.InSameNode(data.Address))
        {
            RefreshDynamicData();
            ShowSystemInfo(_enableSystemInfoWidget);
        }
        else if (!isSettled || ViewingDepth == targetDepth)
        {
            SnapToView();
        }
        else if (targetDepth == NodeDepth.Galaxy)
        {
            MoveUpView();
        }
        else
        {
            MoveDownView();
        }
    }

    public void SnapToView()
    {
        _transitionAnimator.SnapToDepth(_viewData.ChangeViewData.Address.NodeDepth, resetCamlocalPosition: false);
        OnViewChanging();
    }

    public void MoveUpView()
    {
        if (!_transitionAnimator.AllowedToGoUp)
        {
            Refuse("NavigationManager:MoveUpView() Cannot go up any more levels");
            return;
        }

        _transitionAnimator.TransitionUp();
        OnViewChanging();
    }

    public void MoveDownView()
    {
        var address = _viewData.ChangeViewData.Address;
        if (!_transitionAnimator.AllowedToGoDown)
        {
            Refuse("NavigationManager:MoveDownView() Cannot go down any more levels");
            return;
        }

        if (!World.TryGetGalaxyNode(address, out var node))
        {
            Refuse($"NavigationManager:MoveDownView() Cannot to node {address}: node is missing.");
            return;
        }

        _transitionAnimator.TransitionDown(node.GalaxyPosition);
        OnViewChanging();
    }

    /// <summary>Loads the target of the change.</summary>
    public void OnViewChanging() => TakeSlot(LoadTarget());

    public void LoadSolarSystem(long nodeId) => World.LoadSolarSystem(nodeId,
        new CallbackContainer<NodeSystem>(system => _system.Populate(system, nodeId, NodeDepth.SolarSystem), OnLoadSolarSystemError),
        backgroundFetch: false, CallbackErrorHandling.HandleError);

    /// <summary>Enters the node on view again, without a flight.</summary>
    public void RefreshDynamicData()
    {
        if (_viewData.ViewingAddress.NodeID != Managers.SystemManager.Instance.ActiveSystemId)
            SetWatchNodeId(NoNode, triggerChange: true, clearStarbaseDataCache: true);
        OnViewChanged(ViewingDepth);
    }

    public void ShowSystemInfo(bool force)
    {
        if (!force || _assetLoader.SystemInfoLoader == null)
            return;

        _assetLoader.SystemInfoLoader.Context = _viewData;
        _assetLoader.SystemInfoLoader.LoadAndShow(instant: true);
    }

    public void ForceShowSystemInfo() => ShowSystemInfo(true);

    /// <summary>Chooses a point after the next change of view; the first that asks counts. Only for whoever leads back to the map at that moment: the wish would wait.</summary>
    public void SetPoiToSelect(long id)
    {
        if (_viewData.MutablePoiId == ChangeViewData.NoPoi)
            _viewData.MutablePoiId = id;
    }

    public void ClearPoiToSelect() => _viewData.MutablePoiId = ChangeViewData.NoPoi;

    /// <summary>Marks a place in a system as if the player had tapped there, once the map has led to it.</summary>
    public static void SetPlaceToMark(NodeAddress system, Vector3 position) => s_placeToMark = (system, position);

    /// <summary>Whoever comes back finds chosen what they had chosen, once the map has led there.</summary>
    public void ChooseAgain(MapChoice? before) => _chosenBefore = before;

    /// <summary>Nothing happens when it is gone.</summary>
    public void Choose(MapChoice choice)
    {
        if (choice.Poi == 0)
            InputEvents.OnEmptySpaceSingleClick.Raise(_viewData.Camera.GameSpaceToWorldSpace(choice.Place));
        else if (CanSelectPoi(choice.Poi))
            SelectPoi(choice.Poi);
    }

    public bool CanSelectPoi(long id) => POI.Get(id) != null;

    /// <summary>Chooses a point now, as if the player had tapped it.</summary>
    public bool SelectPoi(long id)
    {
        var poi = POI.Get(id);
        if (poi == null)
        {
            Debug.LogErrorFormat("Cannot find POI with ID {0} to show after loading", id);
            return false;
        }

        if (_interaction == null || !_interaction.CanSelectPOI())
            return false;

        // The place's panel stands there at once, also when it is the one that was open before.
        _interaction.CanvasContext.ReSeltingPreviousPOI = true;
        _interaction.SelectPOI(poi);
        return true;
    }

    /// <param name="position">Of the scene.</param>
    /// <param name="depth">The depth whose coordinates it shall have; Starbase stands for the address's own.</param>
    public void ViewLocationInSpace(NodeAddress address, Vector3? position, ZoomLevels zoom, NodeDepth depth, bool showSystemInfo)
    {
        if (depth == NodeDepth.Starbase)
            depth = address.NodeDepth;
        var place = SystemOf(address);
        var target = _transitionAnimator.WorldToDepth(position ?? Vector3.Zero, depth);
        if (IsOnMap && _viewData.ViewingAddress.InSameSystem(place))
            _navigationCamera.SetFocusPositionAndZoom(target, zoom);
        else
            GoTo(new GotoNodeSceneData { NodeAddress = place, WorldSpacePosition = target, ForceShowSystemInfo = showSystemInfo });
    }

    public void ViewAndSelectPoi(NodeAddress address, Vector3? position, ZoomLevels zoom, long poiToSelect)
    {
        var place = SystemOf(address);
        var target = _transitionAnimator.WorldToDepth(position ?? Vector3.Zero, place.NodeDepth);
        if (IsOnMap && _viewData.ViewingAddress.InSameSystem(place))
        {
            _navigationCamera.SetFocusPositionAndZoom(target, zoom);
            if (CanSelectPoi(poiToSelect))
                SelectPoi(poiToSelect);
        }
        else
            GoTo(new GotoNodeSceneData { NodeAddress = place, WorldSpacePosition = target, PoiToSelect = poiToSelect });
    }

    public void ViewCoordinateLocation(Location location)
    {
        var isInGalaxy = location.NodeDepth == NodeDepth.Galaxy;
        NavigationSectionManager.ChangeNavigationSection(
            isInGalaxy ? location.Address.FilterByDepth(NodeDepth.Galaxy) : location.Address,
            isInGalaxy ? location.GalaxyPosition : location.SystemPosition,
            zoomUsingRatio: false, showSystemInfo: false, isInGalaxy ? ZoomLevels.Near : null);
    }

    static bool IsOnMap => SectionSceneChangeController.IsOnMap;

    /// <summary>The map has no view of a single planet.</summary>
    static NodeAddress SystemOf(NodeAddress address) => new(address.Galaxy, address.System, NoNode);

    /// <summary>From another section the player must not be left without any.</summary>
    static void GoTo(GotoNodeSceneData place)
    {
        try
        {
            NavigationSectionManager.ChangeNavigationSection(place);
        }
        catch (Exception e) when (!IsOnMap)
        {
            Debug.LogException(e);
            SectionManager.GoBack();
        }
    }

    void TakeSlot(IEnumerator steps)
    {
        StopRoutine(_waitToCompleteViewChangeRoutine);
        _waitToCompleteViewChangeRoutine = StartRoutine(steps);
    }

    /// <summary>Whoever waits for the map must not wait for ever.</summary>
    void Refuse(string reason)
    {
        Debug.LogError(reason);
        _viewData.MutableChangeViewData.Reset();
        NavigationSectionManager.PendingSystemSectionChange = false;
        Map.StopLoading();
    }

    IEnumerator LoadTarget()
    {
        var target = _viewData.ChangeViewData.Address;
        if (_transitionAnimator.IsInSight && ViewingDepth == target.NodeDepth)
            yield return _transitionAnimator.DoBlur();

        NavigationCameraEvents.TriggerAboutToChangeViewEvent(target);
        if (_interaction != null)
            _interaction.HideInteraction();
        SetWatchNodeId(NoNode, triggerChange: true, clearStarbaseDataCache: true);

        if (target.NodeDepth == NodeDepth.Galaxy)
        {
            _transitionAnimator.DataReceived();
            yield break;
        }

        _solarSystemNodeId = target.System;
        _movingBackToGalaxyDueToError = false;
        LoadSolarSystem(target.System);
    }

    /// <summary>A system that nobody may look into is left again; for others the player may try once more.</summary>
    void OnLoadSolarSystemError(GSError? error)
    {
        Debug.LogErrorFormat("NavigationManager OnLoadSolarSystemError {0}", error);
        if (DeepSpaceGsErrorHandler.IsDeepSpaceError(error) || error is { Category: "game_world", Code: DeepSpaceErrorCode })
        {
            _transitionAnimator.DataReceived();
            return;
        }

        var box = _loadSystemErrorMessageContext;
        box.DescriptionContext.TextParameters = [error?.Message ?? ""];
        box.TitleDecorMode = MessageBox.TitleDecorMode.Error;
        box.ButtonMode = MessageBox.ButtonLayoutMode.Custom;
        box.CustomButtonLeftKey = new GenericButtonContext { MainTextContext = new LocaleTextContext(SharedOK, LocaleCategorySharedCommon) };
        box.CustomButtonRightKey = new GenericButtonContext { MainTextContext = new LocaleTextContext(SharedRetry, LocaleCategorySharedCommon) };
        box.OnSelection = OnReLoadSolarSystem;
        box.ShowInTurn();
    }

    void OnReLoadSolarSystem(MessageBox.ButtonResult result)
    {
        if (result.IsYes())
        {
            StopRoutine(_closeMessageBoxDelayRoutine);
            _closeMessageBoxDelayRoutine = StartRoutine(Reload());
        }
        else
        {
            // The camera still waits for the system. Let it go there, and take the player back into the galaxy.
            _transitionAnimator.DataReceived();
            LeaveForGalaxy(errorCode: null);
        }

        IEnumerator Reload()
        {
            yield return 0.1f;
            LoadSolarSystem(_solarSystemNodeId);
        }
    }

    /// <summary>The camera has arrived.</summary>
    void OnViewChanged(NodeDepth depth)
    {
        _viewData.PreviousViewingAddress = _viewData.ViewingAddress;
        _viewData.ViewingAddress = _viewData.ChangeViewData.Address;
        var isInSystem = ViewingDepth == NodeDepth.SolarSystem;
        _galaxyMeshes.SceneObject.SetActive(!isInSystem);
        _system.SceneObject.SetActive(isInSystem);
        _system.IsBackdropEnabled = isInSystem;
        _galaxyMeshes.PlayMoodSFX(!isInSystem);
        _system.PlayMoodSFX(isInSystem);
        PlayFactionMusic();

        if (isInSystem && !_viewData.PreviousViewingAddress.InSameSystem(_viewData.ViewingAddress) && (_viewData.ChangeViewData.Position ?? Vector3.Zero) == Vector3.Zero)
            Zoom.ForgetCloseUps();
        if (isInSystem && _system.CurrentNodeData is { } system)
            _navigationCamera.SetSystemViewSizeData(system.Radius * SystemRadiusMultiplier, _systemPosition, NodeDepth.SolarSystem);
        else if (!isInSystem)
            _galaxyMeshes.TellCameraSize();

        SetWatchNodeId(_viewData.ViewingAddress.System, triggerChange: true, clearStarbaseDataCache: true);
        NavigationSectionManager.PendingSystemSectionChange = false;
        TakeSlot(CompleteViewChange());
    }

    IEnumerator CompleteViewChange()
    {
        while (_viewData.ChangeViewData.ChangingView)
            yield return null;

        if (Pan.GetTrackingPOI() == null)
            CenterOnFocusPosition();
        _viewData.MutableChangeViewData.ChangeCompleted();
        _viewData.MutableFirstTimeChangingView = false;
        Zoom.ClearInput();
        Map.StopLoading();
        ShowSystemInfo(_enableSystemInfoWidget);
        if (!_transitionAnimator.IsInSight)
            Screen.KeepPicture(FramesToArrive);
        // The event puts the previous scene to sleep. It has to happen in the same frame, or a picture would show both places, or neither.
        _transitionAnimator.IsInSight = true;
        NavigationCameraEvents.TriggerDidChangeViewEvent(_viewData.ViewingAddress);

        // Things appear first; then one of them can be chosen.
        for (var i = 0; i < FramesBeforeSelection; i++)
            yield return null;
        if (_viewData.MutablePoiId is not (ChangeViewData.NoPoi or 0))
            SelectPoi(_viewData.MutablePoiId);
        else if (s_placeToMark is var (system, place) && _viewData.ViewingAddress.InSameSystem(system) && _interaction != null && _interaction.CanSelectPOI())
            Mark(_viewData.Camera.GameSpaceToWorldSpace(place));
        else if (_chosenBefore is { } chosen)
            Choose(chosen);
        ClearPoiToSelect();
        (s_placeToMark, _chosenBefore) = (null, null);

        if (_viewData.PreviousViewingAddress.NodeDepth == ViewingDepth)
            yield return _transitionAnimator.ClearBlur();
    }

    /// <summary>What stands at that very place is meant itself.</summary>
    void Mark(Vector3 place)
    {
        if (POI.GetStandingAt(place) is { } there)
            _interaction!.SelectPOI(there);
        else
            InputEvents.OnEmptySpaceSingleClick.Raise(place);
    }

    void CenterOnFocusPosition()
    {
        var target = _viewData.ChangeViewData;
        if (target.Position is not { } position)
        {
            if (_viewData.FirstTimeChangingView)
                _navigationCamera.SetFocusPosition(FindHome());
        }
        else if (_wantedGalaxyZoom is { } zoom)
        {
            _navigationCamera.SetFocusPositionAndZoom(position, zoom);
        }
        else if (_viewData.PreviousViewingAddress.NodeDepth == ViewingDepth)
        {
            _navigationCamera.SetFocusPosition(position);
        }
        else if (target.ZoomUsingRatio)
        {
            _navigationCamera.SetFocusPositionAndZoomToRatio(position, ViewingDepth);
        }
        else
        {
            _navigationCamera.SetFocusPositionAndZoom(position, ViewingDepth == NodeDepth.Galaxy ? _galaxyZoom : _systemZoom);
        }
    }

    /// <summary>The star of the player's station: in its system all is in view around it.</summary>
    Vector3 FindHome() => ViewingDepth == NodeDepth.Galaxy ? World.GetHomePosition() : Vector3.Zero;

    /// <summary>Plays the music of whoever rules the system on view; the galaxy has its own.</summary>
    void PlayFactionMusic()
    {
        var isInSystem = ViewingDepth == NodeDepth.SolarSystem;
        FactionsData? faction = null;
        FactionBehaviourSpec? behaviour = null;
        if (isInSystem && _system.CurrentNodeData?.Config is { } rule && FactionsManager.Instance.TryGetFaction(rule.FactionAlignmentId, out faction))
            SpecManager.Instance.TryGetFactionsBehaviourSpec(rule.FactionInfluence, out behaviour);
        NavigationSoundMusicManager.PlayFactionMusic(faction, behaviour, isInSystem ? GameEvents.MUSIC_FACTIONS_NAV_NEUTRAL : GameEvents.MUSIC_THEME);
    }
}
