using System;
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>
/// The root of the sound tree, through which events reach the sounds. A game without one is silent: ask
/// <see cref="Instance"/> each time.
/// </summary>
public sealed class AudioManager : Behaviour
{
    private static readonly Dictionary<string, List<AudioEventListener>> Listeners = new(StringComparer.Ordinal);

    /// <summary>Assets by "group_child".</summary>
    private readonly Dictionary<string, SceneObject> assets = new(StringComparer.Ordinal);

    /// <summary>Null before the sound tree exists and after its end.</summary>
    public static AudioManager? Instance { get; private set; }

    /// <summary>False when nobody listens to the event.</summary>
    public bool Post(string eventName, AudioAction action = AudioAction.PlaySound, object? parameter = null, SceneObject? source = null, AudioValues? values = null)
    {
        if (action == AudioAction.StopAll)
        {
            GetComponentsInChildren<AudioComponent>(includeInactive: true).ForEach(static c => c.Stop());
            return true;
        }

        if (!Listeners.TryGetValue(eventName, out var hearing) || hearing.Count == 0)
        {
            return false;
        }

        for (var i = 0; i < hearing.Count; i++)
        {
            if (hearing[i].GetComponent<AudioComponent>() is { } component)
            {
                component.Handle(action, parameter, source, values);
            }
        }

        return true;
    }

    /// <summary>Tells a number to the sounds of an event that follow it.</summary>
    public void SetParameter(string eventName, string parameter, float value)
    {
        foreach (var listener in Listeners.GetValueOrDefault(eventName) ?? [])
        {
            Tell(listener.SceneObject, parameter, value);
        }
    }

    /// <summary>Tells a number to all sounds that follow it.</summary>
    public void SetGlobalParameter(string parameter, float value) => Tell(SceneObject, parameter, value);

    /// <summary>Lets nothing of the event be heard above this many hertz; 0 opens it again.</summary>
    public void SetFilter(string eventName, float cutoff, float seconds)
    {
        foreach (var listener in Listeners.GetValueOrDefault(eventName) ?? [])
        {
            listener.GetComponent<AudioComponent>()?.MoveTo(1, cutoff, seconds);
        }
    }

    /// <summary>A part of the tree by its name or its path.</summary>
    public AudioComponent? Find(string path)
    {
        if (path.Contains('/'))
        {
            return SceneObject.Find(path) is { } o ? o.GetComponent<AudioComponent>() : null;
        }

        return GetComponentsInChildren<AudioComponent>(includeInactive: true).Find(c => c.Name == path);
    }

    /// <summary>Puts an instantiated sound into a group, where its events can reach it. False for an unknown group.</summary>
    public bool LoadAsset(SceneObject asset, string group)
    {
        if (Find(group) is not { } parent)
        {
            return false;
        }

        var key = $"{parent.Name}_{asset.Name}";
        UnloadAsset(key);
        asset.Transform.SetParent(parent.Transform, keepWorldPlace: false);
        assets[key] = asset;
        return true;
    }

    /// <summary>Takes a sound out again, by "group_child".</summary>
    public bool UnloadAsset(string key)
    {
        if (!assets.Remove(key, out var asset))
        {
            return false;
        }

        if (asset != null)
        {
            asset.GetComponentsInChildren<AudioComponent>(includeInactive: true).ForEach(static c => c.UnloadAudio());
            Destroy(asset);
        }

        return true;
    }

    internal static void Hear(AudioEventListener listener)
    {
        if (!Listeners.TryGetValue(listener.EventName, out var hearing))
        {
            Listeners.Add(listener.EventName, hearing = []);
        }

        hearing.Add(listener);
    }

    internal static void Forget(AudioEventListener listener)
    {
        if (Listeners.TryGetValue(listener.EventName, out var hearing))
        {
            hearing.Remove(listener);
        }
    }

    private static void Tell(SceneObject part, string parameter, float value)
    {
        foreach (var follower in part.GetComponentsInChildren<AudioParameter>(includeInactive: true))
        {
            if (follower.Parameter == parameter)
            {
                follower.Set(value);
            }
        }
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(Instance, this))
        {
            Instance = null;
        }
    }
}
