/*
 * Shows a context's label and icon on a plain button, within what the template allows. Binding
 * refreshes it and, if the context supports portrait, listens for turns of the screen until
 * release. SetWidgetData and the orientation event both reach ShowLabelFor, which picks the
 * label's words.
 */
namespace Vantro.Client.UI;

/// <summary>A light button with a label and an icon. Its label may have other words on a screen that stands upright.</summary>
public class SimpleButtonWidget : Widget<GenericButtonContext>
{
    [Stored] bool _showLabel = true;
    [Stored] bool _showIcon = true;
    [Stored] TextLocalizer _label;
    [Stored] ImageSelector _icon;
    [Stored] Button _button;

    /// <summary>
    /// Without a context the layout is null and matches neither pattern, so the label counts as
    /// hidden.
    /// </summary>
    public bool ShowLabel => _showLabel && m_context?.LayoutType is ButtonLayoutType.LabelOnly or ButtonLayoutType.LabelAndIcon;
    public bool ShowIcon => _showIcon && m_context?.LayoutType is ButtonLayoutType.LabelAndIcon or ButtonLayoutType.IconOnly;

    protected override void OnDidBindContext()
    {
        if (m_context.SupportPortraitMode)
            ScreenManager.ScreenOrientationChangedEvent += ShowLabelFor;
        RefreshAppearance();
    }

    protected override void OnAboutToReleaseContext()
    {
        // Must match the test on binding: the flag may not change while the context is bound, or
        // the handler would stay subscribed.
        if (m_context.SupportPortraitMode)
            ScreenManager.ScreenOrientationChangedEvent -= ShowLabelFor;
        _label.SceneObject.SetActive(ShowLabel);
    }

    protected override void SetWidgetData()
    {
        // Without the override the template's icon stays untouched, its visibility included.
        if (m_context.OverrideIconConfiguration)
        {
            _icon.Identifier = m_context.ActionIconIdentifier;
            _icon.SceneObject.SetActive(ShowIcon);
        }

        _button.Interactable = m_context.Interactable;
        _label.SceneObject.SetActive(ShowLabel);
        if (!m_context.OverrideLabelConfiguration || m_context.MainTextContext == null)
            return;
        if (m_context.SupportPortraitMode)
            ShowLabelFor(ScreenManager.Orientation);
        else
            _label.SetContext(m_context.MainTextContext);
    }

    protected override void ClearWidgetData()
    {
        _icon.SceneObject.SetActive(false);
        _label.SceneObject.SetActive(false);
    }

    void ShowLabelFor(ScreenOrientation orientation)
    {
        if (m_context == null)
            return;

        // Upright, the context's own flag decides on visibility and the layout has no say.
        if (ScreenManager.IsLandscape(orientation))
            Show(_label, ShowLabel, m_context.MainTextContext);
        else if (ScreenManager.IsPortrait(orientation))
            Show(_label, m_context.ShowMainTextPortrait, m_context.MainTextPortraitContext);
    }

    static void Show(TextLocalizer label, bool visible, LocaleTextContext? text)
    {
        label.SceneObject.SetActive(visible);
        label.SetContext(text);
    }
}
