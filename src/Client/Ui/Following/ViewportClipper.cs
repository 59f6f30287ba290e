using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Client.UI;

/// <summary>Hides the elements of a follower: all of them by how near the view is, or each by how far its object is.</summary>
public class ViewportClipper : Behaviour
{
    [Stored] ViewportFollower _viewportFollower;
    [Stored] ClippingMode _clippingMode;

    /// <summary>A bound on the view's nearness, or on the distance.</summary>
    [Stored] float _minValue;
    [Stored] float _maxValue = 1;

    /// <summary>An element is there where this is 0.5 or more.</summary>
    [Stored] Curve _visibilityCurve = Curve.Line(0, 0, 1, 1);

    /// <summary>What can't be seen can't be clicked.</summary>
    [Stored] bool _driveRaycastsWithAlpha = true;

    List<CanvasGroup?> _canvasGroups = [];

    /// <summary>What this keeps out of sight, and whether it took clicks before. All else has its opacity from its own animations.</summary>
    readonly Dictionary<CanvasGroup, bool> _hidden = [];

    public enum ClippingMode
    {
        Global = 0, InstanceBased = 1
    }

    protected override void OnEnabled()
    {
        UpdateCachedData(_viewportFollower);
        Hear(ref _viewportFollower.TrackedObjectsChanged, UpdateCachedData);
    }

    protected override void OnLateUpdate()
    {
        if (_maxValue <= _minValue || _viewportFollower.TrackedObjects == null)
            return;

        if (_clippingMode == ClippingMode.InstanceBased)
            ClipEach(_viewportFollower.TrackedObjects);
        else if (Rig.Initialized && Rig.Instance.CurrentProvider is INormalizedLODValue view)
            _canvasGroups.ForEach(group => Show(group, AlphaAt(view.NormalizedLOD)));
    }

    protected override void OnDisabled()
    {
        foreach (var group in _hidden.Keys.ToList())
            Show(group, 1);
        _hidden.Clear();
    }

    public void UpdateCachedData(ViewportFollower follower)
    {
        if (follower != _viewportFollower)
            return;

        _canvasGroups = follower.ChildTransforms?.Select(static element => element.SceneObject.GetComponent<CanvasGroup>()).ToList() ?? [];
        // Elements go back to a pool, and are shown elsewhere then.
        foreach (var group in _hidden.Keys.Except(_canvasGroups).ToList())
            Show(group, 1);
    }

    void ClipEach(List<Transform> trackedObjects)
    {
        var camera = CameraUtility.CurrentPrimaryCamera;
        for (var i = 0; camera != null && i < Math.Min(_canvasGroups.Count, trackedObjects.Count); i++)
        {
            var tracked = trackedObjects[i];
            if (tracked == null)
                continue;

            var distance = Vector3.Distance(camera.Transform.Position, tracked.Position);
            Show(_canvasGroups[i], distance > _minValue && distance < _maxValue ? AlphaAt(distance) : 0);
        }
    }

    float AlphaAt(float value) => MathF.Round(_visibilityCurve.At((value - _minValue) / (_maxValue - _minValue)), MidpointRounding.AwayFromZero);

    void Show(CanvasGroup? group, float alpha)
    {
        var isSeen = alpha > 0;
        if (group == null || isSeen != _hidden.ContainsKey(group))
            return;

        var tookClicks = false;
        if (isSeen)
            _hidden.Remove(group, out tookClicks);
        else
            _hidden[group] = group.BlocksRaycasts;
        group.Alpha = alpha;
        if (_driveRaycastsWithAlpha)
            group.BlocksRaycasts = tookClicks;
    }
}
