using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.Core.Systems;

/// <summary>Marks what the player has tapped, until it is let go or out of view. A ship that is being followed stays marked.</summary>
public class SelectionReticleDataSystem : MapDataSystem
{
    /// <summary>Seconds in which a mark that is let go shrinks.</summary>
    const double TimeToGo = 0.2;

    [Stored] NodeDepth _targetNodeDepth = NodeDepth.SolarSystem;
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _reticleDataSet = null!;

    /// <summary>The mark on the map, also while it shrinks.</summary>
    SelectionReticleData? _shown;
    SelectionReticleData? _next;
    bool _hasChanged;

    /// <summary>When a mark that was let go is gone.</summary>
    double? _end;

    /// <summary>What is marked, when it can fly away or be destroyed. Pooled: then it goes, or becomes another one.</summary>
    POI? _fleet;
    long? _fleetId;

    /// <summary>The map's panels offer nothing for what was tapped, or not any more.</summary>
    bool _isLetGo;

    /// <summary>The fleet that has got its orders since it was tapped, until it is called home or gone.</summary>
    long? _ordered;

    public override void Initialize()
    {
        base.Initialize();
        Hear(ref InputEvents.OnEmptySpaceSingleClick, OnEmptySpaceClick);
        Hear(ref InputEvents.OnPOISingleClick, OnPOIClick);
        Hear(ref InputEvents.OnMultiplePOISingleClick, OnPOIsClick);
        Hear(ref DeploymentEvents.OnSetCourseResponseEvent, OnSetCourseResponse);
        Hear(ref DeploymentEvents.OnFleetsDisposedEvent, OnFleetsDisposed);
        UIEvents.OnInteractionUIStateChange.Callback += OnOfferChanged;
    }

    public override void Update()
    {
        if (_next != null && _isLetGo && !(_ordered != null && _fleetId != null))
            Clear();
        if (_fleetId != null && (_fleet == null || !_fleet.IsActiveAndEnabled || _fleet.ID != _fleetId))
            Clear();
        if (_hasChanged && _next == null)
        {
            _shown?.SetRemove(true);
            _end ??= Clock.Time + TimeToGo;
        }

        // Another mark takes the place at once.
        var isDue = _next == null ? _end <= Clock.Time : _hasChanged;
        _hasChanged = false;
        if (!isDue)
            return;

        _reticleDataSet.RemoveAll();
        if (_next != null)
            _reticleDataSet.Add(_next);
        (_shown, _end) = (_next, null);
    }

    public override void LateUpdate() => _reticleDataSet.ClearTracked();

    public override void Destroy()
    {
        UIEvents.OnInteractionUIStateChange.RemoveCallback(OnOfferChanged);
        _reticleDataSet.Clear();
        (_shown, _next, _hasChanged, _end, _fleet, _fleetId) = (null, null, false, null, null, null);
    }

    /// <summary>Nobody sees it shrink, nor shall it do so when they are back.</summary>
    protected override void OnViewLeft()
    {
        Clear();
        _end = 0;
    }

    /// <summary>Takes the choice away: between the stars there is none.</summary>
    void OnEmptySpaceClick(Vector3 place)
    {
        if (_targetNodeDepth == NodeDepth.Galaxy)
            Clear();
        else
            Mark(null, place);
    }

    void OnPOIClick(POI poi) => Mark(poi, poi.Transform.Position);

    void OnPOIsClick(List<POI> pois) => OnPOIClick(pois[0]);

    void Mark(POI? poi, Vector3 place)
    {
        if (NavigationSectionManager.Instance.OrNull()?.NavigationManager.OrNull()?.ViewData is not { } view || view.ViewingAddress.NodeDepth != _targetNodeDepth)
            return;

        // It has a circle of its own, in whose middle there is nothing.
        if (poi != null && poi.InteractableType == InteractableType.Armada)
        {
            Clear();
            return;
        }

        var position = view.Camera.WorldSpaceToGameSpace(place);
        Show(poi != null && poi.GetComponent<NavigationAbstractEntity>() is { Record: { } record }
            ? new SelectionReticleData(record, targeting: true, autoHide: false)
            : new SelectionReticleData(view.ViewingAddress, position, position, poi, targeting: poi != null, autoHide: false));
        if (poi != null && poi.InteractableType == InteractableType.Fleet)
            (_fleet, _fleetId) = (poi, poi.ID);
    }

    void OnSetCourseResponse(long fleet, bool success, bool isRecall)
    {
        if (success && !isRecall)
            _ordered ??= fleet;
        else if (success && _ordered == fleet)
            _ordered = null;
    }

    void OnFleetsDisposed(List<FleetDeployedData> fleets)
    {
        if (fleets.Exists(fleet => fleet.ID == _ordered))
            _ordered = null;
    }

    /// <summary>After a look at another screen the panel comes back without a tap.</summary>
    void OnOfferChanged(POI? poi, InputInteractionType type)
    {
        _isLetGo = type == InputInteractionType.HideAll;
        if (!_isLetGo && poi != null && _next?.ID != poi.ID)
            Mark(poi, poi.Transform.Position);
    }

    void Clear() => Show(null);

    void Show(SelectionReticleData? reticle) => (_next, _hasChanged, _fleet, _fleetId, _ordered) = (reticle, true, null, null, null);
}
