namespace Vantro.Engine;

/// <summary>Lets the audio component of the same object act on a named event.</summary>
public sealed class AudioEventListener : Behaviour
{
    [Stored] private string eventName = "";

    public string EventName
    {
        get => eventName;
        set
        {
            AudioManager.Forget(this);
            eventName = value;
            if (IsActiveAndEnabled)
            {
                AudioManager.Hear(this);
            }
        }
    }

    protected override void OnEnabled() => AudioManager.Hear(this);

    protected override void OnDisabled() => AudioManager.Forget(this);
}
