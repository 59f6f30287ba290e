using System.Collections;
using System.Linq;

namespace Vantro.Orvex.Alliances;

/// <summary>All emblems, of which the form of an alliance takes the chosen one. Whoever goes back without "done" keeps the old.</summary>
public class AllianceEditEmblemViewController : ViewController<AllianceSectionContext>, IDataContextProvider
{
    const float Centre = 0.5f;

    [Stored] SelectableList _selectableList;
    [Stored] GenericButtonWidget _doneButton;

    /// <summary>The chosen one from close by.</summary>
    [Stored] ImageSelector _chosen;

    int _selectedDataIndex;

    protected override void AboutToShow()
    {
        var last = AllianceManager.Instance.Texts.EmblemImageLastIndex;
        _selectedDataIndex = m_context.ScratchProfile.Emblem;
        if (_selectedDataIndex < 0 || _selectedDataIndex > last)
            _selectedDataIndex = 0;
        OnClick(_doneButton, OnDoneButtonClicked);
        Hear(ref _selectableList.SelectedElementChangedEvent, OnSelected);
        _selectableList.ClearAndGenerateContents(this, Enumerable.Range(0, last + 1).ToList());
        _chosen.SetIdentifierParams(_selectedDataIndex);
        StartRoutine(ShowSelected());
    }

    /// <summary>The list knows its places only once it was laid out.</summary>
    IEnumerator ShowSelected()
    {
        yield return null;
        _selectableList.SelectElement(_selectedDataIndex);
        _selectableList.TryScrollToIndex(_selectedDataIndex, Centre, Centre, 0, null);
    }

    void OnSelected(int index, object? emblem)
    {
        if (index < 0)
            return;
        _selectedDataIndex = index;
        _chosen.SetIdentifierParams(index);
    }

    void OnDoneButtonClicked()
    {
        m_context.ScratchProfile.Emblem = _selectedDataIndex;
        SectionManager.GoBack();
    }
}
