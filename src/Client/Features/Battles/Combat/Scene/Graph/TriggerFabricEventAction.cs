/*
 * Carries out one audio request, chosen by _eventAction and two flags. OnExecute takes the
 * blackboard value first, as later steps read _parameterValue, then either schedules a mixer
 * snapshot or calls Request. In a rehearsal Request triggers at most the plain event; otherwise it
 * posts custom values or lets Change turn the action into a post or a call to the AudioManager.
 * The task ends at once and doesn't wait for a delayed transition.
 */
namespace Vantro.Client.VFX;

/// <summary>One request to the sound tree: a sound, a change of one, a number that sounds follow, or another balance of all.</summary>
public class TriggerFabricEventAction : AudioTask
{
    const string Unset = "_UnSet_";
    const string PresetsEvent = "DynamicMixer";

    /// <summary>Moves to another balance, and does nothing else.</summary>
    [Stored] bool _snapshotTransition;
    [Stored] string _fabricEvent = Unset;

    /// <summary>The mixer of a balance, the event whose number or filter is set, or a global switch.</summary>
    [Stored] string _customEventORSwitchORGlobalName = Unset;

    /// <summary>The name of the balance, number, switch or preset.</summary>
    [Stored] string _parameterOrSwitchName = "Parameter";

    /// <summary>How long a filter takes to close or open.</summary>
    [Stored] float _dpsTime;
    [Stored] bool _playWithCustomValues;

    // How it is played then. What isn't given stays as the sound has it.
    [Stored(Optional = true)] BlackboardParameter<float>? _volume;
    [Stored(Optional = true)] BlackboardParameter<float>? _volumeRandomization;
    [Stored(Optional = true)] BlackboardParameter<float>? _fadeInTime;
    [Stored(Optional = true)] BlackboardParameter<float>? _fadeOutTime;
    [Stored(Optional = true)] BlackboardParameter<float>? _pitch;
    [Stored(Optional = true)] BlackboardParameter<float>? _pitchRandomization;
    [Stored(Optional = true)] BlackboardParameter<float>? _pan2D;
    [Stored(Optional = true)] BlackboardParameter<float>? _minDistance;
    [Stored(Optional = true)] BlackboardParameter<float>? _maxDistance;
    [Stored(Optional = true)] BlackboardParameter<float>? _delaySamples;

    public override string Info => "Sound " + _fabricEvent;

    protected override void OnExecute()
    {
        TakeBlackboardValue();
        if (_snapshotTransition)
            After(_eventTriggerDelay, MoveToSnapshot);
        else
            Request(FindPlace());
        EndAction();
    }

    /// <summary>
    /// Here _parameterValue is the time that the transition takes, and it is read when this runs,
    /// not when it is scheduled. A missing mixer or snapshot leaves the balance as it is.
    /// </summary>
    void MoveToSnapshot() => PackagedResources.Load<AudioMixer>(_customEventORSwitchORGlobalName)?.FindSnapshot(_parameterOrSwitchName)?.TransitionTo(_parameterValue);

    void Request(SceneObject? place)
    {
        if (IsRehearsal)
        {
            // Custom values let the event through whatever the action is, but the values
            // themselves aren't passed on in a rehearsal.
            if (_playWithCustomValues || _eventAction <= AudioAction.ResumeSound)
                FabricTreePoolEvents.TriggerFabricEvent(_fabricEvent);
            return;
        }

        // With custom values Change is skipped, so no switch, preset or parameter is set, whatever
        // _eventAction says.
        if (_playWithCustomValues)
            Post(_fabricEvent, AudioAction.PlaySound, null, place, CustomValues());
        else
            Change(place);
        // This step needs the AudioDefinitions, and is left out without them.
        if (_eventAction <= AudioAction.ResumeSound && Definitions is { } definitions)
            PostWhenLoaded(definitions, _fabricEvent, place);
    }

    void Change(SceneObject? place)
    {
        var manager = AudioManager.Instance;
        // Volume, pitch, pan and fade-in are changed by posting the event with just that one value
        // filled in. An action that has no case here changes nothing.
        switch (_eventAction)
        {
            case AudioAction.SetVolume or AudioAction.SetVolumeProperty:
                Post(_fabricEvent, AudioAction.PlaySound, null, place, new AudioValues { Volume = _parameterValue });
                break;
            case AudioAction.SetPitch or AudioAction.SetPitchProperty:
                Post(_fabricEvent, AudioAction.PlaySound, null, place, new AudioValues { Pitch = _parameterValue });
                break;
            case AudioAction.SetPan:
                Post(_fabricEvent, AudioAction.PlaySound, null, place, new AudioValues { Pan = _parameterValue });
                break;
            case AudioAction.SetFadeIn:
                Post(_fabricEvent, AudioAction.PlaySound, null, place, new AudioValues { FadeIn = _parameterValue });
                break;
            case AudioAction.SetSwitch:
                Post(_fabricEvent, AudioAction.SetSwitch, _parameterOrSwitchName, null);
                break;
            // The preset's name goes as the parameter of the fixed mixer event, so _fabricEvent
            // plays no part.
            case AudioAction.AddPreset or AudioAction.RemovePreset:
                Post(PresetsEvent, _eventAction, _parameterOrSwitchName, null);
                break;
            // This differs from SetSwitch only in the event that it is posted to: the custom name
            // in place of _fabricEvent.
            case AudioAction.SetGlobalSwitch:
                Post(_customEventORSwitchORGlobalName, AudioAction.SetSwitch, _parameterOrSwitchName, null);
                break;
            // Without an AudioManager the guard fails, no other case fits, and the switch does
            // nothing. The same holds for the two cases below.
            case AudioAction.SetParameter when manager != null:
                manager.SetParameter(_customEventORSwitchORGlobalName, _parameterOrSwitchName, _parameterValue);
                break;
            case AudioAction.SetGlobalParameter when manager != null:
                manager.SetGlobalParameter(_parameterOrSwitchName, _parameterValue);
                break;
            case AudioAction.SetFilter when manager != null:
                manager.SetFilter(_customEventORSwitchORGlobalName, _parameterValue, _dpsTime);
                break;
        }
    }

    /// <summary>
    /// A parameter that isn't stored gives null, which is not the same as a stored 0. The delay is
    /// a number of samples, cut to a whole one and divided by the mixer's rate: at a rate of 48000,
    /// 24000 samples give 0.5. The cast of the rate to float keeps that fraction.
    /// </summary>
    AudioValues CustomValues() => new()
    {
        Volume = _volume?.Value, VolumeSpread = _volumeRandomization?.Value, FadeIn = _fadeInTime?.Value, FadeOut = _fadeOutTime?.Value, Pitch = _pitch?.Value,
        PitchSpread = _pitchRandomization?.Value, Pan = _pan2D?.Value, Near = _minDistance?.Value, Range = _maxDistance?.Value,
        Delay = _delaySamples == null ? null : (int)_delaySamples.Value / (float)Mixer.Rate
    };
}
