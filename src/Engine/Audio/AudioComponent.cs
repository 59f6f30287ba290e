using System;
using System.Collections.Generic;
using System.Globalization;

namespace Vantro.Engine;

/// <summary>A part of the sound tree. Its volume counts for all below it.</summary>
public abstract class AudioComponent : Behaviour
{
    [Stored] private float volume = 1;
    [Stored] private bool isMuted;

    public float Volume { get => volume; set => volume = value; }

    public bool IsMuted { get => isMuted; set => isMuted = value; }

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
                    product *= part.isMuted ? 0 : part.volume;
                }
            }

            return product;
        }
    }

    /// <param name="source">Where it sounds; null for everywhere.</param>
    public abstract void Play(SceneObject? source = null);

    public abstract void Stop();

    /// <summary>Makes the samples of everything below ready, so that the first sound isn't late.</summary>
    public virtual void LoadAudio() => Parts().ForEach(static p => p.LoadAudio());

    /// <summary>Gives the samples back.</summary>
    public virtual void UnloadAudio() => Parts().ForEach(static p => p.UnloadAudio());

    protected virtual void SetPaused(bool paused) => Parts().ForEach(p => p.SetPaused(paused));

    protected virtual void SwitchTo(string part) { }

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

    internal void Handle(AudioAction action, object? parameter, SceneObject? source)
    {
        switch (action)
        {
            case AudioAction.PlaySound:
                Play(source);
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
            case AudioAction.SetSwitch:
                SwitchTo(parameter as string ?? "");
                break;
        }
    }
}
