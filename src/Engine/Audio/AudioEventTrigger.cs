namespace Vantro.Engine;

/// <summary>Posts one audio event, when it is told to or each time it is enabled.</summary>
public sealed class AudioEventTrigger : Behaviour
{
    [Stored] private string eventName = "";
    [Stored] private AudioAction action;
    [Stored] private bool postsWhenEnabled;

    public string EventName { get => eventName; set => eventName = value; }

    public AudioAction Action { get => action; set => action = value; }

    public void Post()
    {
        if (AudioManager.Instance is { } manager)
        {
            manager.Post(eventName, action, source: SceneObject);
        }
    }

    protected override void OnEnabled()
    {
        if (postsWhenEnabled)
        {
            Post();
        }
    }
}
