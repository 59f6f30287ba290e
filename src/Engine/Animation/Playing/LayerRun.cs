/*
 * Plays a LayerPlan for one animator: which state it is in, how far along, and what it blends
 * from. Advance moves the time, tells listeners, queues the clip's calls and may take a way to
 * another state. Apply then lays the sampled values over the lower layers; it relies on the time
 * and flags that Advance left, so it belongs after it in a step. Every change of state goes
 * through Enter, save for Start, which resets to the first.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>One layer of one animator as it plays.</summary>
internal sealed class LayerRun(Animator animator, LayerPlan plan, int index)
{
    /// <summary>
    /// The slots' values when the state was entered, in the order of plan.Slots. Blends start from
    /// them, and so do tracks without a key at the start.
    /// </summary>
    private readonly Vector4[] entry = new Vector4[plan.Slots.Length];
    /// <summary>
    /// Copies, because the plan is shared and a listener may keep data of its own.
    /// </summary>
    private readonly AnimatorStateListener[][] listeners = Array.ConvertAll(plan.States, static s => Copy(s.Authored.Listeners));
    private readonly AnimatorStateListener[][] groupListeners = Array.ConvertAll(plan.Groups, static g => Copy(g.Listeners));
    private int state;
    private int group = -1;
    /// <summary>Loops go on for days; in single precision they would begin to jerk, and stop at last.</summary>
    private double time;
    /// <summary>
    /// Plain seconds, untouched by the state's speed, so a blend lasts as long as authored.
    /// </summary>
    private float sinceEntry;
    private float blend;
    private double seenSince;
    /// <summary>
    /// Whether the listeners have heard of entering the current state.
    /// </summary>
    private bool told;
    private bool changed;
    /// <summary>
    /// At rest when the step began. The step that comes to rest must still write its last values.
    /// </summary>
    private bool wasAtRest;

    public LayerPlan Plan => plan;

    public IEnumerable<AnimatorStateListener> Listeners => groupListeners.Concat(listeners).SelectMany(static l => l);

    /// <summary>
    /// The bottom layer starts at full weight, whatever was authored.
    /// </summary>
    public float Weight { get; set; } = index == 0 ? 1 : plan.Weight;

    /// <summary>Nothing changes here until a parameter does.</summary>
    public bool IsAtRest { get; private set; }

    public bool IsBlending => sinceEntry < blend;

    public AnimatorStateInfo Current => InfoOf(plan.States[state]);

    public void Wake() => IsAtRest = false;

    /// <summary>What stands here comes into view.</summary>
    public void Appear() => seenSince = Clock.Time;

    /// <summary>
    /// Tells no listener that the old state ends; the next Advance announces the first one.
    /// </summary>
    public void Start()
    {
        (state, group, time, sinceEntry, blend, told) = (0, -1, 0, 0, 0, false);
        (changed, IsAtRest) = (true, false);
        Appear();
    }

    /// <summary>
    /// Takes the hash of "State" or of "Layer.State". An unknown one changes nothing and returns
    /// false.
    /// </summary>
    public bool Play(int nameHash, float normalisedTime)
    {
        var to = Array.FindIndex(plan.States, s => s.NameHash == nameHash || s.FullNameHash == nameHash);
        if (to >= 0)
        {
            // A state whose entry nobody heard of isn't reported as left either.
            if (told)
            {
                TellLeft(plan.States[to].Group);
            }

            // Enter sets the time to 0, so the wanted place is set after it: 0.5 in a state 2 long
            // gives 1. The entry is told in the next Advance.
            Enter(to, 0);
            time = normalisedTime * plan.States[to].Length;
        }

        return to >= 0;
    }

    public void Advance(float seconds)
    {
        wasAtRest = IsAtRest;
        if (wasAtRest)
        {
            changed = false;
            return;
        }

        var wasBlending = IsBlending;
        changed = !told;
        if (!told)
        {
            TellEntered();
            // Starting from -1 includes calls at time 0, as CallBetween leaves out its lower
            // bound.
            CallBetween(-1, time);
        }

        told = true;
        var at = plan.States[state];
        var before = time;
        sinceEntry += seconds;
        // When a blend ends, slots without a track in this state lose this layer's say and need
        // one more write.
        changed |= wasBlending && !IsBlending;
        var speed = SpeedOf(at);
        // An endless speed means "done at once"; without time there is nothing to multiply.
        time = at.PlaceParameter >= 0 ? (float)animator.Read(at.PlaceParameter)
            : float.IsInfinity(speed) ? at.Length
            : time + seconds * speed;
        Tell(listeners[state], static (l, a, s, i) => l.OnStateUpdated(a, s, i));
        // A place set by a parameter jumps about, so no calls are queued for what lies between.
        if (at.PlaceParameter < 0)
        {
            CallBetween(before, time);
        }

        // A call or a listener may have played another state already.
        if (ReferenceEquals(at, plan.States[state]) && told)
        {
            TakeWay(at);
        }

        at = plan.States[state];
        // A state entered just now has not yet looked at the triggers that are set already.
        IsAtRest = told && sinceEntry > 0 && !IsBlending && listeners[state].Length == 0
            && (at.PlaceParameter >= 0 || !at.Loops && (time >= at.Length || at.Authored.Clip is null && !at.LeavesByTime));
    }

    /// <summary>
    /// While blending, a slot without a track has a say too, so that it glides home and doesn't
    /// jump.
    /// </summary>
    public bool HasSay(int slot) =>
        Array.IndexOf(plan.Slots, slot) is >= 0 and var i && Weight > 0 && (plan.States[state].Tracks[i] is not null || IsBlending);

    /// <summary>
    /// Lays this layer's say in one of the animator's slots over what the layers below say. True when the value must be
    /// written: while this layer moves it, and once when its say ends.
    /// </summary>
    public bool Apply(int slot, Vector4 home, ref Vector4 value)
    {
        if (!HasSay(slot))
        {
            return changed && plan.Slots.Contains(slot);
        }

        var i = Array.IndexOf(plan.Slots, slot);
        var at = plan.States[state];
        var keys = at.Tracks[i];
        // Loops wrap: 5 in a clip 2 long samples at 1.
        var own = keys is null ? home : Sample(keys, (float)(at.Loops ? time % at.Length : time), entry[i], home);
        if (IsBlending)
        {
            own = Vector4.Lerp(entry[i], own, Easing.At(Ease.InOutQuad, sinceEntry / blend));
        }

        value = Weight >= 1 ? own : Vector4.Lerp(value, own, Weight);
        return changed || !wasAtRest;
    }

    /// <summary>
    /// Keys must be in order of time. Before the first key the value runs from the entry value at
    /// time 0; after the last it stays. With keys at 1 and 3, time 1.5 is a quarter of the way,
    /// before easing.
    /// </summary>
    private static Vector4 Sample(AnimationKey[] keys, float time, Vector4 entry, Vector4 home)
    {
        var i = 0;
        // Passing keys at exactly this time makes two keys at one time a jump, and keeps the
        // division below from having a zero span between them.
        while (i < keys.Length && keys[i].Time <= time)
        {
            i++;
        }

        if (i == keys.Length)
        {
            return ValueOf(keys[i - 1]);
        }

        var (from, start) = i == 0 ? (entry, 0) : (ValueOf(keys[i - 1]), keys[i - 1].Time);
        // Overshooting eases need the unclamped form.
        return from + (ValueOf(keys[i]) - from) * Easing.At(keys[i].Ease, (time - start) / (keys[i].Time - start));

        Vector4 ValueOf(in AnimationKey key) => key.Value.IsHome ? home : key.Value.Value;
    }

    /// <summary>
    /// Takes the first way that holds, and at most one in a step.
    /// </summary>
    private void TakeWay(StatePlan at)
    {
        foreach (var way in at.Ways)
        {
            // After is a share of the length: 0.5 in a state 2 long waits until 1. A negative one
            // doesn't wait.
            if (way.After >= 0 && time < way.After * at.Length || !animator.Holds(way.When))
            {
                continue;
            }

            // Only the way taken uses up its triggers; those of ways that fail stay set.
            animator.UseTriggers(way.When);
            TellLeft(plan.States[way.To].Group);
            // A state in view for less than BlendAfter is cut, not blended: with 0.12, one that
            // appeared 0.05 seconds ago goes at once. This is worked out before Enter restarts
            // that count.
            Enter(way.To, Clock.Time - seenSince < way.BlendAfter ? 0 : way.Blend);
            // A head start is one frame's worth, 1/60 second at a target of 60, so movement shows
            // in the first frame.
            time = plan.States[state].Authored.HasHeadStart ? 1.0 / Clock.TargetFrameRate : 0;
            TellEntered();
            told = true;
            CallBetween(-1, time);
            return;
        }
    }

    /// <summary>
    /// Tells nobody; callers run TellLeft first, while the old state is still current.
    /// </summary>
    private void Enter(int to, float blendTime)
    {
        for (var i = 0; i < entry.Length; i++)
        {
            entry[i] = animator.ReadSlot(plan.Slots[i]);
        }

        (state, time, sinceEntry, blend, told) = (to, 0, 0, blendTime, false);
        (changed, IsAtRest) = (true, false);
        Appear();
    }

    private void CallBetween(double before, double now)
    {
        var at = plan.States[state];
        if (at.Calls.Length == 0)
        {
            return;
        }

        // Counts the loop's ends passed. In a clip 2 long, going from 1.9 to 2.1 gives 1, and
        // calls after 1.9 or up to 0.1 are queued. Time that runs backwards queues none.
        var rounds = at.Loops && now >= 0 ? (int)(now / at.Length) - Math.Max((int)(before / at.Length), 0) : 0;
        foreach (var call in at.Calls)
        {
            if (rounds == 0 && call.Time > Within(before) && call.Time <= Within(now)
                || rounds > 0 && (call.Time > Within(before) || call.Time <= Within(now)))
            {
                animator.Queue(call);
            }
        }

        double Within(double t) => at.Loops && t >= 0 ? t % at.Length : t;
    }

    /// <summary>
    /// The group hears before the state on the way in, and after it on the way out. Moves within
    /// one group tell the group nothing.
    /// </summary>
    private void TellEntered()
    {
        var inside = plan.States[state].Group;
        if (inside >= 0 && inside != group)
        {
            Tell(groupListeners[inside], static (l, a, s, i) => l.OnGroupEntered(a, s, i));
        }

        group = inside;
        Tell(listeners[state], static (l, a, s, i) => l.OnStateEntered(a, s, i));
    }

    private void TellLeft(int nextGroup)
    {
        Tell(listeners[state], static (l, a, s, i) => l.OnStateLeft(a, s, i));
        if (group >= 0 && group != nextGroup)
        {
            Tell(groupListeners[group], static (l, a, s, i) => l.OnGroupLeft(a, s, i));
        }
    }

    private void Tell(AnimatorStateListener[] hearing, Action<AnimatorStateListener, Animator, AnimatorStateInfo, int> hook)
    {
        for (var i = 0; i < hearing.Length; i++)
        {
            // A listener that throws is logged, and the rest still hear.
            try
            {
                hook(hearing[i], animator, Current, index);
            }
            catch (Exception e)
            {
                Log.Exception(e, animator);
            }
        }
    }

    private static AnimatorStateListener[] Copy(AnimatorStateListener[] authored) => Array.ConvertAll(authored, static l => Cloner.CopyRecord(l));

    private float SpeedOf(StatePlan s) => s.Authored.Speed * (s.SpeedParameter < 0 ? 1 : (float)animator.Read(s.SpeedParameter));

    /// <summary>
    /// The share of the length isn't wrapped: a loop 2 long reports 2.5 at time 5.
    /// </summary>
    private AnimatorStateInfo InfoOf(StatePlan s) =>
        new(s.NameHash, s.FullNameHash, s.TagHash, (float)(time / s.Length), s.Length, SpeedOf(s), s.Loops);
}
