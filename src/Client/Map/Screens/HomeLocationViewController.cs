using System;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Bookmarks;
using Vantro.Orvex.FleetManagement;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.Navigation.UI;

/// <summary>Finds the way on the map: an arrow that points home while home is out of sight, the bookmarks, and how dangerous the system on view is.</summary>
public class HomeLocationViewController : Behaviour
{
    /// <summary>Shown while home is out of sight.</summary>
    [Stored] SceneObject _homeLocator;
    [Stored] Transform _homePointer;
    [Stored] Button _homeButton;
    [Stored] Button _bookmarksButton;
    [Stored] GalaxyToggleHandler _galaxyToggleHandler;
    [Stored] SceneObject _hazard;
    [Stored] TextLocalizer _hazardLevel;

    CachedService<StarbaseService> _starbases;
    NavigationManager _map;

    protected override void OnCreated()
    {
        _map = GetComponentInParent<NavigationManager>(includeInactive: true);
        _homeButton.Clicked.Add(OnHomeButtonActivated);
        _bookmarksButton.Clicked.Add(OnBookmarksClick);
    }

    protected override void OnEnabled() => NavigationCameraEvents.DidChangeViewEvent += SetupView;

    protected override void OnDisabled() => NavigationCameraEvents.DidChangeViewEvent -= SetupView;

    protected override void OnLateUpdate()
    {
        var isAway = TryFindHome(out var direction) && !_map.ViewData.ChangeViewData.ChangingView;
        if (_homeLocator.ActiveSelf != isAway)
            _homeLocator.SetActive(isAway);
        if (isAway)
            _homePointer.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(direction.Y, direction.X));
    }

    void SetupView(NodeAddress viewed)
    {
        var isGalaxy = viewed.NodeDepth == NodeDepth.Galaxy;
        _galaxyToggleHandler.SceneObject.SetActive(isGalaxy);
        var isHazardous = !isGalaxy && GameWorldManager.Instance.TryGetGalaxyNode(viewed.System, out var system) && system.IsHazardous;
        _hazard.SetActive(isHazardous);
        if (isHazardous)
            _hazardLevel.SetTextParameters(GameWorldManager.Instance.GetGalaxyNode(viewed.System).HazardLevel);
    }

    void OnHomeButtonActivated()
    {
        var home = _starbases.Service.GetStarbaseAddress();
        var viewed = _map.ViewData.ViewingAddress;
        if (viewed.NodeDepth == NodeDepth.Galaxy)
            _map.NavigationCamera.SetFocusPosition(GameWorldManager.Instance.GetHomePosition());
        else
            FleetsManager.Instance.OnViewLocationInSpace(home, _starbases.Service.GetStarbaseCoordinates(), true, null, 0, false);
    }

    void OnBookmarksClick() => BookmarksManager.Instance.ViewBookmarks();

    /// <returns>False while home is in view. From another system every way home leads out of it, so there is no direction.</returns>
    bool TryFindHome(out Vector2 direction)
    {
        direction = Vector2.UnitX;
        var view = _map.ViewData;
        if (_starbases.Service is not { } starbases || starbases.GetStarbaseAddress() is not { System: > 0 } home)
            return false;

        var isGalaxy = view.ViewingAddress.NodeDepth == NodeDepth.Galaxy;
        if (!isGalaxy && view.ViewingAddress.System != home.System)
            return true;

        var place = view.Place(isGalaxy ? GameWorldManager.Instance.GetHomePosition() : starbases.GetStarbaseCoordinates());
        var clip = Vector4.Transform(new Vector4(place, 1), _map.NavigationCamera.NavZoomCamera.SceneCamera.ViewProjection);
        var screen = new Vector2(clip.X, clip.Y) / MathF.Abs(clip.W);
        direction = screen * Screen.Size;
        return clip.W <= 0 || MathF.Abs(screen.X) > 1 || MathF.Abs(screen.Y) > 1;
    }
}
