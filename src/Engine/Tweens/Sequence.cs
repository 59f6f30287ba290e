using System;
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>Tweens one after another or over each other, played as one. Its calls run once, however often it repeats.</summary>
public sealed class Sequence : Tween
{
    private readonly List<(float Start, Tween Tween)> steps = [];
    private float duration;
    private float lastStart;
    private float time;

    public override float Duration => duration;

    /// <summary>Behind everything so far.</summary>
    public Sequence Append(Tween tween) => Insert(duration, tween);

    /// <summary>Together with the step before.</summary>
    public Sequence Join(Tween tween) => Insert(lastStart, tween);

    /// <summary>Adds it at a time from the sequence's start.</summary>
    public Sequence Insert(float start, Tween tween)
    {
        tween.IsInSequence = true;
        var at = steps.FindLastIndex(s => s.Start <= start) + 1;
        steps.Insert(at, (start, tween));
        lastStart = start;
        duration = Math.Max(duration, start + tween.Duration);
        return this;
    }

    public Sequence Wait(float seconds)
    {
        duration += seconds;
        return this;
    }

    public Sequence Call(Action action) => Append(new ValueTween(0, static _ => { }).OnStart(action));

    protected override void Show(float now)
    {
        // All steps on the way are shown, those behind us in the order in which they let go.
        var (from, to, forward) = (Math.Min(time, now), Math.Max(time, now), now >= time);
        time = now;
        for (var n = 0; n < steps.Count; n++)
        {
            var (start, tween) = steps[forward ? n : steps.Count - 1 - n];
            if (start <= to && start + tween.Duration >= from)
            {
                tween.Goto(now - start);
            }
        }
    }

    private protected override void OnEnded() => steps.ForEach(static s => s.Tween.Kill());
}
