#nullable enable
using System;
using System.Numerics;
using Vantro.Client.AssetBundles;
using Vantro.Engine;

namespace Vantro.Orvex.ShipConstruction;

/// <summary>
/// Where a single ship is shown, large and turning, far away from everything else. The player turns it by dragging; the panels of a screen push it
/// aside.
/// </summary>
public class ShipStage : Behaviour
{
    public static readonly Vector3 Place = new(20000, 0, 0);

    const float SecondsToMove = 0.5f;

    [Stored] SceneObject _shipHolder = null!;

    /// <summary>What the largest of a ship's measures becomes.</summary>
    [Stored] float _size = 13;

    /// <summary>Degrees in a second.</summary>
    [Stored] float _turn = 9;

    /// <summary>How far the ship stands beside the middle while panels are shown.</summary>
    [Stored] Vector3 _besidePanels = new(-3.4f, 0, 0);

    Vector3 _middle;
    float _aside = 1;
    float _angle;

    /// <summary>False while the ship has the whole screen.</summary>
    public bool HasPanels { get; set; } = true;

    protected override void OnStarted()
    {
        _middle = _shipHolder.Transform.LocalPosition;
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        _aside = Math.Clamp(_aside + Clock.Delta / SecondsToMove * (HasPanels ? 1 : -1), 0, 1);
        _angle += _turn * Clock.Delta;
        var eased = _aside * _aside * (3 - 2 * _aside);
        _shipHolder.Transform.LocalPosition = _middle + _besidePanels * eased;
        _shipHolder.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, _angle * MathF.PI / 180);
    }

    /// <summary>Stands there instead of the one before.</summary>
    public SceneObject? Show(AssetBundleResource model)
    {
        if (model.LoadedResource is not SceneObject template)
            return null;

        Clear();
        var ship = Instantiate(template, _shipHolder.Transform);
        Fit(ship);
        return ship;
    }

    public void Clear()
    {
        foreach (var ship in _shipHolder.Transform.Children)
            Destroy(ship.SceneObject);
    }

    /// <summary>All ships look as large, and turn around their middle.</summary>
    void Fit(SceneObject ship)
    {
        var largest = 0f;
        foreach (var renderer in ship.GetComponentsInChildren<MeshRenderer>())
        {
            var size = renderer.Bounds.Size;
            largest = Math.Max(largest, Math.Max(size.X, Math.Max(size.Y, size.Z)));
        }

        if (largest > 0)
            ship.Transform.LocalScale *= _size / largest;
    }
}
