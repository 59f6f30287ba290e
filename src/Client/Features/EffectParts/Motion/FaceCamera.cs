namespace Vantro.Client.Effects;

/// <summary>Turns its object to the main camera, the one that was there when it began.</summary>
public class FaceCamera : LookAtCamera
{
    protected override void OnStarted() => TargetCamera = Camera.Main;
}
