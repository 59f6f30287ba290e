/*
 * Resizes its own element to the minimum or preferred size that the components on it report, each
 * axis by itself. UiLayout calls SetWidths once the widths are measured and SetHeights once the
 * heights are. Within each step it runs this before the groups on the same object, so they divide
 * the new size.
 */
using System;

namespace Vantro.Engine.Ui;

/// <summary>Gives its own object the size that the object's content wants.</summary>
public class SizeFitter : Behaviour, ILayoutSelfController
{
    [Stored] private FitMode width;
    [Stored] private FitMode height;

    public FitMode Width
    {
        get => width;
        set
        {
            width = value;
            UiLayout.Mark(UiTransform);
        }
    }

    public FitMode Height
    {
        get => height;
        set
        {
            height = value;
            UiLayout.Mark(UiTransform);
        }
    }

    public virtual void SetWidths()
    {
        if (width != FitMode.None)
        {
            var area = UiTransform!;
            // Without any answer UiLayout returns -1, which becomes a width of 0.
            area.SetSize(area.Size with { X = Math.Max(0, width == FitMode.Min ? UiLayout.MinWidth(area) : UiLayout.PreferredWidth(area)) });
        }
    }

    public virtual void SetHeights()
    {
        if (height != FitMode.None)
        {
            var area = UiTransform!;
            area.SetSize(area.Size with { Y = Math.Max(0, height == FitMode.Min ? UiLayout.MinHeight(area) : UiLayout.PreferredHeight(area)) });
        }
    }

    protected override void OnEnabled() => UiLayout.Mark(UiTransform);

    protected override void OnRectChanged() => UiLayout.MarkResized(UiTransform!);
}
