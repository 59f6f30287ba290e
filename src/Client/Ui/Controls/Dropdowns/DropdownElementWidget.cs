/*
 * Draws one option of a Dropdown and passes a click on it to that dropdown. On binding it looks
 * for the dropdown in its data provider, then listens to its own button and to the dropdown's
 * selection event until the context is released or another one is bound. A change of selection
 * only refreshes the option; SetWidgetData then compares indices to find out whether it is the
 * selected one.
 */
namespace Vantro.Client.UI;

/// <summary>An option in the list of a <see cref="Dropdown"/>. The chosen one can't be chosen again.</summary>
public class DropdownElementWidget : Widget<GenericButtonContext>
{
    [Stored] bool _showLabel = true;
    [Stored] bool _showIcon;
    [Stored] TextLocalizer _label;
    [Stored(Optional = true)] ImageSelector? _icon;
    [Stored] Animator _animator;
    [Stored] Button _button;

    SelectableAnimatorInfo _selectableAnimatorInfo;
    Dropdown? _selectHandler;

    protected override void OnStarted()
    {
        _selectableAnimatorInfo = new SelectableAnimatorInfo(_animator);
        RefreshAppearance();
    }

    protected override void OnDidBindContext()
    {
        // Dropping the old handlers first keeps a second binding from adding the click handler
        // twice or from still listening to an earlier dropdown.
        StopListening();
        _selectHandler = DataProvider as Dropdown;
        if (_selectHandler != null)
        {
            _button.Clicked.Add(OnClick);
            _selectHandler.OnSelectedOptionChangeEvent += OnSelectionChanged;
        }

        if (!m_context.OverrideLabelConfiguration)
            ShowLabel();
        else if (m_context.LayoutType == ButtonLayoutType.LabelOnly && m_context.MainTextContext != null)
            _label.SetContext(m_context.MainTextContext);
        RefreshAppearance();
    }

    protected override void OnAboutToReleaseContext()
    {
        ShowLabel();
        StopListening();
    }

    protected override void SetWidgetData()
    {
        if (_icon != null && m_context.OverrideIconConfiguration)
            _icon.Identifier = m_context.ActionIconIdentifier;
        else
            ShowIcon();

        // With SelectedIndex at 2, the option whose context the dropdown finds at 2 is selected.
        // Without a dropdown the option counts as not selected.
        var selected = _selectHandler != null && _selectHandler.IndexOf(m_context) == _selectHandler.SelectedIndex;
        // The button follows only when the animator info reports true; otherwise Interactable
        // stays as it was.
        if (_selectableAnimatorInfo.TrySetAnimatorSelectedState(selected))
            _button.Interactable = !selected;
    }

    protected override void ClearWidgetData()
    {
        ShowIcon();
        ShowLabel();
    }

    void OnClick()
    {
        if (_selectHandler != null)
            _selectHandler.SelectOption(m_context);
    }

    void OnSelectionChanged(int index, int previous) => RefreshAppearance();

    void StopListening()
    {
        _button.Clicked.Remove(OnClick);
        if (_selectHandler != null)
            _selectHandler.OnSelectedOptionChangeEvent -= OnSelectionChanged;
        // With the handler gone, OnClick does nothing and a second call has no event left to
        // leave.
        _selectHandler = null;
    }

    void ShowLabel()
    {
        _label.SceneObject.SetActive(_showLabel);
    }

    void ShowIcon()
    {
        if (_icon != null)
            _icon.SceneObject.SetActive(_showIcon);
    }
}
