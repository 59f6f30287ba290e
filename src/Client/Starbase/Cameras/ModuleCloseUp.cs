using System;

namespace Vantro.Orvex.Starbase;

/// <summary>Shows a module inside the station from close by, so that it fills the height of the view, however high it has grown.</summary>
public class ModuleCloseUp : Behaviour
{
    /// <summary>How much of the view's height the module takes.</summary>
    const float Share = 0.84f;

    /// <summary>By the module's reach, from which on its whole width is in view.</summary>
    const float LeastDistance = 3.6f;

    [Stored] OrbitFrameProvider _view;

    ModuleVisualData _module = null!;

    /// <summary>Finds a view of something round that shows all of it, its top as far below the upper edge as its foot is above the lower one.</summary>
    /// <param name="reach">From its middle to its foot's edge.</param>
    /// <param name="elevation">Of the camera, in degrees, as the height of its view.</param>
    /// <returns>At which height the camera looks, and from how far.</returns>
    public static (float Height, float Distance) Frame(float low, float high, float reach, float elevation, float fieldOfView)
    {
        var (sin, cos) = MathF.SinCos(elevation * MathF.PI / 180);
        var edge = MathF.Tan(fieldOfView * MathF.PI / 360) * Share;
        // A camera that looks at H from D has the top at its upper edge when D = (high - H) * above, the far end of the foot when D = (low - H) * above + behind,
        // and its near end at the lower one when D = (H - low) * below + before.
        var (above, below, before, behind) = (cos / edge + sin, cos / edge - sin, reach * (sin / edge + cos), reach * (sin / edge - cos));
        var top = Math.Max(high * above, low * above + behind);
        var height = (top + low * below - before) / (above + below);
        return (height, Math.Max(top - height * above, reach * LeastDistance));
    }

    protected override void OnCreated() => _module = GetRequiredComponentInParent<ModuleVisualData>(includeInactive: true);

    protected override void OnUpdate()
    {
        // The model comes a moment later.
        if (_module.GetComponent<ModuleModel>() is { Size: null })
            return;

        // What stands outside has views of its own.
        if (_module.ModuleSection == StarbaseModuleSection.INTERIOR && _module.GetComponent<ModuleModel>()?.Size is { } size)
        {
            var (ground, scale) = (_module.Transform.Position.Y, _module.Transform.WorldScale.Y);
            var (height, distance) = Frame(0, size.Height * scale, size.Reach * scale, _view.ElevationAngle, _view.FieldOfView);
            Transform.Position = Transform.Position with { Y = ground + height };
            var limits = _view.Constraint!.Radius;
            _view.Radius = Math.Clamp(distance, limits.Min, limits.Max);
        }

        Enabled = false;
    }
}
