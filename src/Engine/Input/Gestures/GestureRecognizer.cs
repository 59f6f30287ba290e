using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Input;

/// <summary>
/// Looks for one kind of movement among the touches. It works while it is registered with <see cref="Gestures"/>. A recogniser
/// takes the touches that it needs when they begin and is told only of those from then on.
/// </summary>
public abstract class GestureRecognizer
{
    private readonly List<Func<Touch, bool>> validators = [];
    private readonly List<Touch> changed = [];
    private readonly Predicate<Touch> isNew;
    private GestureState state;

    protected GestureRecognizer() => isNew = touch => touch.Phase == TouchPhase.Began && IsValid(touch);

    /// <summary>Touches that begin outside of it don't count. In units of <see cref="Gestures.Scale"/>; null for the whole screen.</summary>
    public Rect? Boundary { get; set; }

    /// <summary>
    /// Setting a recognised state raises the recogniser's event. After <see cref="GestureState.Recognized"/> and
    /// <see cref="GestureState.FailedOrEnded"/> the recogniser starts anew.
    /// </summary>
    public GestureState State
    {
        get => state;
        protected set
        {
            state = value;
            if (value is GestureState.Recognized or GestureState.RecognizedAndStillRecognizing)
            {
                RaiseRecognized();
            }

            if (value is GestureState.Recognized or GestureState.FailedOrEnded)
            {
                Reset();
            }
        }
    }

    /// <summary>Where the first tracked touch began, also for a while after the gesture.</summary>
    public Vector2 StartPosition { get; private set; }

    /// <summary>The middle of the tracked touches, also after the gesture.</summary>
    public Vector2 Position { get; private set; }

    protected List<Touch> Tracked { get; } = [];

    /// <summary>A touch counts only when every validator says so. A validator that is there already isn't added again.</summary>
    public void AddValidator(Func<Touch, bool> validator)
    {
        if (!validators.Contains(validator))
        {
            validators.Add(validator);
        }
    }

    /// <summary>Forgets the touches and waits for new ones.</summary>
    public virtual void Reset()
    {
        state = GestureState.Possible;
        Tracked.Clear();
    }

    /// <summary>Picks those of the new touches that the gesture needs into <see cref="Tracked"/>.</summary>
    /// <returns>Whether it took any.</returns>
    protected abstract bool TouchesBegan(IReadOnlyList<Touch> touches);

    protected abstract void TouchesMoved(IReadOnlyList<Touch> touches);

    protected abstract void TouchesEnded(IReadOnlyList<Touch> touches);

    protected abstract void RaiseRecognized();

    /// <summary>Runs in each frame in which the gesture has touches.</summary>
    protected virtual void TimePassed() { }

    /// <summary>The middle of the tracked touches now.</summary>
    protected Vector2 Middle()
    {
        var sum = Vector2.Zero;
        foreach (var touch in Tracked)
        {
            sum += touch.Position;
        }

        return sum / Math.Max(1, Tracked.Count);
    }

    internal void Step(IReadOnlyList<Touch> touches)
    {
        if (Collect(touches, isNew))
        {
            if (Tracked.Count == 0)
            {
                StartPosition = Position = changed[0].StartPosition;
            }

            TouchesBegan(changed);
        }

        if (Tracked.Count > 0)
        {
            Position = Middle();
        }

        if (Collect(Tracked, static t => t.Phase != TouchPhase.Began && t.Delta != Vector2.Zero))
        {
            TouchesMoved(changed);
        }

        if (Tracked.Count > 0)
        {
            TimePassed();
        }

        if (Collect(Tracked, static t => t.HasEnded))
        {
            TouchesEnded(changed);
        }
    }

    private bool Collect(IReadOnlyList<Touch> from, Predicate<Touch> wanted)
    {
        changed.Clear();
        for (var i = 0; i < from.Count; i++)
        {
            if (wanted(from[i]))
            {
                changed.Add(from[i]);
            }
        }

        return changed.Count > 0;
    }

    private bool IsValid(Touch touch)
    {
        if (Boundary is { } area && !area.Contains(touch.Position / Gestures.Scale))
        {
            return false;
        }

        foreach (var validator in validators)
        {
            if (!validator(touch))
            {
                return false;
            }
        }

        return true;
    }
}
