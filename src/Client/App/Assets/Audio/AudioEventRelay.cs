namespace Vantro.Client.Audio;

/// <summary>Lets controls and animations of a template be heard: they call it with the name of an audio event.</summary>
public class AudioEventRelay : Behaviour
{
    public void PlayMiddlewareEvent(string eventName)
    {
        if (AudioManager.Instance != null)
            AudioManager.Instance.Post(eventName);
    }
}
