using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Audio;

/// <summary>Changes the music by the names of its pieces, and lets the player turn it off.</summary>
public class MusicController : MuteController<MusicController>
{
    const float ReloadFade = 0.2f;
    const float LongestFade = 5;

    /// <summary>What lies over a piece of music, such as the threat of a place.</summary>
    const string LayerEvent = "music_layer";

    /// <summary>The switch whose children are the pieces; it hears the event of the music.</summary>
    [Stored] AudioSwitch _musicComp;

    /// <summary>Pieces that are heard once, while the music waits.</summary>
    const string MomentEvent = "music_moment";

    /// <summary>What is heard over the pieces or in their place.</summary>
    [Stored] AudioSwitch[] _layers = [];

    /// <summary>Films have music of their own, which plays while all other rests.</summary>
    [Stored] AudioGroup[] _films = [];

    /// <summary>Scenes for developers have no account.</summary>
    [Stored] bool _waitsForPlayer = true;

    readonly Dictionary<string, MusicResource> _topLevelMusicResources = new();
    string _musicEventName = "";
    string _currentName = "";
    string _tryingToSwitchToName = "";
    MusicResource? _currentResource;
    MusicResource? _currentTransResource;
    Routine? _switchHandle;
    bool _deviceHasMusicPlaying;

    public AudioSwitch MusicComponent => _musicComp;

    /// <summary>
    /// Something else has the player's ear, such as a film. The music rests and then goes on where it was, and the player's own choice stays
    /// what it is, also when the game ends meanwhile.
    /// </summary>
    public bool DeviceHasMusicPlaying
    {
        get => _deviceHasMusicPlaying;
        set
        {
            _deviceHasMusicPlaying = value;
            UpdateMute();
        }
    }

    protected override string MuteSettingKey => "options/mute_music_setting";
    protected override AudioComponent[] Muted => [_musicComp, .. _layers, .. _films];
    static AudioManager? Audio => AudioManager.Instance;

    public static void PlayMoment(string piece)
    {
        if (Audio != null)
            Audio.Post(MomentEvent, AudioAction.SetSwitch, piece);
    }

    /// <summary>The last of several requests counts. What lay over the piece before ends with it.</summary>
    /// <param name="switchName">A piece of the music.</param>
    public void SwitchTo(string switchName)
    {
        if (Audio != null)
            Audio.Post(LayerEvent, AudioAction.StopSound);
        if (switchName == _tryingToSwitchToName)
            return;

        _tryingToSwitchToName = switchName;
        this.SafeStartCoroutine(Switch(switchName), ref _switchHandle);
    }

    /// <summary>Music that nobody hears rests, and costs nothing.</summary>
    public void UpdateMute()
    {
        foreach (var part in _layers.Prepend(_musicComp))
            part.IsResting = Mute || _deviceHasMusicPlaying;
    }

    /// <summary>An empty name in the list of transitions stands for every piece.</summary>
    public bool IsTransitionValid(string fromName, string toName)
    {
        if (_musicComp.Transitions.Any(way => Leads(way, fromName, toName)))
            return true;

        Debug.LogError("Cannot find music transition from " + fromName + " to " + toName);
        return false;
    }

    protected override void Initialize()
    {
        foreach (var piece in _musicComp.Transform.Children)
            if (piece.SceneObject.GetComponent<MusicResource>() is { } resource)
                _topLevelMusicResources[piece.SceneObject.Name] = resource;
        if (_musicComp.GetComponent<AudioEventListener>() is { } listener)
            _musicEventName = listener.EventName;
        base.Initialize();
    }

    protected override void OnApplicationPrepareReload()
    {
        this.SafeStopCoroutine(ref _switchHandle);
        _musicComp.Stop(ReloadFade);
        (_tryingToSwitchToName, _currentName) = ("", "");
    }

    protected override void Apply(bool mute)
    {
        base.Apply(mute);
        UpdateMute();
    }

    static bool Leads(AudioTransition way, string from, string to) => (way.From == from || way.From == "") && (way.To == to || way.To == "");

    IEnumerator Switch(string switchName)
    {
        // Another piece may be asked for in the same frame.
        yield return null;

        if (_currentName == switchName && _musicComp.IsActive
            || _currentName != "" && !IsTransitionValid(_currentName, switchName)
            || !_topLevelMusicResources.TryGetValue(switchName, out var next))
        {
            _tryingToSwitchToName = "";
            yield break;
        }

        var way = Array.Find(_musicComp.Transitions, way => Leads(way, _currentName, switchName));
        var between = way == null ? null : _topLevelMusicResources.GetValueOrDefault(way.Via);
        var missing = between == null ? 1 : 2;
        next.LoadAndAttachAll(_ => missing--);
        if (between != null)
            between.LoadAndAttachAll(_ => missing--);

        // Before the player is known nobody can say whether music is wanted.
        while (missing > 0 || _waitsForPlayer && !UserPrefs.HasUserKey)
            yield return null;
        Read();

        // Where a piece can't be had the one before goes on.
        if (next.Resource.HasFailed)
        {
            _tryingToSwitchToName = "";
            yield break;
        }

        Audio.OrNull()?.Post(_musicEventName, AudioAction.SetSwitch, switchName);
        var left = new[] { _currentResource, _currentTransResource };
        (_currentName, _currentResource, _currentTransResource) = (switchName, next, between);
        foreach (var resource in left)
            if (resource != null)
                this.StartRoutine(WaitForUnload(resource));
        _tryingToSwitchToName = "";
    }

    /// <summary>A piece that is wanted again while it fades out stays.</summary>
    IEnumerator WaitForUnload(MusicResource resource)
    {
        yield return null;
        // Without a device nothing ever fades out.
        for (var left = LongestFade; left > 0 && resource != null && resource.IsActive; left -= Clock.Delta)
            yield return null;
        if (resource != null && resource != _currentResource && resource != _currentTransResource && resource.SceneObject.Name != _tryingToSwitchToName)
            resource.UnloadAndDetachAll();
    }
}
