/*
 * Edits the research of a template as rows that hold two positions: a tree in _trees, and a
 * project within that tree. SetPrefab fills _trees, SetupItem turns it into the options of a row,
 * Find goes from a research id to the two positions, and Chosen goes back from a row to its
 * project. The trees and their projects must keep their order while rows point into them.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.PlayerTemplate.UI;

/// <summary>The research of a template, out of the trees that every laboratory has.</summary>
public class PlayerTemplateResearchGroup : PlayerTemplateGroupObject<PlayerTemplateResearch, PlayerTemplateModel.Research>
{
    const string Category = "research";

    /// <summary>
    /// Takes the number of the tree, the number of the project and the project's name. Both numbers
    /// are positions plus 1, so the second project of the first tree begins with "1.2 - ".
    /// </summary>
    [Stored] string _researchNameFormat = "{0}.{1} - {2}";

    CachedService<SpecService> _specService;
    List<(string Name, List<ResearchProject> Projects)> _trees = [];

    public override object RetrieveData() => new PlayerTemplateModel.ResearchesObject { data = AllEntries() };

    /// <summary>
    /// Trees without projects are dropped, so each tree that can be chosen has a first project to
    /// select. The tree numbers in the project names count only the trees that are kept.
    /// </summary>
    protected override void SetPrefab() => _trees = [.. _specService.Required.GetResearchTreeSpecsOfType(ResearchTreeType.Standard)
        .Select(static tree => (Localize("research_tree_name_{0}", tree.IdRefs.LocaId), (Hub.ResearchManager.GetOrCreateResearchTreeProjects(tree) ?? []).OfType<ResearchProject>().ToList()))
        .Where(static tree => tree.Item2.Count > 0)];

    protected override void SetupItem(PlayerTemplateResearch item) => item.Setup([.. _trees.Select((tree, t) =>
        (tree.Name, (IReadOnlyList<string>)[.. tree.Projects.Select((project, p) => string.Format(_researchNameFormat, t + 1, p + 1,
            Localize("research_project_name_{0}", project.IdRefs.LocaId)))]))]);

    protected override PlayerTemplateModel.Research[] EntriesOf(PlayerTemplateModel model) => model.researches.data;
    protected override bool IsListed(PlayerTemplateModel.Research entry) => Find(entry).Tree >= 0;

    protected override void Show(PlayerTemplateResearch item, PlayerTemplateModel.Research entry)
    {
        var (tree, project) = Find(entry);
        item.SetValue(tree, project, entry);
    }

    protected override PlayerTemplateModel.Research EntryOf(PlayerTemplateResearch item) =>
        new() { researchId = Chosen(item).Id, level = item.Level, completeDependencies = item.CompletesDependencies };

    protected override void OnItemChanged(int id)
    {
        // A project can rise as far as it has levels. The row cuts its own level to this limit, so
        // it must be set before the base class handles the change: a row at level 10 that moves to
        // a project with 5 levels drops to 5.
        Items[id].SetMaxLevel(Chosen(Items[id]).Levels.Count);
        base.OnItemChanged(id);
    }

    static string Localize(string identifier, long id) => LocaleUtilities.Localize(new LocaleTextContext(identifier, Category) { IdentifierParameters = [id] }, false, false);

    ResearchProject Chosen(PlayerTemplateResearch item) => _trees[item.TreeId].Projects[item.SelectionId];

    (int Tree, int Project) Find(PlayerTemplateModel.Research entry)
    {
        var tree = _trees.FindIndex(tree => tree.Projects.Exists(project => project.Id == entry.researchId));
        // The tree is checked before it is used as an index, so an unknown id gives (-1, -1). If
        // several trees hold the project, the first of them counts.
        return (tree, tree < 0 ? -1 : _trees[tree].Projects.FindIndex(project => project.Id == entry.researchId));
    }
}
