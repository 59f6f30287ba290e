/*
 * Sends a heartbeat at once when started and hands the same method to the scheduler to repeat,
 * with _inProgress keeping a second request from going out while one is unanswered.
 */
using System;

namespace Vantro.OrvexPlatform.Services;

// Tells the server now and then that the player is still there.
public partial class AccountService
{
    static readonly string HEARTBEAT_TASK_KEY = "heartbeat";

    bool _inProgress;
    int _periodicHeartbeatInterval = None;

    /// <summary>Seconds between two heartbeats.</summary>
    public int PeriodicHeartbeatInterval
    {
        get => _periodicHeartbeatInterval;
        set
        {
            _periodicHeartbeatInterval = value;
            Scheduler?.AddPeriodicTask(HEARTBEAT_TASK_KEY, value, Heartbeat, true);
        }
    }

    public void StartHeartbeat(int heartbeatIntervalSeconds)
    {
        if (Scheduler == null)
            return;
        Heartbeat(null);
        PeriodicHeartbeatInterval = heartbeatIntervalSeconds;
    }

    public void StopHeartbeat() => Scheduler?.RemovePeriodicTask(HEARTBEAT_TASK_KEY);

    public void Heartbeat(Action? onComplete)
    {
        // A beat that finds another on its way sends nothing, yet still calls onComplete so that
        // its caller isn't left waiting.
        if (_inProgress)
        {
            onComplete?.Invoke();
            return;
        }
        _inProgress = true;
        Dispatcher.DispatchRequest(CreateFormRequest(GamePlatformEndpoints.HEARTBEAT, [GetMasterSessionId(), GetInstanceSessionId()]), _ =>
        {
            // Cleared whether or not the request succeeded; otherwise one failure would stop later
            // beats.
            _inProgress = false;
            onComplete?.Invoke();
        }, null, CallbackErrorHandling.HandleError);
    }
}
