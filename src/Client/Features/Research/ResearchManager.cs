using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Research;

/// <summary>Research trees, and how far the player has got with them.</summary>
[NotBuilt]
public class ResearchManager
{
    public ResearchTreeSpec GetDefaultResearchTree() => null;
    public ResearchTreeSpec GetDefaultResearchTreeForType(ResearchTreeType type) => null;

    /// <summary>Of one project, or of several together.</summary>
    public void GetResearchLevel(long nodeId, ref int researched, ref int maximum)
    {
    }

    /// <inheritdoc cref="GetResearchLevel(long, ref int, ref int)"/>
    public void GetResearchLevel(IList<long> nodeIds, ref int researched, ref int maximum)
    {
    }

    public void OnApplicationReload()
    {
    }
}
