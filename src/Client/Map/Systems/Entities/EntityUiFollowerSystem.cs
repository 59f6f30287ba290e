using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Vantro.Client.Core.Systems;

/// <summary>Keeps each label over its entity, after everything has moved.</summary>
public class EntityUiFollowerSystem : RuntimeSystem
{
    /// <summary>Where that goes which lies behind the camera.</summary>
    static readonly Vector3 OutOfSight = new(1e5f, 0, 0);

    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _entityVisibleSet = null!;
    [Stored] CanvasVariable _navUiCanvas = null!;
    [Stored] CameraVariable _navCamera = null!;
    [Stored] UIEntityMappingSystem _mappingSystem = null!;

    /// <summary>Units of the canvas that a label needs beside the edge of the screen, or 0 for one that may be cut there.</summary>
    [Stored] float _widthInView;

    readonly Dictionary<NavigationAbstractEntity, int> _places = new();
    readonly List<TransformTuple> _entities = new();

    /// <summary>Moves the middle of a label in from the left or right edge, while what it stands for is in view.</summary>
    public static float KeepInView(float middle, float width) =>
        middle < 0 || middle > Screen.Size.X || width > Screen.Size.X ? middle : Math.Clamp(middle, width / 2, Screen.Size.X - width / 2);

    public override void Update()
    {
        foreach (var entity in _entityVisibleSet.AddedItems)
        {
            var widget = _mappingSystem.GetWidget(entity);
            if (widget == null)
                continue;

            Drop(entity);
            _places.Add(entity, _entities.Count);
            _entities.Add(new TransformTuple(entity, entity.UiAnchor, widget.CachedRect, widget.GetComponent<CanvasGroup>()));
        }

        foreach (var entity in _entityVisibleSet.RemovedItems)
            Drop(entity);
    }

    public override void LateUpdate()
    {
        var (camera, canvas) = (_navCamera.Value, _navUiCanvas.Value);
        if (_entities.Count == 0 || camera == null || canvas == null || !Matrix3x2.Invert(canvas.UiTransform!.ToScreen, out var toCanvas))
            return;

        // What all have in common is found once.
        var toView = camera.ViewProjection;
        var (corner, half) = (camera.PixelRect.Min, camera.PixelRect.Size / 2);
        var width = _widthInView * canvas.UiTransform.ToScreen.M22;
        foreach (ref readonly var entry in CollectionsMarshal.AsSpan(_entities))
        {
            if (entry.CanvasGroup == null || entry.CanvasGroup.Alpha <= 0 || entry.Entity == null)
                continue;

            var clip = Vector4.Transform(new Vector4(entry.Entity.Position, 1), toView);
            if (clip.W <= 0)
            {
                entry.Widget.LocalPosition = OutOfSight;
                continue;
            }

            var screen = corner + (new Vector2(clip.X, clip.Y) / clip.W + Vector2.One) * half;
            screen.X = KeepInView(screen.X, width);
            entry.Widget.LocalPosition = new Vector3(Vector2.Transform(screen, toCanvas), 0);
        }
    }

    public override void Destroy()
    {
        _places.Clear();
        _entities.Clear();
    }

    void Drop(NavigationAbstractEntity entity)
    {
        if (!_places.Remove(entity, out var place))
            return;

        var last = _entities[^1];
        _entities[place] = last;
        _entities.RemoveAt(_entities.Count - 1);
        if (!ReferenceEquals(last.Owner, entity))
            _places[last.Owner] = place;
    }

    readonly record struct TransformTuple(NavigationAbstractEntity Owner, Transform Entity, RectTransform Widget, CanvasGroup? CanvasGroup);
}
