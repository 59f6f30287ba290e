/*
 * Draws one tooltip: binding fills the two texts, SetWidgetData picks the side, moves the bubble
 * to its point and hides texts that have nothing to say, and release clears what the description
 * was given. BubblePlacement works out and applies the anchor, and SetAnchor puts the context's
 * own size on top.
 */
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>The bubble of a tooltip. It opens from the point that it is about towards the middle of the screen.</summary>
public class TooltipWidget : Widget<ITooltipContext>
{
    [Stored(Optional = true)] TextLocalizer? _headerText;
    [Stored(Optional = true)] TextLocalizer? _descriptionText;

    [Stored] BubblePlacement _placement = new();
    [Stored] RectTransform _pointer;
    [Stored] RectTransform _connector;
    [Stored] RectTransform _childContainer;
    [Stored] SizeFitter _containerSizeFitter;
    [Stored(Optional = true)] ScrollView? _scrollview;

    public TooltipAnchor EvaluateAnchor(float x, float y) => _placement.Evaluate(x, y);

    public void SetAnchor(TooltipAnchor anchor)
    {
        _placement.Place(anchor, _childContainer, _pointer, _connector);
        // Each axis counts by itself and 0 leaves it alone: (300, 0) fixes the width at 300 and
        // lets the fitter find the height.
        var size = m_context?.Size ?? Vector2.Zero;
        if (size.X != 0)
            _childContainer.SetWidth(size.X);
        if (size.Y != 0)
        {
            // A fitter left on could replace the fixed height at its next layout.
            _containerSizeFitter.Enabled = false;
            _childContainer.SetHeight(size.Y);
        }
    }

    protected override void OnDidBindContext()
    {
        if (_headerText != null && m_context.Header != null)
            _headerText.SetContext(m_context.Header);
        if (_descriptionText == null)
            return;

        // The override needs both the flag and a text; with the flag alone the localized
        // description is still used.
        if (m_context.ShouldOverrideDescriptionLocale && !string.IsNullOrEmpty(m_context.DescriptionOverrideText))
            _descriptionText.OverrideLocalizedText(m_context.DescriptionOverrideText);
        else if (m_context.Description != null)
            _descriptionText.SetContext(m_context.Description);
    }

    protected override void OnAboutToReleaseContext()
    {
        if (_descriptionText == null)
            return;

        _descriptionText.ClearIdentifierParams();
        _descriptionText.ClearTextParameters();
        _descriptionText.ClearTextOverride();
    }

    protected override void SetWidgetData()
    {
        SetAnchor(m_context.Anchor != TooltipAnchor.Undefined ? m_context.Anchor : EvaluateAnchor(m_context.Position.X, m_context.Position.Y));
        // The offset is counted from the parent's centre: a point at 500 with the centre at 400
        // gives 100.
        if (CachedRect.Parent is RectTransform parent)
            CachedRect.AnchoredPosition = parent.FromScreen(m_context.Position) - parent.Rect.Center;

        ShowWhenFilled(_headerText, m_context.Header);
        if (_descriptionText != null)
            _descriptionText.SceneObject.SetActive(m_context.Description != null);
        // Texts are switched on or off before the layout, and heights compared after it; otherwise
        // scrolling would be decided by an outdated content height.
        _containerSizeFitter.ForceRelayout();
        if (_scrollview != null && _scrollview.Content != null)
            _scrollview.Vertical = _scrollview.Content.GetHeight() > _scrollview.Viewport.GetHeight();

        static void ShowWhenFilled(TextLocalizer? label, LocaleTextContext? text)
        {
            if (label != null)
                label.SceneObject.SetActive(!LocaleTextContext.IsNullOrEmpty(text));
        }
    }
}
