using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

/// <summary>Which jobs the members of an alliance help each other with.</summary>
[NotBuilt]
public class AllianceJobHolder
{
    public bool IsJobTypeAllowed(JobType type) => false;
    public bool IsJobInHelpList(string jobId) => false;

    public bool TryGetHelpersByJobID(string jobId, out int helpers)
    {
        helpers = 0;
        return false;
    }
}
