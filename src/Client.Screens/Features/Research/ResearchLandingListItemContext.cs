using System.Collections.Generic;

namespace Vantro.Orvex.Research;

/// <summary>A tree, and the research in it that is done first.</summary>
public class ResearchLandingListItemContext(ResearchTreeSpec researchTreeSpec)
{
    public ResearchLandingListItemContext(ResearchTreeSpec researchTreeSpec, ResearchProject? activeResearchProject) : this(researchTreeSpec) => ActiveResearchProject = activeResearchProject;

    public ResearchTreeSpec ResearchTreeSpec => researchTreeSpec;

    /// <summary>Null when nothing is being researched.</summary>
    public ResearchProject? ActiveResearchProject { get; private set; }

    /// <summary>What it will do; null for a project without effects.</summary>
    public BuffUpgradeData? BuffUpgradeData { get; private set; }

    public void SetActiveResearchProject(ResearchProject? researchProject)
    {
        ActiveResearchProject = researchProject;
        BuffUpgradeData = ResearchProjectUtils.GetCurrentUpgradeData(researchProject);
    }

    public List<long> GetAllMilitaryMightsByLevel() => ResearchProjectUtils.GetAllMilitaryMightsByLevel(ActiveResearchProject);
}
