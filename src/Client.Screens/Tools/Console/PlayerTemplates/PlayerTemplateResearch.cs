using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.PlayerTemplate.UI;

/// <summary>A research project of a template: first its tree is chosen, then the project.</summary>
public class PlayerTemplateResearch : PlayerTemplateGroupItem
{
    [Stored] Dropdown _groupList;
    [Stored] Toggle _completeDependencies;

    /// <summary>The projects of each tree.</summary>
    IReadOnlyList<IReadOnlyList<string>> _listOptions = [];

    public int TreeId => _groupList.SelectedIndex;
    public bool CompletesDependencies => _completeDependencies.IsOn;

    public void Setup(IReadOnlyList<(string Tree, IReadOnlyList<string> Projects)> trees)
    {
        _listOptions = [.. trees.Select(static tree => tree.Projects)];
        _groupList.SetPlainOptions(trees.Select(static tree => tree.Tree), 0);
        Setup(_listOptions[0]);
    }

    public override void ResetData(int id, Action<int> onRemoved, Action<int> onValueChanged)
    {
        _groupList.SelectedIndex = 0;
        Setup(_listOptions[0]);
        _completeDependencies.IsOn = false;
        base.ResetData(id, onRemoved, onValueChanged);
        _groupList.OnSelectedOptionChangeEvent += OnTreeSelected;
        _completeDependencies.Changed.Add(OnToggled);
    }

    public override void ReleaseData()
    {
        base.ReleaseData();
        _groupList.OnSelectedOptionChangeEvent -= OnTreeSelected;
        _completeDependencies.Changed.Remove(OnToggled);
    }

    /// <summary>The level comes last: each change of the project may cut it.</summary>
    public void SetValue(int tree, int project, PlayerTemplateModel.Research research)
    {
        _groupList.SelectedIndex = tree;
        _completeDependencies.IsOn = research.completeDependencies;
        SetValue(project, research.level);
    }

    public override void SetMaxLevel(int maxValue)
    {
        base.SetMaxLevel(maxValue);
        SetLevel(Math.Clamp(Level, 1, Math.Max(1, maxValue)));
    }

    void OnTreeSelected(int tree, int before)
    {
        // A press on the tree that is chosen already changes nothing.
        if (tree != before)
            Setup(_listOptions[tree]);
    }

    void OnToggled(bool isOn) => TellOfChange();
}
