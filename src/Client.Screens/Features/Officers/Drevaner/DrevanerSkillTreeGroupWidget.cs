/*
 * Lays out a patron's skill trees in one grid whose cells run across the trees and then down.
 * SetWidgetData presents a header for each tree and fetches its projects, which CreateSkillsRows
 * cuts into cells of three. ScrollToSkill does the same sum backwards to find a skill's cell, so
 * both must agree on SkillsInRow and on the order of the trees.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Drevaner;

public class DrevanerSkillTreeGroupWidgetContext
{
    public ResearchTreeSpec[]? SkillTrees;
}

/// <summary>A patron's trees side by side, three skills to a row of each.</summary>
public class DrevanerSkillTreeGroupWidget : Widget<DrevanerSkillTreeGroupWidgetContext>, IDataContextProvider
{
    const int SkillsInRow = 3;

    /// <summary>What stands above the columns.</summary>
    [Stored] DrevanerSkillTreeWidget[] _skillTrees = [];
    [Stored] SmartScrollerGrid _smartScrollerGrid;

    /// <summary>Moves the trees sideways where the window is too narrow for all.</summary>
    [Stored] ScrollView _columns;

    /// <summary>Row by row over all trees; a shorter one ends in empty rows.</summary>
    public static List<DrevanerSkillRowWidgetContext> CreateSkillsRows(List<List<ResearchProject?>> allSkills)
    {
        var rows = new List<DrevanerSkillRowWidgetContext>();
        // DefaultIfEmpty lets Max give 0 for no trees instead of throwing. With trees of 7 and 3
        // skills, i takes 0, 3 and 6, which makes six cells; the second tree's last two are empty.
        for (var i = 0; i < allSkills.Select(static skills => skills.Count).DefaultIfEmpty().Max(); i += SkillsInRow)
            rows.AddRange(allSkills.Select(skills => new DrevanerSkillRowWidgetContext(skills.ElementAtOrDefault(i), skills.ElementAtOrDefault(i + 1), skills.ElementAtOrDefault(i + 2))));
        return rows;
    }

    public void ScrollToSkill(ResearchProject skill)
    {
        if (m_context?.SkillTrees is not { Length: > 0 } trees || Array.FindIndex(trees, tree => tree.Id == skill.Tree?.Id) is not (>= 0 and var column))
            return;

        // Whole division finds the row: for a skill with Index 7 in column 1 of 3 trees, 7 / 3 * 3
        // + 1 is cell 7.
        _smartScrollerGrid.TryScrollToIndex(skill.Index / SkillsInRow * trees.Length + column, 0.5f, 0.5f, 0, null);
        if (column < _skillTrees.Length)
            _columns.Reveal(_skillTrees[column].UiTransform!);
    }

    /// <summary>
    /// The index is the tree's place in the context and picks its header; a tree beyond the last
    /// header still gets its cells in the grid.
    /// </summary>
    public List<ResearchProject?> SetupTreeAndFetchProjects(ResearchTreeSpec skillTree, int index)
    {
        if (index < _skillTrees.Length)
            _skillTrees[index].Present(this, skillTree);
        return Hub.ResearchManager.GetOrCreateVisibleResearchTreeProjects(skillTree) ?? [];
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _columns.HorizontalPosition = 0;
        if (m_context.SkillTrees is { Length: > 0 } trees)
            _smartScrollerGrid.ClearAndGenerateContents(DataProvider, CreateSkillsRows(trees.Select(SetupTreeAndFetchProjects).ToList()));
        else
            _smartScrollerGrid.ClearContents();
    }

    protected override void ClearWidgetData()
    {
        Array.ForEach(_skillTrees, static tree => tree.Drop());
        _smartScrollerGrid.ClearContents();
    }
}
