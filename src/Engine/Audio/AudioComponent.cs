using System;
using System.Collections.Generic;
using System.Globalization;

namespace Vantro.Engine;

/// <summary>A part of the sound tree. Its volume counts for all below it.</summary>
public abstract class AudioComponent : Behaviour
{
    private const float Hearing = 18000;

    [Stored] private float volume = 1;
    [Stored] private bool isMuted;

    /// <summary>The way from one balance to another: from, to, and the share done.</summary>
    private (float Volume, float Cutoff, float GoalVolume, float GoalCutoff, float Seconds, double Start) way = (1, 0, 1, 0, 0, 0);

    public float Volume { get => volume; set => volume = value; }

    public bool IsMuted { get => isMuted; set => isMuted = value; }

    /// <summary>What an <see cref="AudioParameter"/> makes of its volume.</summary>
    public float Loudness { get; set; } = 1;

    /// <summary>What such a parameter makes of the speed.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Plays or still fades out.</summary>
    public abstract bool IsActive { get; }

    /// <summary>What is left of the volume after all parts above had their say.</summary>
    public float VolumeInTree
    {
        get
        {
            var product = 1f;
            for (var t = Transform; t is not null; t = t.Parent)
            {
                if (t.SceneObject.GetComponent<AudioComponent>() is { } part)
                {
                    product *= part.isMuted ? 0 : part.volume * part.Loudness * part.Balance.Volume;
                }
            }

            return product;
        }
    }

    /// <summary>The lowest of all limits above it, in hertz; 0 for none.</summary>
    public float CutoffInTree
    {
        get
        {
            var lowest = 0f;
            for (var t = Transform; t is not null; t = t.Parent)
            {
                if (t.SceneObject.GetComponent<AudioComponent>() is { } part && part.Balance.Cutoff is > 0 and var own)
                {
                    lowest = lowest > 0 ? Math.Min(lowest, own) : own;
                }
            }

            return lowest;
        }
    }

    private (float Volume, float Cutoff) Balance
    {
        get
        {
            var share = way.Seconds > 0 ? (float)Math.Clamp((Clock.Time - way.Start) / way.Seconds, 0, 1) : 1;
            // An open filter is one at the limit of hearing.
            var cutoff = share >= 1 ? way.GoalCutoff : float.Lerp(Open(way.Cutoff), Open(way.GoalCutoff), share);
            return (float.Lerp(way.Volume, way.GoalVolume, share), cutoff);

            static float Open(float cutoff) => cutoff > 0 ? cutoff : Hearing;
        }
    }

    /// <param name="source">Where it sounds; null for everywhere.</param>
    /// <param name="values">How it is to sound this time.</param>
    public abstract void Play(SceneObject? source = null, AudioValues? values = null);

    /// <param name="fadeOut">Seconds in place of its own.</param>
    public abstract void Stop(float? fadeOut = null);

    /// <summary>Makes the samples of everything below ready, so that the first sound isn't late.</summary>
    public virtual void LoadAudio() => Parts().ForEach(static p => p.LoadAudio());

    /// <summary>Gives the samples back.</summary>
    public virtual void UnloadAudio() => Parts().ForEach(static p => p.UnloadAudio());

    protected virtual void SetPaused(bool paused) => Parts().ForEach(p => p.SetPaused(paused));

    protected virtual void SwitchTo(string part) { }

    protected virtual void SetPreset(string name, bool on) { }

    /// <summary>Becomes as loud and as muffled as a balance of all parts wants it.</summary>
    internal void MoveTo(float goalVolume, float goalCutoff, float seconds)
    {
        var now = Balance;
        way = (now.Volume, now.Cutoff, goalVolume, goalCutoff, seconds, Clock.Time);
    }

    /// <summary>The parts directly below.</summary>
    protected List<AudioComponent> Parts()
    {
        var parts = new List<AudioComponent>();
        foreach (var child in Transform.Children)
        {
            if (child.SceneObject.GetComponent<AudioComponent>() is { } part)
            {
                parts.Add(part);
            }
        }

        return parts;
    }

    internal void Handle(AudioAction action, object? parameter, SceneObject? source, AudioValues? values)
    {
        switch (action)
        {
            case AudioAction.PlaySound:
                Play(source, values);
                break;
            case AudioAction.StopSound:
                Stop();
                break;
            case AudioAction.PauseSound or AudioAction.ResumeSound:
                SetPaused(action == AudioAction.PauseSound);
                break;
            case AudioAction.SetVolume:
                Volume = Convert.ToSingle(parameter, CultureInfo.InvariantCulture);
                break;
            case AudioAction.SetPitch:
                Speed = Convert.ToSingle(parameter, CultureInfo.InvariantCulture);
                break;
            case AudioAction.AddPreset or AudioAction.RemovePreset:
                SetPreset(parameter as string ?? "", action == AudioAction.AddPreset);
                break;
            case AudioAction.SetSwitch:
                SwitchTo(parameter as string ?? "");
                break;
        }
    }
}
