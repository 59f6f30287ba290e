namespace Vantro.Client.Effects;

/// <summary>Turns its object so that it lies flat in the picture that the player sees, whichever camera takes it.</summary>
public class LookAtMainCam : Behaviour
{
    protected override void OnStarted() => Face();

    /// <summary>The camera has moved by then.</summary>
    protected override void OnLateUpdate() => Face();

    void Face()
    {
        var camera = CameraUtility.CurrentPrimaryCamera;
        camera = camera != null ? camera : Camera.Main;
        if (camera != null)
            Transform.Rotation = Turns.Look(camera.Transform.Forward, camera.Transform.Up);
    }
}
