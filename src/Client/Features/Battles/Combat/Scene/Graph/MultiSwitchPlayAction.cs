/*
 * Compares the task's parameter value with a list of numbers and applies the task's audio action
 * to the sound at the same index. The blackboard value is taken first, since the search reads
 * _parameterValue. Without a match, without a sound name at that index, or with an action beyond
 * ResumeSound, nothing is played, and the task still ends.
 */
using System;

namespace Vantro.Client.VFX;

/// <summary>Plays one of several sounds, by a number.</summary>
public class MultiSwitchPlayAction : AudioTask
{
    const float Tolerance = 1e-5f;

    [Stored] string[] _fabricEvents = [];

    /// <summary>The number for each of them.</summary>
    [Stored] float[] _triggerValues = [];

    public override string Info => "Play one of several sounds";

    protected override void OnExecute()
    {
        TakeBlackboardValue();
        Play(FindPlace());
        EndAction();
    }

    void Play(SceneObject? place)
    {
        // The tolerance grows with the stored number: 0.00001 up to 1, but 0.01 at 1000. The first
        // match wins.
        var index = Array.FindIndex(_triggerValues, value => MathF.Abs(value - _parameterValue) <= Tolerance * Math.Max(1, MathF.Abs(value)));
        if (index < 0 || index >= _fabricEvents.Length || _fabricEvents[index] is not { Length: > 0 } fabricEvent || _eventAction > AudioAction.ResumeSound)
            return;

        if (IsRehearsal)
            FabricTreePoolEvents.TriggerFabricEvent(fabricEvent);
        else if (_eventAction != AudioAction.PlaySound)
            After(_eventTriggerDelay, () => Post(fabricEvent, _eventAction, null, place));
        else if (Definitions is { } definitions)
            PostWhenLoaded(definitions, fabricEvent, place);
        else
            Debug.LogError("MultiSwitchPlayAction " + fabricEvent + " ERROR, no AudioDefinitions found!");
    }
}
