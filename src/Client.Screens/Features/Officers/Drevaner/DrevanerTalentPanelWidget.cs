namespace Vantro.Orvex.Drevaner;

/// <summary>What a patron is known for.</summary>
public class DrevanerTalentPanelWidget : Widget<Officer>, IResearchProjectViewController
{
    [Stored] DynamicListContainer _talentsList;

    public void ResolveReferences(ResearchProject project) => Hub.ResearchManager.ResolveReferences(project);

    /// <summary>Opens a project among the patron's skills.</summary>
    public void OpenProjectPopup(ResearchProject project)
    {
    }

    protected override void OnDidBindContext() => _talentsList.ClearAndGenerateContents(this, Hub.ResearchManager.GetOrCreateCommanderTalents(m_context));

    protected override void OnAboutToReleaseContext() => _talentsList.ClearContents();
}
