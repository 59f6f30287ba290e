/*
 * Answers each lookup of an alliance resource with false and null, through one shared instance, so
 * callers must check the result before they use the data.
 */
using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Alliances;

/// <summary>The station that an alliance shares.</summary>
[NotBuilt]
public class AllianceStarbaseManager
{
    public static AllianceStarbaseManager Instance { get; } = new();

    public bool TryGetAllianceResourceData(long resourceId, out ResourceData resourceData)
    {
        resourceData = null;
        return false;
    }
}
