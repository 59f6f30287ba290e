/*
 * Keeps two sets of members, for the update and the late update, each stepped by its own
 * PeriodicLoop from the matching callback. The static methods reach the sets through the
 * singleton's Instance, and both sets are reset when it starts and when it is destroyed. The pace
 * follows from a set's DefaultCallingInterval and its number of members.
 */
namespace Vantro.Client.Core;

/// <summary>Spreads the updates of many scene objects over the frames.</summary>
public abstract class PeriodicUpdateManager<T> : MonoSingleton<T> where T : PeriodicUpdateManager<T>, new()
{
    [Stored(Optional = true)] UpdateTaskRuntimeSet _updateTaskRuntimeSet = SettingsAsset.Create<UpdateTaskRuntimeSet>();
    [Stored(Optional = true)] LateUpdateTaskRuntimeSet _lateUpdateTaskRuntimeSet = SettingsAsset.Create<LateUpdateTaskRuntimeSet>();

    readonly PeriodicLoop<IPeriodic> updates = new(static member => member.PeriodicUpdate());
    readonly PeriodicLoop<IPeriodicLate> lateUpdates = new(static member => member.PeriodicLateUpdate());

    public static void AddToLoop(IPeriodic timeSliceTarget)
    {
        Instance._updateTaskRuntimeSet.Add(timeSliceTarget);
        // Cuts a running countdown short: the next step updates a member at once, though not
        // necessarily the new one.
        Instance.updates.Hurry();
    }

    public static void AddToLateLoop(IPeriodicLate timeSliceTarget)
    {
        Instance._lateUpdateTaskRuntimeSet.Add(timeSliceTarget);
        Instance.lateUpdates.Hurry();
    }

    /// <summary>Takes something out, and never makes a manager only for that.</summary>
    public static void RemoveFromLoop(IPeriodic timeSliceTarget)
    {
        if (Initialized)
            Instance._updateTaskRuntimeSet.Remove(timeSliceTarget);
    }

    /// <inheritdoc cref="RemoveFromLoop"/>
    public static void RemoveFromLateLoop(IPeriodicLate timeSliceTarget)
    {
        if (Initialized)
            Instance._lateUpdateTaskRuntimeSet.Remove(timeSliceTarget);
    }

    protected override void Initialize() => ResetCallbacks();

    protected void ResetCallbacks()
    {
        _updateTaskRuntimeSet.Reset();
        _lateUpdateTaskRuntimeSet.Reset();
    }

    /// <summary>
    /// At frames of 0.033 seconds or less, an interval of 1 second with 10 members updates one
    /// every third frame; an interval of 0 gives everybody a turn each frame.
    /// </summary>
    protected override void OnUpdate() => updates.Step(_updateTaskRuntimeSet, _updateTaskRuntimeSet.DefaultCallingInterval);

    protected override void OnLateUpdate() => lateUpdates.Step(_lateUpdateTaskRuntimeSet, _lateUpdateTaskRuntimeSet.DefaultCallingInterval);

    protected override void OnDestroyed() => ResetCallbacks();
}
