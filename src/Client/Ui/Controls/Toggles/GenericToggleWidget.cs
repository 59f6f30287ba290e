/*
 * Keeps an on or off state and shows it through the animator. Clicks arrive from the listener
 * found in OnCreated, so that must run before a context is bound. A click flips the state and
 * tells ToggleStateChangedEvent, while SetToggle only changes and shows it.
 */
namespace Vantro.Client.UI;

/// <summary>A button that stays down. The animator's "Toggle" shows it.</summary>
public class GenericToggleWidget : Widget<GenericButtonContext>
{
    static readonly int ToggleHash = NameHash.Of("Toggle");

    [Stored] bool _showLabel = true;
    [Stored] bool _showIcon;
    [Stored(Optional = true)] TextLocalizer? _mainText;
    [Stored(Optional = true)] ImageSelector? _actionIcon;
    [Stored] Animator _animator;

    bool _toggleOn;
    SemaphoreButtonListener? _semaphoreButtonListener;

    /// <summary>The player has switched it. Code that does so raises nothing.</summary>
    public HubEvent<GenericToggleWidget> ToggleStateChangedEvent;

    public bool IsToggleActive { get => _toggleOn; set => SetToggle(value); }

    protected override void OnCreated() => _semaphoreButtonListener = GetComponent<SemaphoreButtonListener>();

    public void SetToggle(bool isActive)
    {
        _toggleOn = isActive;
        SetAnimationParameter();
    }

    public void SetAnimationParameter() => _animator.SetBoolSafe(ToggleHash, _toggleOn);

    protected override void OnDidBindContext()
    {
        // The context's text is taken only for a layout of label alone; otherwise the label keeps
        // its words.
        if (!m_context.OverrideLabelConfiguration)
            ShowText();
        else if (_mainText != null && m_context.LayoutType == ButtonLayoutType.LabelOnly && m_context.MainTextContext != null)
            _mainText.SetContext(m_context.MainTextContext);
        if (_semaphoreButtonListener != null)
            Hear(_semaphoreButtonListener.onClick, OnClick);
        RefreshAppearance();
    }

    protected override void OnAboutToReleaseContext() => ShowText();

    protected override void SetWidgetData()
    {
        // The state lives in _toggleOn, not in the context, so a refresh repeats it to the
        // animator and doesn't reset it.
        SetAnimationParameter();
        ShowIcon();
        if (_semaphoreButtonListener != null)
            _semaphoreButtonListener.Interactable = m_context.Interactable;
    }

    protected override void ClearWidgetData()
    {
        ShowText();
        ShowIcon();
    }

    void OnClick()
    {
        // Switched before raising, so handlers see the new state and may overrule it. In a
        // GenericToggleGroup, a click on the toggle that is on turns it off here, and the group's
        // handler turns it on again.
        SetToggle(!_toggleOn);
        ToggleStateChangedEvent.Raise(this);
    }

    void ShowText()
    {
        if (_mainText != null)
            _mainText.SceneObject.SetActive(_showLabel);
    }

    void ShowIcon()
    {
        if (_actionIcon != null)
            _actionIcon.SceneObject.SetActive(_showIcon);
    }
}
