using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>Members make each other's jobs shorter.</summary>
public partial class AllianceServerService
{
    bool _isFetchingJobs;

    /// <summary>Asks the others for help. Answers with the job's id.</summary>
    public void RequestJobHelp(string jobId, CallbackContainer<string>? callbacks) =>
        Ask(GameServerEndpoints.REQUEST_JOB_HELP, SyncLevel.None, new AllianceServerRequest { JobId = jobId }, Then(callbacks, _ =>
        {
            if (TryGetLocalAllianceProfile(out var alliance))
                alliance.Jobs.AddJobIdToCache(jobId);
            callbacks?.OnSuccess?.Invoke(jobId);
        }));

    public void SpeedupRequestedJob(string? jobID, CallbackContainer<AllianceProfile>? callbacks)
    {
        if (!string.IsNullOrEmpty(jobID))
            SpeedupRequestedJobs([jobID], callbacks);
    }

    /// <summary>Helps with jobs of others.</summary>
    public void SpeedupRequestedJobs(List<string>? jobIDs, CallbackContainer<AllianceProfile>? callbacks)
    {
        if (jobIDs is not { Count: > 0 } || !TryGetLocalAllianceProfile(out _))
        {
            callbacks?.OnError?.Invoke(null);
            return;
        }

        var request = new AllianceServerRequest { JobIDs = jobIDs.Where(static id => !string.IsNullOrEmpty(id)).ToList() };
        Ask(GameServerEndpoints.HELP_WITH_USER_JOBS, SyncLevel.None, request, Then(callbacks, _ => AnswerWithOwnAlliance(callbacks)));
    }

    /// <param name="callback">Gets false when nothing was fetched.</param>
    public void FetchAllianceJobHelpList(AllianceProfile? profile, Action<bool>? callback)
    {
        if (_isFetchingJobs || _localAllianceProfileId == 0)
        {
            callback?.Invoke(false);
            return;
        }

        _isFetchingJobs = true;

        // Nobody has asked for this: whoever leaves meanwhile needs no message about it.
        Ask(GameServerEndpoints.GET_JOB_HELP_INFO, SyncLevel.None, new object(), new CallbackContainer<AllianceReply>(_ => End(true), _ => End(false)), CallbackErrorHandling.LeaveToCaller);

        void End(bool isDone)
        {
            _isFetchingJobs = false;
            callback?.Invoke(isDone);
        }
    }

    void HandleJobUpdates(GSModel model)
    {
        if (!TryGetLocalAllianceProfile(out var alliance))
            return;
        alliance.UpdateJobs((AllianceJobInfoModel)model);
        _eventContainer.TriggerJobUpdated();
    }
}
