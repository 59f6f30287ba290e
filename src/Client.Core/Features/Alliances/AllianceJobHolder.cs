using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>The jobs for which members of an alliance have asked for help, and which of them the player can still help.</summary>
public class AllianceJobHolder
{
    static readonly HashSet<JobType> _allowedJobTypes =
        [JobType.ShipConstruction, JobType.ShipRefit, JobType.Research, JobType.StarbaseConstruction, JobType.RepairFleet, JobType.ShipScrap];

    /// <summary>The ids stand in the order in which they came.</summary>
    List<string> _existingJobIDs = [];
    string? _localUserID;

    public Dictionary<string, AllianceJobInfo> AllJobs { get; } = new();

    /// <summary>The jobs of all other members.</summary>
    public Dictionary<string, AllianceJobInfo> MemberJobs { get; } = new();

    /// <summary>The alliance has told of them: before, nobody knows who has asked already.</summary>
    public bool IsKnown { get; private set; }

    /// <summary>Whether there was anything to help with at the last update.</summary>
    public bool HasHelpableJobs { get; private set; }

    /// <param name="helpLimit">How many may help with a job.</param>
    public void UpdateJobs(AllianceJobInfoModel model, string currentUserID, int helpLimit)
    {
        (HasHelpableJobs, _localUserID) = (false, currentUserID);
        if (model == null)
            return;

        IsKnown = true;
        foreach (var (id, job) in model.Jobs)
        {
            AllJobs[id] = job;
            AddJobIdToCache(id);
            if (job.JobUserID != currentUserID)
                MemberJobs[id] = job;
            HasHelpableJobs |= IsJobHelpable(id, helpLimit);
        }

        foreach (var id in AllJobs.Keys.Where(id => !IsWanted(id)).ToList())
        {
            AllJobs.Remove(id);
            MemberJobs.Remove(id);
        }

        _existingJobIDs = _existingJobIDs.FindAll(AllJobs.ContainsKey);

        bool IsWanted(string id) => model.Jobs.ContainsKey(id) && !IsDue(id);
    }

    /// <summary>The player has asked for help: the list that says so comes later.</summary>
    public void AddJobIdToCache(string jobID)
    {
        if (!_existingJobIDs.Contains(jobID))
            _existingJobIDs.Add(jobID);
    }

    public void RemoveJobIdFromCache(string jobID) => _existingJobIDs.Remove(jobID);
    public bool IsJobInHelpList(string jobID) => _existingJobIDs.Contains(jobID);
    public bool TryGetJobDetailByJobID(string jobID, [NotNullWhen(true)] out AllianceJobInfo? job) => AllJobs.TryGetValue(jobID, out job);

    public bool TryGetHelpersByJobID(string jobID, out int numberOfHelpers)
    {
        var isKnown = AllJobs.TryGetValue(jobID, out var job);
        numberOfHelpers = job?.UserIDs?.Count ?? 0;
        return isKnown;
    }

    public bool IsUserInHelperList(string jobID) => AllJobs.TryGetValue(jobID, out var job) && job.UserIDs?.Contains(_localUserID) == true;
    public bool IsDue(string jobID) => AllJobs.TryGetValue(jobID, out var job) && job.JobCompletionTime <= DateTimeUtils.UtcNow;

    public bool IsJobHelpable(string jobId, int allianceHelpLimit)
    {
        if (IsUserInHelperList(jobId) || IsDue(jobId))
            return false;
        return !AllJobs.TryGetValue(jobId, out var job) || job.JobUserID != _localUserID && (job.UserIDs?.Count ?? 0) < allianceHelpLimit;
    }

    public int GetRequestHelpJobCount(int allianceHelpLimit) => MemberJobs.Keys.Count(id => IsJobHelpable(id, allianceHelpLimit));
    public bool IsJobTypeAllowed(JobType jobType) => _allowedJobTypes.Contains(jobType);
}
