/*
 * Holds the project contexts of one research tree and remembers which project is selected.
 * UpdateContext rebuilds the list for a tree and listens to each project in it. A request from one
 * of them is stored in SelectedProject and passed on with the position alone, so listeners read
 * the project from here.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Factions;

/// <summary>The projects of one faction, and the one that the player looks at.</summary>
public class FactionStoreBuffsListContext
{
    List<FactionResearchProjectContext> _factionResearchProjects = [];

    public HubEvent<Vector3> OnInfoPanelRequestedEvent;

    public ResearchTreeSpec? ResearchTreeSpec { get; private set; }
    public List<FactionResearchProjectContext> FactionResearchProjectContexts => _factionResearchProjects;
    public ResearchProject? SelectedProject { get; set; }

    public void UpdateContext(ResearchTreeSpec tree)
    {
        // The old contexts are let go before the list is replaced, as they can't be reached
        // through it afterwards.
        _factionResearchProjects.ForEach(UnsubscribeResearchProjectContext);
        ResearchTreeSpec = tree;
        // Entries of -1 are skipped, and OfType drops nulls: [12, -1, 15] with null found for 15
        // leaves one context.
        _factionResearchProjects = [.. tree.Projects.Where(static id => id != -1).Select(Hub.ResearchManager.GetResearchProject).OfType<ResearchProject>()
            .Select(static project => new FactionResearchProjectContext(project))];
        foreach (var project in _factionResearchProjects)
        {
            project.CreateContext();
            project.OnInfoPanelRequestedEvent += OnInfoPanelRequestedEventHandler;
        }
    }

    /// <summary>The player looks at it from now on.</summary>
    public FactionResearchProjectContext? GetResearchProject(long projectId)
    {
        var found = _factionResearchProjects.Find(project => project.ResearchProject.Id == projectId);
        if (found != null)
            SelectedProject = found.ResearchProject;
        return found;
    }

    public List<long> GetAllMilitaryMightsByLevel() => ResearchProjectUtils.GetAllMilitaryMightsByLevel(SelectedProject);

    public void UnsubscribeResearchProjectContext(FactionResearchProjectContext project) => project.OnInfoPanelRequestedEvent -= OnInfoPanelRequestedEventHandler;

    public void OnInfoPanelRequestedEventHandler(ResearchProject project, Vector3 position)
    {
        // Has to come before the Raise, since FactionBuffListViewController reads SelectedProject
        // while handling the event.
        SelectedProject = project;
        OnInfoPanelRequestedEvent.Raise(position);
    }
}
