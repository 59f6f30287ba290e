/*
 * Keeps the picked items in two lists side by side, one of indices and one of objects. Clicks and
 * the select-all button end in SelectElementInternal, which toggles one item, updates the
 * select-all toggle and tells listeners. When the list is filled again, FindSelection keeps the
 * objects that are still there and works out their indices anew.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>Any number of items is selected; selecting one again lets it go.</summary>
public class MultiSelectableList : SelectableListBase
{
    const int None = -1;

    [Stored] Button _selectAllButton;
    [Stored(Optional = true)] ToggleButton? _selectAllToggleButton;

    readonly List<int> _selectedIndices = [];
    readonly List<object> _selectedObjects = [];

    /// <summary>The indices in the order in which they were selected, like the objects.</summary>
    public List<int> SelectedIndices => _selectedIndices;
    public List<object> SelectedObjects => _selectedObjects;

    bool IsEverythingSelected => _selectedIndices.Count == DataCount;

    protected override void OnStarted()
    {
        base.OnStarted();
        _selectAllButton.Clicked.Add(SelectAllClicked);
    }

    public override void ResetSelection()
    {
        _selectedIndices.Clear();
        _selectedObjects.Clear();
        // The lists are empty by now; this updates the toggle and tells listeners -1 and null,
        // provided there is data.
        SelectElement(None);
    }

    /// <summary>False when the item was let go.</summary>
    public override bool SelectElement(int index) => _data != null && SelectElementInternal(IsInData(index) ? index : None);

    public override bool IsIndexSelected(int index) => _selectedIndices.Contains(index);

    protected override bool SelectElementInternal(int optionIndex)
    {
        var item = ItemAt(optionIndex);
        var isSelected = false;
        // Remove is both the test and the letting go: it returns false when the index was not
        // selected.
        if (item != null && !_selectedIndices.Remove(optionIndex))
        {
            _selectedIndices.Add(optionIndex);
            _selectedObjects.Add(item);
            isSelected = true;
        }
        else if (item != null)
        {
            _selectedObjects.Remove(item);
        }

        UpdateSelectAllToggleButton();
        TellSelection(optionIndex, item);
        return isSelected;
    }

    protected override void FindSelection()
    {
        // Without data everything goes, so the lookup below never meets a null list.
        _selectedObjects.RemoveAll(item => _data?.Contains(item) != true);
        _selectedIndices.Clear();
        _selectedIndices.AddRange(_selectedObjects.Select(item => _data!.IndexOf(item)));
        UpdateSelectAllToggleButton();
    }

    void SelectAllClicked()
    {
        _selectAllButton.ChangeMeaning();
        if (IsEverythingSelected)
        {
            ResetSelection();
            return;
        }

        // Selected items are skipped, as selecting them again would let them go.
        for (var i = 0; i < DataCount; i++)
            if (!IsIndexSelected(i))
                SelectElement(i);
    }

    void UpdateSelectAllToggleButton()
    {
        // In an empty list 0 equals 0, so the count check keeps the toggle off.
        if (_selectAllToggleButton != null)
            _selectAllToggleButton.IsOn = _selectedIndices.Count > 0 && IsEverythingSelected;
    }
}
