using Vantro.Engine.Input;

namespace Vantro.Engine.Ui;

/// <summary>Turns input into events for the elements. It sits on the object of the <see cref="EventSystem"/>, which runs one at a time.</summary>
public abstract class InputModule : Behaviour
{
    protected EventSystem Events => GetComponent<EventSystem>()!;

    public virtual bool IsSupported => true;

    /// <summary>Whether it wants to take over now.</summary>
    public virtual bool ShouldActivate => IsActiveAndEnabled;

    public virtual void Activate() { }

    public virtual void Deactivate() { }

    /// <summary>Runs in each frame, for inactive modules too.</summary>
    public virtual void UpdateModule() { }

    /// <summary>Runs in each frame in which it is the active one.</summary>
    public abstract void Process();

    /// <summary>Whether a touch that begins belongs to the elements, though none may lie there any more.</summary>
    public virtual bool Owns(Touch touch) => false;
}
