/*
 * Lays the projects of a research tree out in a grid, picks the cells that the player may see, and
 * works out the lines between neighbouring columns. The tree lists are cached by tree id and come
 * first: building one writes a project's cell and its neighbour columns into the shared project
 * object. ResolveReferences reads those columns afterwards to choose the connections, then fills
 * in buffs, costs and a running job. The visible lists are made from the full ones and depend on
 * the player's level, so they have a cache of their own that can be emptied.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>Trees are drawn in columns of three, with lines between a project and what it requires.</summary>
public partial class ResearchService
{
    /// <summary>
    /// A tree's list runs down one column after the other, so cell / Rows is the column: cell 7
    /// lies in column 2.
    /// </summary>
    const int Rows = 3;
    const long EmptyCell = -1;

    readonly Dictionary<long, List<ResearchProject?>> _researchTrees = new();
    /// <summary>
    /// Shares its project objects with the full lists, apart from the synthetic one that may stand
    /// at the end.
    /// </summary>
    readonly Dictionary<long, List<ResearchProject?>> _visibleResearchTrees = new();

    /// <summary>Cell by cell; null for an empty one.</summary>
    [return: NotNullIfNotNull(nameof(researchTreeSpec))]
    public List<ResearchProject?>? GetOrCreateResearchTreeProjects(ResearchTreeSpec? researchTreeSpec)
    {
        if (researchTreeSpec == null)
            return null;
        if (!_researchTrees.TryGetValue(researchTreeSpec.Id, out var projects))
            _researchTrees[researchTreeSpec.Id] = projects = researchTreeSpec.Projects.Select((id, cell) => Place(researchTreeSpec, id, cell)).ToList();
        return projects;
    }

    public List<ResearchProject?>? GetOrCreateResearchTreeProjectsAtIndex(int index) => GetOrCreateResearchTreeProjects(SpecService.GetResearchTreeSpecFromIndex(index));

    /// <summary>Up to the last column that the player may see, and one project behind it that shows what comes next.</summary>
    [return: NotNullIfNotNull(nameof(researchTreeSpec))]
    public List<ResearchProject?>? GetOrCreateVisibleResearchTreeProjects(ResearchTreeSpec? researchTreeSpec)
    {
        if (researchTreeSpec == null)
            return null;
        if (!_visibleResearchTrees.TryGetValue(researchTreeSpec.Id, out var projects))
            _visibleResearchTrees[researchTreeSpec.Id] = projects = SelectVisible(researchTreeSpec, GetOrCreateResearchTreeProjects(researchTreeSpec));
        return projects;
    }

    public List<ResearchProject?>? GetOrCreateVisibleResearchTreeProjectsAtIndex(int index) =>
        GetOrCreateVisibleResearchTreeProjects(SpecService.GetResearchTreeSpecFromIndex(index));

    /// <summary>Called when the player's level has changed.</summary>
    public void ClearVisibleResearchTreeProjects() => _visibleResearchTrees.Clear();

    /// <summary>
    /// A project with a level stays visible whatever its view level is, and without a local profile
    /// nothing is hidden. Null counts as visible, so empty cells and unknown ids pass, and callers
    /// that need a real project check for it themselves.
    /// </summary>
    public bool CanViewResearchProject(ResearchProject? project) => project == null || project.CurrentLevel > 0 ||
        Services.GetRequiredService<UserProfileService>().GetLocalUserProfile() is not { } profile || profile.Level >= project.ViewLevel;

    public bool CanViewResearchProject(long projectId) => CanViewResearchProject(GetResearchProject(projectId));

    /// <summary>Once for each project, before it is shown.</summary>
    public void ResolveReferences(ResearchProject project)
    {
        if (project.HasReferences)
            return;

        // The &= below doesn't short-circuit, so the remaining requirements are still resolved
        // after one has failed.
        var isComplete = true;
        foreach (var requirement in project.Levels.SelectMany(static level => level.Requirements))
            isComplete &= Resolve(requirement);
        // Reads the TargetResearchProject of the links, so the requirements have to be resolved
        // before.
        ConnectToPrevious(project);
        ConnectToNext(project);
        for (var at = 0; at < project.Buffs.Length; at++)
        {
            project.Buffs[at] = BuffService.GetBuffDataById(project.BuffIds[at]);
            project.Buffs[at]?.UpdateRank(project.CurrentLevel);
        }

        // One unresolved requirement leaves this false, and the next call does the whole work
        // again.
        project.HasReferences = isComplete;
        UpdateResearchProjectCosts(project);
        // The job may have been reported before this object was made. Tell passed it over then,
        // but the dictionary has kept it.
        if (_activeResearchJobs.TryGetValue(project.Id, out var job))
            project.UpdateJob(job);
    }

    bool Resolve(Requirement requirement) => requirement.ResolveReference(ResourcesService, this, Services.GetRequiredService<StarbaseService>(),
        Services.GetRequiredService<AllianceStarbaseService>(), Services.GetRequiredService<FactionsService>(), Services.GetRequiredService<AllianceServerService>(),
        Services.GetRequiredService<OfficerService>(), Services.GetRequiredService<DrevanerService>(), Services.GetRequiredService<FleetService>());

    /// <summary>
    /// Only what the first level requires draws lines; requirements of later levels don't.
    /// </summary>
    static IEnumerable<Requirement> LinksOf(ResearchProject project) =>
        project.FirstLevelRequirements.Where(static requirement => requirement.Type == RequirementType.ResearchLevel);

    /// <summary>
    /// Skip takes a negative count as zero, so without the check column -1 would return the first
    /// column. A column past the end is empty, and the last one may be short.
    /// </summary>
    static List<long> Column(IList<long> cells, int column) => cells.Skip(column * Rows).Take(column < 0 ? 0 : Rows).ToList();

    /// <summary>
    /// Cell 4 is in column 1, so cells 0 to 2 become its previous projects and 6 to 8 its next
    /// ones. Empty cells stay in these lists, which makes a position in them a row.
    /// </summary>
    ResearchProject? Place(ResearchTreeSpec tree, long id, int cell)
    {
        if (id == EmptyCell || GetOrCreateResearchTreeProject(id) is not { } project)
            return null;
        project.Index = cell;
        project.PreviousProjects = Column(tree.Projects, cell / Rows - 1);
        project.NextProjects = Column(tree.Projects, cell / Rows + 1);
        return project;
    }

    List<ResearchProject?> SelectVisible(ResearchTreeSpec tree, List<ResearchProject?> projects)
    {
        var visible = projects.Select(project => CanViewResearchProject(project) ? project : null).ToList();
        // Rounds up to whole columns: a last visible cell 4 gives (4 + 3) / 3 * 3 = 6, and -1 for
        // none gives 0.
        var boundary = (visible.FindLastIndex(static project => project != null) + Rows) / Rows * Rows;
        if (visible.Count - boundary >= 2)
            visible.RemoveRange(boundary, visible.Count - boundary);

        // Empty cells count as visible and drop out here. Null means that nothing is hidden, and
        // then no teaser is added.
        var next = projects.Where(project => !CanViewResearchProject(project)).MinBy(static project => project?.ViewLevel);
        if (next != null && SpecService.TryGetResearchProjectSpec(next.Id, out var spec))
        {
            // After six cells one null is added, and the teaser lands in cell 7, the middle of the
            // next column.
            visible.AddRange(Enumerable.Repeat<ResearchProject?>(null, visible.Count % Rows + 1));
            // A separate object that isn't entered in _researchProjects, so marking it leaves the
            // real project as it is.
            var teaser = Create(next.Id, tree, spec);
            teaser.IsSynthetic = true;
            visible.Add(teaser);
        }

        return visible;
    }

    void ConnectToPrevious(ResearchProject project)
    {
        if (project.PreviousProjects.Count == 0)
        {
            project.IncomingConnection = TreeConnection.Incoming.None;
            return;
        }

        project.IncomingRequirements = LinksOf(project)
            .Where(link => link.TargetResearchProject is { } target && project.InSameTree(target) && CanViewResearchProject(target))
            .ToList();
        // A link to another column of the tree stays in IncomingRequirements but draws no line, as
        // IndexOf gives -1 for it.
        var rows = project.IncomingRequirements.Select(link => project.PreviousProjects.IndexOf(link.TargetId)).Where(static row => row >= 0).ToList();
        var (above, own, below) = Split(rows, project.Row);
        // Other projects may hang on this one in the same row, too.
        var isShared = own && OthersRequire(project.PreviousProjects[project.Row], project);
        // For a project in row 1, requirements in rows 0 and 1 give StraightSplit, and one in row
        // 2 alone gives Down.
        project.IncomingConnection = own ? above || below || isShared ? TreeConnection.Incoming.StraightSplit : TreeConnection.Incoming.Straight
            : above && below ? TreeConnection.Incoming.StraightSplit
            : below ? TreeConnection.Incoming.Down
            : above ? TreeConnection.Incoming.Up
            : TreeConnection.Incoming.None;
    }

    void ConnectToNext(ResearchProject project)
    {
        var followers = new List<(int Row, ResearchProject Follower, List<Requirement> Links)>();
        for (var row = 0; row < project.NextProjects.Count; row++)
        {
            if (project.NextProjects[row] is not EmptyCell and var id && GetResearchProject(id) is { } follower && CanViewResearchProject(follower)
                && LinksOf(follower).Where(link => link.TargetId == project.Id).ToList() is { Count: > 0 } links && CanViewResearchProject(project))
                followers.Add((row, follower, links));
        }

        if (followers.Count == 0)
        {
            project.OutgoingConnection = TreeConnection.Outgoing.None;
            return;
        }

        // The follower that asks for the lowest level of this project supplies the requirements;
        // on a tie it is the upper one.
        project.OutgoingRequirements = followers.MinBy(static next => next.Links.Min(static link => link.Level)).Links;
        var (above, own, below) = Split(followers.Select(static next => next.Row), project.Row);
        // The followers stand in one column and share their previous column, so the list of the
        // first will do.
        var isShared = own && LinksOf(followers.Find(next => next.Row == project.Row).Follower)
            .Any(link => link.TargetId != project.Id && followers[0].Follower.PreviousProjects.Contains(link.TargetId) && CanViewResearchProject(link.TargetId));
        // The order counts: for a project in row 1, followers in rows 0 and 2 give
        // StraightSplitBoth, with or without one in row 1. Up can come last because there is at
        // least one follower.
        project.OutgoingConnection = above && below ? TreeConnection.Outgoing.StraightSplitBoth
            : own && below ? TreeConnection.Outgoing.StraightSplitDown
            : own && above ? TreeConnection.Outgoing.StraightSplitUp
            : own ? isShared ? TreeConnection.Outgoing.StraightSplit : TreeConnection.Outgoing.Straight
            : below ? TreeConnection.Outgoing.Down
            : TreeConnection.Outgoing.Up;
    }

    static (bool Above, bool Own, bool Below) Split(IEnumerable<int> rows, int own) => rows.Aggregate(default((bool Above, bool Own, bool Below)),
        (found, row) => (found.Above || row < own, found.Own || row == own, found.Below || row > own));

    /// <summary>
    /// EmptyCell is ruled out before the lookup, which would log an error for it.
    /// </summary>
    bool OthersRequire(long required, ResearchProject project) => GetResearchProject(required) is { } target && target.NextProjects.Exists(id =>
        id != EmptyCell && id != project.Id && CanViewResearchProject(id) && GetResearchProject(id) is { } other && LinksOf(other).Any(link => link.TargetId == required));
}
