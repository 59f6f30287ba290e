/*
 * Builds tweens from closures and keeps those that play in one shared list. The factories pass
 * their tween to Play, and Step then moves the listed ones that stand outside of sequences before
 * it drops what is done or has joined one. Start values are read at a tween's first move and not
 * when it is made, so it sets out from wherever the object is by then. The object is kept as
 * Target, through which Kill finds its tweens.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>Starts tweens. Each plays by itself unless it is put into a <see cref="Sequence"/> in the same frame.</summary>
public static class Tweens
{
    private static readonly List<Tween> Playing = [];

    /// <summary>
    /// Only lists the tween. It first moves in a later Step, so options, a target or a place in a
    /// sequence can still be set on the result.
    /// </summary>
    public static T Play<T>(T tween) where T : Tween
    {
        Playing.Add(tween);
        return tween;
    }

    public static Sequence Sequence() => Play(new Sequence());

    public static ValueTween Delay(float seconds, Action? then = null)
    {
        var tween = new ValueTween(seconds, static _ => { });
        if (then is not null)
        {
            // Runs on completion, also through Complete, but not after Kill.
            tween.OnComplete(then);
        }

        return Play(tween);
    }

    /// <summary>Goes from one number to another.</summary>
    public static ValueTween Value(float from, float to, float seconds, Action<float> show) =>
        Play(new ValueTween(seconds, t => show(from + (to - from) * t)));

    /// <summary>From where the value is when the tween starts.</summary>
    public static ValueTween To(Func<Vector3> get, Action<Vector3> set, Vector3 to, float seconds)
    {
        // Shared by both closures: the begin action fills it just before the first share is shown.
        var from = Vector3.Zero;
        return Play(new ValueTween(seconds, t => set(from + (to - from) * t), () => from = get()));
    }

    public static ValueTween Move(Transform o, Vector3 to, float seconds) => To(o, () => o.Position, v => o.Position = v, to, seconds);

    public static ValueTween MoveLocal(Transform o, Vector3 to, float seconds) => To(o, () => o.LocalPosition, v => o.LocalPosition = v, to, seconds);

    public static ValueTween Move(RectTransform o, Vector2 to, float seconds) =>
        To(o, () => new(o.AnchoredPosition, 0), v => o.AnchoredPosition = new(v.X, v.Y), new(to, 0), seconds);

    public static ValueTween Scale(Transform o, Vector3 to, float seconds) => To(o, () => o.LocalScale, v => o.LocalScale = v, to, seconds);

    public static ValueTween Turn(Transform o, Quaternion to, float seconds)
    {
        var from = Quaternion.Identity;
        return For(o, new(seconds, t => o.LocalRotation = Quaternion.Slerp(from, to, t), () => from = o.LocalRotation));
    }

    public static ValueTween Fade(IFades o, float to, float seconds)
    {
        var from = 0f;
        // If the fading thing is no EngineObject the target is null, and the tween doesn't end
        // with it.
        return For(o as EngineObject, new(seconds, t => o.Opacity = from + (to - from) * t, () => from = o.Opacity));
    }

    public static ValueTween Tint(IColored o, Color to, float seconds)
    {
        var from = default(Color);
        return For(o as EngineObject, new(seconds, t => o.Color = Vector4.Lerp(from, to, t), () => from = o.Color));
    }

    /// <summary>Knocks the size.</summary>
    /// <param name="elasticity">How far it swings beyond its own size on the way back: 1 as far as the knock.</param>
    public static ValueTween PunchScale(Transform o, Vector3 by, float seconds, int swings = 5, float elasticity = 1)
    {
        var home = Vector3.One;
        // Linear, as the formula shapes the motion itself; the default ease would crowd the swings
        // towards the start.
        return For(o, new ValueTween(seconds, t =>
        {
            // A swing is half a wave. With 5 of them, t = 0.1 gives 0.9 of the knock and t = 0.3
            // gives -0.7, which elasticity scales. The factor 1 - t leads back home.
            var swing = MathF.Sin(t * MathF.PI * swings) * (1 - t);
            o.LocalScale = home + by * (swing < 0 ? swing * elasticity : swing);
        }, () => home = o.LocalScale).With(Ease.Linear));
    }

    /// <summary>Trembles around the place and calms down.</summary>
    public static ValueTween Shake(Transform o, Vector3 strength, float seconds, int tremblesASecond = 20)
    {
        var seed = o.InstanceId;
        return Swing(o, seconds, t =>
        {
            var step = t * seconds * tremblesASecond;
            // The end of one step and the start of the next have the same seed, so the path
            // doesn't jump. At 20 a second over 1 second, t = 0.26 is step 5.2: a fifth of the way
            // from point 5 to point 6, times 0.74.
            var (a, b) = (new Dice(seed + (int)step).OnSphere(), new Dice(seed + (int)step + 1).OnSphere());
            // Starts and ends at rest.
            return strength * Vector3.Lerp(step < 1 ? default : a, b, step - (int)step) * (1 - t);
        });
    }

    /// <summary>Ends all tweens of an object where they are.</summary>
    public static void Kill(EngineObject target)
    {
        for (var i = 0; i < Playing.Count; i++)
        {
            if (ReferenceEquals(Playing[i].Target, target))
            {
                // Only marks it as done. Step takes it out of the list, so the indices here stay
                // valid.
                Playing[i].Kill();
            }
        }
    }

    internal static void Step()
    {
        // What starts during the step waits for the next frame.
        var count = Playing.Count;
        for (var i = 0; i < count; i++)
        {
            if (!Playing[i].IsInSequence)
            {
                Guard.Run(Playing[i], static t => t.Step());
            }
        }

        // Waits until the loop is over, as removing earlier would shift the entries still to be
        // stepped.
        Playing.RemoveAll(static t => t.IsDone || t.IsInSequence);
    }

    /// <summary>
    /// Drops them without ending them: no completion action runs, and IsDone stays as it was.
    /// </summary>
    internal static void Clear() => Playing.Clear();

    private static ValueTween To(Transform o, Func<Vector3> get, Action<Vector3> set, Vector3 to, float seconds)
    {
        var tween = To(get, set, to, seconds);
        tween.Target = o;
        return tween;
    }

    private static ValueTween Swing(Transform o, float seconds, Func<float, Vector3> offset)
    {
        var home = Vector3.Zero;
        return For(o, new ValueTween(seconds, t => o.LocalPosition = home + offset(t), () => home = o.LocalPosition).With(Ease.Linear));
    }

    private static ValueTween For(EngineObject? target, ValueTween tween)
    {
        tween.Target = target;
        return Play(tween);
    }
}
