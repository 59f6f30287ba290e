/*
 * Measures the content in each late update and, for the forced directions, takes the greater of
 * its preferred size and the ordinary element's minimum. While a minimum is set, the priority is
 * one above the ordinary element's, so that the layout listens to this one. Measuring lowers that
 * priority, so UpdatePriority has to come after both measurements.
 */
using System;

namespace Libs.Vantro.UI.Layout;

/// <summary>Lets nobody make its object smaller than the content wants to be. It overrules the ordinary layout element beside it.</summary>
public class LayoutElementPreferredSizeEnforcer : Behaviour, ILayoutElement
{
    const float None = -1;

    [Stored] bool _forceWidth;
    [Stored] bool _forceHeight;
    [Stored] LayoutElement _layoutElement;

    float _minWidth = None;
    float _minHeight = None;

    public float MinWidth { get => _minWidth; set => Set(ref _minWidth, value); }
    public float MinHeight { get => _minHeight; set => Set(ref _minHeight, value); }
    public int LayoutPriority { get; private set; } = -1;

    protected override void OnLateUpdate()
    {
        UpdateMinWidth();
        UpdateMinHeight();
        UpdatePriority();
    }

    public void SetDirty()
    {
        if (IsActiveAndEnabled)
            UiLayout.Mark(UiTransform);
    }

    public void UpdateMinWidth()
    {
        if (_forceWidth)
            Enforce(ref _minWidth, _layoutElement.MinWidth, UiLayout.PreferredWidth);
    }

    public void UpdateMinHeight()
    {
        if (_forceHeight)
            Enforce(ref _minHeight, _layoutElement.MinHeight, UiLayout.PreferredHeight);
    }

    public void UpdatePriority() => LayoutPriority = _minHeight >= 0 || _minWidth >= 0 ? _layoutElement.LayoutPriority + 1 : -1;

    void Enforce(ref float min, float ordinaryMin, Func<RectTransform, float> preferred)
    {
        // Out of the way, or it would only hear itself.
        LayoutPriority = -1;
        // With an ordinary minimum of 40 and content that prefers 65, this gives 65.
        var wanted = Math.Max(ordinaryMin, preferred(UiTransform!));
        if (wanted > 0 && wanted != ordinaryMin)
            Set(ref min, wanted);
    }

    void Set(ref float field, float value)
    {
        // Measuring happens every frame, so without this exit the layout would be marked dirty
        // each time, even when nothing has changed.
        if (field == value)
            return;

        field = value;
        SetDirty();
    }
}
