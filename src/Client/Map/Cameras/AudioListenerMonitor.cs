namespace Vantro.Client.CameraController;

/// <summary>A place from which the player may hear the scene.</summary>
public class AudioListenerMonitor : Behaviour
{
    public void RequestAudioListener()
    {
        if (CameraController.Initialized)
            CameraController.Instance.RequestAudioListener(this);
    }

    public void ReleaseAudioListener()
    {
        if (CameraController.Initialized)
            CameraController.Instance.ReleaseAudioListener(this);
    }
}
