namespace Vantro.Client.Core;

/// <summary>Answers a shared event while it is enabled.</summary>
public class RuntimeEventListener : Behaviour
{
    [Stored] public RuntimeEvent Event;
    [Stored] public EngineEvent Response = new();

    public virtual void OnEventRaised() => Response.Invoke();

    protected override void OnEnabled() => Event.AddListener(this);

    protected override void OnDisabled() => Event.RemoveListener(this);
}
