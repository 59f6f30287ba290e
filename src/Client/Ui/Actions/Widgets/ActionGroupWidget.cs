namespace Vantro.Orvex.Actions;

/// <summary>Several actions of one thing: all at once, the first that it offers, or the one that is chosen in a list.</summary>
public class ActionGroupWidget : Widget<IActionData>
{
    const int None = -1;

    public enum BindingBehaviour
    {
        BindAll, StopOnFirstBind, BindSelectedOnly
    }

    [Stored(Optional = true)] SelectableList? _selectableList;

    /// <summary>Shown when no other is.</summary>
    [Stored(Optional = true)] ActionElementWidget? _defaultAction;
    [Stored] ActionElementWidget?[] _statElements = [];
    [Stored] BindingBehaviour _bindingBehaviour;

    int _boundIndex = None;

    public ActionElementWidget? DefaultAction => _defaultAction;
    public ActionElementWidget?[] ActionElementWidgets => _statElements;

    protected override void OnCreated()
    {
        foreach (var element in _statElements)
            Enable(element, false);
        Enable(_defaultAction, false);
    }

    protected override void OnDidBindContext()
    {
        var selected = None;
        if (_selectableList != null)
        {
            Hear(ref _selectableList.SelectedElementChangedEvent, OnSelectionChanged);
            selected = _selectableList.SelectedIndex;
        }

        for (var i = 0; i < _statElements.Length; i++)
        {
            if (_statElements[i] == null || _bindingBehaviour == BindingBehaviour.BindSelectedOnly && i != selected)
                continue;

            if (TryShow(_statElements[i]) && _bindingBehaviour != BindingBehaviour.BindAll)
            {
                _boundIndex = i;
                return;
            }
        }

        _boundIndex = selected;
        if (_bindingBehaviour != BindingBehaviour.BindSelectedOnly || selected < 0)
            TryShow(_defaultAction);
    }

    protected override void SetWidgetData()
    {
        foreach (var element in _statElements)
            Refresh(element);
        Refresh(_defaultAction);
    }

    protected override void OnAboutToReleaseContext()
    {
        foreach (var element in _statElements)
            Hide(element);
        Hide(_defaultAction);
        _boundIndex = None;
    }

    void OnSelectionChanged(int index, object? element)
    {
        if (_bindingBehaviour != BindingBehaviour.BindSelectedOnly)
            return;

        Hide(ElementAt(_boundIndex) ?? _defaultAction);
        var chosen = ElementAt(index);
        _boundIndex = chosen == null ? None : index;
        TryShow(chosen != null ? chosen : _defaultAction);
    }

    ActionElementWidget? ElementAt(int index) => index >= 0 && index < _statElements.Length ? _statElements[index] : null;

    /// <summary>False for an element that doesn't take the thing.</summary>
    bool TryShow(ActionElementWidget? element)
    {
        if (element == null)
            return false;

        element.BindDataContext(DataProvider, m_context);
        if (element.Context == null)
            return false;

        Enable(element, true);
        element.RefreshAppearance();
        return true;
    }

    static void Hide(ActionElementWidget? element)
    {
        if (element == null || element.Context == null)
            return;
        element.ReleaseDataContext();
        Enable(element, false);
    }

    static void Enable(ActionElementWidget? element, bool enabled)
    {
        if (element != null)
            element.Enabled = enabled;
    }

    static void Refresh(ActionElementWidget? element)
    {
        if (element != null && element.Enabled)
            element.RefreshAppearance();
    }
}
