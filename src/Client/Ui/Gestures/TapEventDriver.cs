namespace Vantro.Client.Utils;

/// <summary>Gives a tap on the scene to the nearest object under the finger, and has the mouse show where there is one. Stands on the camera.</summary>
public class TapEventDriver : SceneCursor
{
    [Stored] int _hitMask = Layers.All;

    /// <summary>Seconds that a tap may take.</summary>
    [Stored] float _tapMaxDuration = 0.5f;

    /// <summary>Centimetres that the finger may move during a tap.</summary>
    [Stored] float _tapMaxAllowedDelta = 10;

    TapRecognizer TapRecognizer => field ??= new TapRecognizer(_tapMaxDuration, _tapMaxAllowedDelta);
    Camera CameraToUse => Beside(ref field);

    protected override void OnCreated()
    {
        TapRecognizer.AddValidator(RaycastTouchValidator.RayCastBlockersNotValid);
        TapRecognizer.Recognized += TapDetected;
        Hub.TapEventDriver = this;
    }

    protected override void OnEnabled() => Gestures.Add(TapRecognizer);

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Gestures.Remove(TapRecognizer);
    }

    protected override CursorManager.CursorType Find() =>
        ColliderEventBroadcaster.Under(Mouse.Position, CameraToUse, _hitMask) == null ? CursorManager.CursorType.None : CursorManager.CursorType.Choose;

    void TapDetected(TapRecognizer gesture)
    {
        if (CameraToUse == null)
            return;

        var tapped = ColliderEventBroadcaster.Under(gesture.StartPosition, CameraToUse, _hitMask);
        if (tapped != null)
            tapped.OnClick.Invoke();
    }
}
