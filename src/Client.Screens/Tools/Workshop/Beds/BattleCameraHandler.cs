using System;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Tools;

/// <summary>
/// Gives a developer the camera of a fight, while it is enabled: one finger or the mouse moves it over the ground, two fingers or the wheel bring it nearer.
/// </summary>
public sealed class BattleCameraHandler : Behaviour
{
    [Stored] float PanSpeed = 50;

    /// <summary>Degrees for a centimetre between two fingers, and for a notch of the wheel.</summary>
    [Stored] float ZoomSpeedTouch = 5;
    [Stored] float ZoomSpeedMouse = 5;

    /// <summary>The field of view, in degrees.</summary>
    [Stored] Vector2 ZoomBounds = new(5, 80);

    public void Toggle() => Enabled = !Enabled;

    protected override void OnEnabled() => LetOthersLead(false);

    protected override void OnDisabled() => LetOthersLead(true);

    protected override void OnUpdate()
    {
        var fingers = Touches.All.Where(static touch => !touch.IsIndirect).ToList();
        if (fingers is [{ Phase: TouchPhase.Moved } finger])
            Pan(-finger.Delta / Screen.Size);
        else if (fingers is [var a, var b])
            Zoom((Vector2.Distance(a.Position, b.Position) - Vector2.Distance(a.PreviousPosition, b.PreviousPosition)) / Touches.PixelsPerCm, ZoomSpeedTouch);
        Zoom(Mouse.Scroll.Y, ZoomSpeedMouse);
    }

    /// <param name="way">As a share of the picture.</param>
    void Pan(Vector2 way) => Camera.Main!.Transform.Position += new Vector3(way.X, 0, way.Y) * PanSpeed;

    void Zoom(float offset, float speed)
    {
        if (offset != 0)
            Camera.Main!.FieldOfView = Math.Clamp(Camera.Main.FieldOfView - offset * speed, ZoomBounds.X, ZoomBounds.Y);
    }

    static void LetOthersLead(bool on)
    {
        if (Scenes.FindAny<ReplayCamera>() is { } replay)
            replay.Enabled = on;
    }
}
