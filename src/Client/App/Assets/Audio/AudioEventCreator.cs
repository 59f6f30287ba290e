/*
 * Makes game events audible by subscribing one callback for each mapping in the packaged content.
 * OnStarted loads the mappings and AddEventListeners registers them, keeping each event and
 * callback in _registeredDelegates. RemoveEventListeners works through that list when the object
 * is destroyed. When an event comes, Play picks the target from the mapping's two strings.
 */
using System.Collections.Generic;

namespace Vantro.Client.Audio;

/// <summary>Lets events of the game be heard, as the content says.</summary>
public class AudioEventCreator : Behaviour
{
    public const string MappingAssetResourceName = "AudioEventMappingManager";

    /// <summary>
    /// Keeps the very delegates that were subscribed: a new lambda with the same body would not be
    /// equal, and Unsubscribe could not find it.
    /// </summary>
    readonly List<(HashedGameEvent Event, GameEventCallback Callback)> _registeredDelegates = new();
    AudioEventMappingManager? _mappingManager;

    static AudioManager? Audio => AudioManager.Instance;

    protected override void OnStarted()
    {
        _mappingManager = PackagedResources.Load<AudioEventMappingManager>(MappingAssetResourceName);
        AddEventListeners();
    }

    protected override void OnDestroyed() => RemoveEventListeners();

    void AddEventListeners()
    {
        // Keeps a repeated call from subscribing twice and playing each sound double.
        RemoveEventListeners();

        // Without content the game is silent.
        if (_mappingManager == null)
            return;

        foreach (var mapping in _mappingManager.Mappings)
        {
            GameEventCallback callback = (_, data) => Play(mapping, data);
            mapping.GameEvent.Subscribe(callback);
            _registeredDelegates.Add((mapping.GameEvent, callback));
        }
    }

    void RemoveEventListeners()
    {
        foreach (var (gameEvent, callback) in _registeredDelegates)
            gameEvent.Unsubscribe(callback);
        _registeredDelegates.Clear();
    }

    static void Play(AudioEventMapping mapping, object? data)
    {
        if (Audio == null)
            return;

        // Without a switch part the event is played and gets the data. With both strings set, the
        // event's switch turns to that part. With the part alone, the music changes, provided that
        // the scene has a controller.
        if (mapping.FabricSwitchComponent == "")
            Audio.Post(mapping.FabricEvent, AudioAction.PlaySound, data);
        else if (mapping.FabricEvent != "")
            Audio.Post(mapping.FabricEvent, AudioAction.SetSwitch, mapping.FabricSwitchComponent);
        else if (Scenes.FindAny<MusicController>() is { } music)
            music.SwitchTo(mapping.FabricSwitchComponent);
    }
}
