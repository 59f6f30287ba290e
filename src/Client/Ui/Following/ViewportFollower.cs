using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Keeps elements of the screen over objects of the scene. It covers its parent, and the elements are its children.</summary>
public class ViewportFollower : Behaviour
{
    const int None = -1;

    /// <summary>Smaller ways aren't worth a new layout.</summary>
    [Stored] float _deltaLimit = 0.33f;
    [Stored] Vector2 _offsetVector;

    // Two columns of one table.
    List<Transform>? _trackedObjects;
    List<RectTransform>? _childTransforms;
    Camera? _overrideCamera;

    public HubEvent<ViewportFollower> TrackedObjectsChanged;

    public List<Transform>? TrackedObjects => _trackedObjects;
    public List<RectTransform>? ChildTransforms => _childTransforms;

    Camera ViewCamera => _overrideCamera != null ? _overrideCamera : CameraUtility.CurrentPrimaryCamera;

    protected override void OnEnabled()
    {
        (UiTransform!.AnchorMin, UiTransform.AnchorMax) = (Vector2.Zero, Vector2.One);
        (UiTransform.OffsetMin, UiTransform.OffsetMax) = (_offsetVector, _offsetVector);
    }

    protected override void OnLateUpdate()
    {
        if (ViewCamera == null || _trackedObjects == null || _childTransforms == null)
            return;

        for (var i = 0; i < _trackedObjects.Count; i++)
        {
            if (i >= _childTransforms.Count)
            {
                Debug.LogError($"ViewportFollower::LateUpdate _childTransforms is not set up correctly on {Name}");
                return;
            }

            if (_trackedObjects[i] != null && _childTransforms[i] != null)
                Follow(_trackedObjects[i], _childTransforms[i]);
        }
    }

    /// <summary>The lists stay the caller's: the object in a place of the first is followed by the element in the same place of the second.</summary>
    public void BindData(List<Transform>? trackedObjects, List<RectTransform>? rectTransforms)
    {
        (_trackedObjects, _childTransforms) = (trackedObjects, rectTransforms);
        Tell();
    }

    public void ReleaseData() => BindData(null, null);

    public void AddBindData(Transform? trackedObject, RectTransform? rectTransform)
    {
        if (trackedObject == null || rectTransform == null)
            return;

        if (_trackedObjects == null || _childTransforms == null)
            (_trackedObjects, _childTransforms) = ([], []);
        var index = _childTransforms.IndexOf(rectTransform);
        if (index >= 0)
        {
            _trackedObjects[index] = trackedObject;
        }
        else
        {
            _trackedObjects.Add(trackedObject);
            _childTransforms.Add(rectTransform);
        }

        Tell();
    }

    public void RemoveTrackingByTrackedObject(Transform trackedObject)
    {
        // Leaves the list also when it is destroyed.
        if (!ReferenceEquals(trackedObject, null) && _trackedObjects != null)
            RemoveAt(_trackedObjects.IndexOf(trackedObject));
    }

    public void RemoveTrackingByWidget(RectTransform rectTransform)
    {
        if (!ReferenceEquals(rectTransform, null) && _childTransforms != null)
            RemoveAt(_childTransforms.IndexOf(rectTransform));
    }

    public int IndexOfTransform(Transform trackedObject) => trackedObject == null ? None : _trackedObjects?.IndexOf(trackedObject) ?? None;

    public void ReBindTrackedObjectAtIndex(int index, Transform trackedObject)
    {
        if (_trackedObjects == null || _childTransforms == null)
            return;

        if (index >= 0 && index < _trackedObjects.Count)
            _trackedObjects[index] = trackedObject;
        Tell();
    }

    /// <summary>Null for the camera that shows the scene.</summary>
    public void OverrideCamera(Camera? camera) => _overrideCamera = camera;

    /// <summary>Measures in pixels; z is the distance in front of the camera.</summary>
    public Vector3 WorldToScreenPoint(Vector3 position) => ViewCamera.WorldToScreen(position);

    void Follow(Transform tracked, RectTransform element)
    {
        var screen = WorldToScreenPoint(tracked.Position);
        var place = UiTransform!.FromScreen(new Vector2(screen.X, screen.Y));
        var way = place - new Vector2(element.LocalPosition.X, element.LocalPosition.Y);
        if (Math.Abs(way.X) >= _deltaLimit || Math.Abs(way.Y) >= _deltaLimit)
            element.LocalPosition = new Vector3(place, 0);
    }

    void RemoveAt(int index)
    {
        if (index >= 0)
        {
            _trackedObjects?.RemoveAt(index);
            _childTransforms?.RemoveAt(index);
        }

        Tell();
    }

    void Tell() => TrackedObjectsChanged.Raise(this);
}
