using System;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Moves something smoothly through places of the scene, once each time it is played.</summary>
public abstract class KeyedPath : Behaviour
{
    /// <summary>The place on the path by the share of the time.</summary>
    [Stored] protected Curve _lerpSmooth = Curve.EaseInOut(0, 0, 1, 1);

    /// <summary>The share of the whole path that is done in a second.</summary>
    [Stored] public float interpolationSpeed = 0.1f;

    /// <summary>Goes on by itself after each frame. Otherwise its owner lets it.</summary>
    [Stored] public bool autoPlay;
    [Stored] public bool playing;
    [Stored] public bool playForward;

    /// <summary>The share of the time that is over.</summary>
    public float lerp { get; protected set; }

    public Action? OnComplete { get; set; }

    protected abstract int KeyCount { get; }

    public virtual void Play(bool forward) => (playing, playForward, lerp) = (true, forward, 0);

    public void TickSpline(float deltaTime)
    {
        if (playing)
            ForceLerp(lerp + interpolationSpeed * deltaTime);
    }

    /// <summary>Goes to this share of the time.</summary>
    public void ForceLerp(float t)
    {
        lerp = Math.Clamp(t, 0, 1);
        MoveTo(_lerpSmooth.At(playForward ? lerp : 1 - lerp));
        if (lerp < 1)
            return;

        playing = false;
        OnComplete?.Invoke();
    }

    protected override void OnLateUpdate()
    {
        if (autoPlay)
            TickSpline(Clock.Delta);
    }

    protected abstract void MoveTo(float place);

    protected abstract Vector3 KeyPosition(int index);

    /// <summary>The outer keys of a path that isn't closed only shape its ends.</summary>
    /// <param name="second">The second of the four keys that count there.</param>
    protected Vector3 Evaluate(float place, bool isClosed, out int second, out float along)
    {
        var distance = Math.Clamp(place, 0, 1) * (isClosed ? KeyCount : KeyCount - 3);
        var segment = (int)distance;
        along = distance - segment;
        second = Wrap(isClosed ? segment : segment + 1);
        return CatmullRom.At(along, KeyPosition(Wrap(second - 1)), KeyPosition(second), KeyPosition(Wrap(second + 1)), KeyPosition(Wrap(second + 2)));
    }

    protected int Wrap(int index) => CatmullRom.Wrap(index, KeyCount);
}
