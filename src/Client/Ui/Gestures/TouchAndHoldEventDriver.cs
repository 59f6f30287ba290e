namespace Vantro.Client.Utils;

/// <summary>Gives a long press on the scene to the nearest object under the finger. Stands on the camera.</summary>
public class TouchAndHoldEventDriver : Behaviour
{
    const float AllowedMovement = 10;

    [Stored] int maskToUse = Layers.All;

    /// <summary>Seconds that the finger has to rest.</summary>
    [Stored] public float HoldDuration = 0.5f;

    LongPressRecognizer PressRecognizer => field ??= new LongPressRecognizer(HoldDuration, AllowedMovement);
    Camera CameraToUse => Beside(ref field);

    protected override void OnCreated()
    {
        PressRecognizer.Recognized += PressDetected;
    }

    protected override void OnEnabled() => Gestures.Add(PressRecognizer);

    protected override void OnDisabled() => Gestures.Remove(PressRecognizer);

    void PressDetected(LongPressRecognizer gesture)
    {
        if (CameraToUse == null)
            return;

        var held = ColliderEventBroadcaster.Under(gesture.StartPosition, CameraToUse, maskToUse);
        if (held != null)
            held.OnButtonHeld.Invoke();
    }
}
