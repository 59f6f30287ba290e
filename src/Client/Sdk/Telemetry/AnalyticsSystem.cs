using System.Collections.Generic;
using System.Globalization;

namespace Vantro.Client.Core;

/// <summary>The game's way to its analytics: every operation reports one event and returns at once.</summary>
public partial class AnalyticsSystem
{
    /// <summary>Seconds between two reports of the connection.</summary>
    public const float ConnectionMetricsTickRate = 30;

    const int _maxQueue = 100;

    readonly bool _useQueue;
    readonly Queue<(AnalyticsTarget Target, string EventName, Dictionary<string, object?> Args)> _payloadQueue = new(_maxQueue);

    /// <param name="useQueue">Gathers the events and hands them on when the section changes.</param>
    public AnalyticsSystem(bool useQueue = false)
    {
        _useQueue = useQueue;
        if (!useQueue)
            return;

        SectionManager.Leaving += SectionManagerOnOnLeaveSection;
        LifecycleManagerEvents.LifecycleQuitEvent += ProcessQueue;
    }

    /// <summary>The publisher's analytics know this device by it; null before they have answered for the first time.</summary>
    public string? DeviceToken => AnalyticsPackage.AnalyticsApi?.GetDeviceToken();

    public void PostEvent(AnalyticsTarget target, string eventName, Dictionary<string, object?> args)
    {
        if (!_useQueue)
        {
            PostEventInternal(target, eventName, args);
            return;
        }

        _payloadQueue.Enqueue((target, eventName, args));
        if (_payloadQueue.Count >= _maxQueue)
            ProcessQueue();
    }

    static void PostEventInternal(AnalyticsTarget target, string eventName, Dictionary<string, object?> args)
    {
        if (target != AnalyticsTarget.Vantro)
            AnalyticsPackage.AnalyticsEventApi?.TrackCustomEvent(eventName, args, EventPriority.High);
    }

    void ProcessQueue()
    {
        while (_payloadQueue.TryDequeue(out var payload))
            PostEventInternal(payload.Target, payload.EventName, payload.Args);
    }

    CheckFeedback SectionManagerOnOnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase == SectionLeavePhases._02_Deactivate)
            ProcessQueue();
        return CheckFeedback.Ignore;
    }

    /// <summary>What every report of the player's actions begins with.</summary>
    Dictionary<string, object?> StartWithHeader(string actionType)
    {
        var args = StartWithTime(actionType);
        args.Add("page_name", SectionManager.Current.ToString());
        return args;
    }

    Dictionary<string, object?> StartWithTime(string actionType) => new()
    {
        ["time"] = Clock.Source.GetUtcNow().DateTime.ToString("G", CultureInfo.InvariantCulture),
        ["time_since_boot"] = ((float)Clock.UnscaledTime).ToString("G7", CultureInfo.InvariantCulture),
        ["device_token"] = DeviceToken,
        ["action"] = actionType
    };
}
