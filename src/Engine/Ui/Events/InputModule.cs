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

    /// <summary>Whether keys may lead to a control. A tutorial keeps them from all that it doesn't show.</summary>
    public virtual bool Offers(Selectable control) => true;

    /// <summary>Invites more than whatever had the focus before.</summary>
    protected internal const int Calls = int.MaxValue;

    /// <summary>How well the keys begin at a control, for somebody who has chosen none: at the highest, or the first of these in reading order. Null for not at all.</summary>
    /// <param name="isAsked">The player has pressed a key that needs one.</param>
    public virtual int? Invites(Selectable control, bool isAsked) => 0;

    /// <summary>The row of a list in which a control stands, and what that row is about. The focus goes with it. Null for a control that is in none.</summary>
    public virtual (Transform Row, object About)? RowOf(Selectable control) => null;
}
