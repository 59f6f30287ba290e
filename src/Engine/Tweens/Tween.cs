using System;

namespace Vantro.Engine;

/// <summary>
/// Something that changes over a time and then is done. It starts by itself in the next frame; its options can be set until
/// then. It ends with its target. Yield it in a routine to wait for its end.
/// </summary>
public abstract class Tween : IWait
{
    private int rounds = 1;
    private bool startTold;

    /// <summary>The time of one round, in seconds.</summary>
    public abstract float Duration { get; }

    /// <summary>Seconds played, over all rounds.</summary>
    public double Elapsed { get; private set; }

    public float TimeScale { get; set; } = 1;

    /// <summary>Goes on while the game's own time stands still or runs slowly.</summary>
    public bool UsesUnscaledTime { get; set; }

    /// <summary>The tween ends with this object, and nothing more is written.</summary>
    public EngineObject? Target { get; set; }

    public bool IsPaused { get; set; }

    public bool IsDone { get; private set; }

    public bool KeepWaiting => !IsDone;

    /// <summary>Steps of a sequence are moved by it and not by the frame.</summary>
    internal bool IsInSequence { get; set; }

    private bool GoesBack { get; set; }

    private float Total => rounds < 0 ? float.PositiveInfinity : Duration * rounds;

    private event Action? Started;

    private event Action? Updated;

    private event Action? Completed;

    private event Action? Ended;

    /// <summary>Plays several times; below 0 without end.</summary>
    public Tween Repeat(int times, bool backAndForth = false)
    {
        (rounds, GoesBack) = (times, backAndForth);
        return this;
    }

    public Tween EndsWith(EngineObject target)
    {
        Target = target;
        return this;
    }

    public Tween OnStart(Action action)
    {
        Started += action;
        return this;
    }

    public Tween OnUpdate(Action action)
    {
        Updated += action;
        return this;
    }

    /// <summary>Called when it has played to its end.</summary>
    public Tween OnComplete(Action action)
    {
        Completed += action;
        return this;
    }

    /// <summary>Jumps to a time and plays on from there.</summary>
    public void Goto(float time)
    {
        if (!IsDone)
        {
            MoveTo(time);
        }
    }

    /// <summary>Jumps to the end, as if it had played.</summary>
    public void Complete()
    {
        if (!IsDone)
        {
            MoveTo(rounds < 0 ? Duration : Total);
            End(completed: true);
        }
    }

    /// <summary>Ends it where it is.</summary>
    public void Kill()
    {
        if (!IsDone)
        {
            End(completed: false);
        }
    }

    /// <summary>Shows the state at a time within one round.</summary>
    protected abstract void Show(float time);

    /// <summary>Notes from where it starts, once.</summary>
    protected virtual void Begin() { }

    private protected virtual void OnEnded() { }

    internal void Step()
    {
        if (!IsPaused && !IsDone)
        {
            MoveTo(Elapsed + (UsesUnscaledTime ? Clock.UnscaledDelta : Clock.Delta) * TimeScale);
        }
    }

    private void MoveTo(double elapsed)
    {
        if (Target is not null && Target.IsDestroyed)
        {
            End(completed: false);
            return;
        }

        if (!startTold)
        {
            startTold = true;
            Begin();
            Started?.Raise();
        }

        Elapsed = Math.Clamp(elapsed, 0, Total);
        var isOver = Elapsed >= Total;
        var round = Duration <= 0 ? 0 : (int)(Elapsed / Duration);
        round = isOver ? Math.Max(rounds - 1, 0) : round;
        var time = isOver ? Duration : (float)(Elapsed - (double)round * Duration);
        Show(GoesBack && round % 2 == 1 ? Duration - time : time);
        Updated?.Raise();
        if (isOver && !IsInSequence)
        {
            End(completed: true);
        }
        else if (isOver)
        {
            Completed?.Raise();
            Completed = null;
        }
    }

    private void End(bool completed)
    {
        if (IsDone)
        {
            return;
        }

        IsDone = true;
        if (completed)
        {
            Completed?.Raise();
        }

        OnEnded();
        Ended?.Raise();
    }
}
