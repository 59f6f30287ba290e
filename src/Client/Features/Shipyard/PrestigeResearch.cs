using System.Collections.Generic;

namespace Vantro.Orvex.ShipConstruction;

/// <summary>The research that makes a hull famous, and how far the player is with it.</summary>
public sealed class PrestigeResearch
{
    public PrestigeResearch(long hullId)
    {
        IsPrestige = Hub.ShipConstructionManager.IsPrestigeShip(hullId);
        if (!Hub.ShipConstructionManager.TryGetPrestigeResearchNodes(hullId, out var nodes) || nodes == null)
            return;

        Nodes = nodes;
        var (researched, maximum) = GetLevel();
        Progress = new ProgressData(researched, maximum);
    }

    public bool IsPrestige { get; }
    public IList<long> Nodes { get; } = [];

    /// <summary>Null for a hull that no research belongs to.</summary>
    public ProgressData? Progress { get; }

    static ResearchService Service => OrvexApp.Service<ResearchService>();

    public void Update()
    {
        if (IsPrestige)
            Progress?.CurrentValue = GetLevel().Researched;
    }

    /// <summary>Leads to the first project that the player can work on.</summary>
    public void Open() => ResearchDirector.RequestSectionChangeToProject(Service.GetLowestValidResearchNode(Nodes));

    (int Researched, int Maximum) GetLevel()
    {
        var (researched, maximum) = (0, 0);
        Service.GetResearchLevel(Nodes, ref researched, ref maximum);
        return (researched, maximum);
    }
}
