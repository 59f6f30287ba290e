using System;

namespace Vantro.Client.UI;

/// <summary>Lets the player select one item, or none.</summary>
public class SelectableList : SelectableListBase
{
    const int None = -1;

    /// <summary>What is selected when the selection is reset.</summary>
    public Func<int>? AutoSelect;

    /// <summary>Counts when there is no <see cref="AutoSelect"/>.</summary>
    public Func<object>? AutoSelectObject;

    [Stored] bool _ignoreSameSelection = true;

    int _selectedIndex = None;
    object? _selected;

    public int SelectedIndex => _selectedIndex;

    public void ClearAutoSelect() => AutoSelect = null;

    public override void ResetSelection()
    {
        if (AutoSelect != null)
            SelectElement(AutoSelect());
        else if (AutoSelectObject != null)
            SelectElement(AutoSelectObject());
        else
            SelectElement(None);
    }

    public override bool SelectElement(int index) =>
        !(_ignoreSameSelection && index == _selectedIndex) && _data != null && SelectElementInternal(IsInData(index) ? index : None);

    public override bool IsIndexSelected(int index) => index == _selectedIndex;

    protected override bool SelectElementInternal(int optionIndex)
    {
        (_selectedIndex, _selected) = (optionIndex, ItemAt(optionIndex));
        TellSelection(optionIndex, _selected);
        return true;
    }

    /// <summary>In place of what is gone, or made anew, stands what has its number now.</summary>
    protected override void FindSelection()
    {
        var index = -1;
        if (TryGetIndex(_selected, ref index))
            _selectedIndex = index;
        else
            _selected = ItemAt(_selectedIndex) ?? _selected;
    }
}
