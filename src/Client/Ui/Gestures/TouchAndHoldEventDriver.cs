using Vantro.Engine;
using Vantro.Engine.Input;

namespace Vantro.Client.Utils;

/// <summary>Gives a long press on the scene to the nearest object under the finger. Stands on the camera.</summary>
public class TouchAndHoldEventDriver : Behaviour
{
    const float AllowedMovement = 10;

    [Stored] int maskToUse = Layers.All;

    /// <summary>Seconds that the finger has to rest.</summary>
    [Stored] public float HoldDuration = 0.5f;

    LongPressRecognizer _pressRecognizer = null!;
    Camera cameraToUse = null!;

    protected override void OnCreated()
    {
        cameraToUse = GetComponent<Camera>()!;
        _pressRecognizer = new LongPressRecognizer(HoldDuration, AllowedMovement);
        _pressRecognizer.Recognized += PressDetected;
    }

    protected override void OnEnabled() => Gestures.Add(_pressRecognizer);

    protected override void OnDisabled() => Gestures.Remove(_pressRecognizer);

    void PressDetected(LongPressRecognizer gesture)
    {
        if (cameraToUse == null)
            return;

        var held = ColliderEventBroadcaster.Under(gesture.StartPosition, cameraToUse, maskToUse);
        if (held != null)
            held.OnButtonHeld.Invoke();
    }
}
