/*
 * Sizes and places rectangles so that they cover a run of elements. SetWidgetData works out one
 * span and one centre from the elements and hands both to Adjust for each rectangle. There a
 * ListTransformAdjusterElement on the rectangle may add to the size or replace either mode of the
 * list.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Has a frame or a bar span the elements of a row or column.</summary>
public class ListTransformAdjusterWidget : Widget<ListTransformAdjusterData>
{
    protected override void OnDidBindContext()
    {
        if (m_context.TransformList is { Count: > 0 })
            RefreshAppearance();
    }

    protected override void SetWidgetData()
    {
        // Checked here again, as a refresh need not come from binding.
        if (m_context.TransformList is not { Count: > 0 } elements || m_context.TransformsToAdjust is not { Count: > 0 } adjusted)
            return;

        var span = m_context.ListTransformScaleMode == ListTransformScaleMode.ScaleNone ? Vector2.Zero : SpanOf(elements);
        var centre = m_context.ListTransformMovementMode == ListTransformMovementMode.MoveNone ? Vector2.Zero : CentreOf(elements);
        foreach (var rect in adjusted)
            Adjust(rect, span, centre);
    }

    /// <summary>All sizes, and the gaps between neighbours.</summary>
    static Vector2 SpanOf(List<RectTransform> elements)
    {
        var span = elements[0].Size;
        for (var i = 1; i < elements.Count; i++)
        {
            var (last, next) = (elements[i - 1], elements[i]);
            // Takes anchored positions as centres, so the term in Abs is next's near edge less
            // last's far edge. Widths of 100 and 60 at X 0 and 90 give 100 + 60 + |90 - 30 - 0 -
            // 50| = 170.
            span += next.Size + Vector2.Abs(next.AnchoredPosition - next.Size / 2 - last.AnchoredPosition - last.Size / 2);
        }

        return span;
    }

    static Vector2 CentreOf(List<RectTransform> elements)
    {
        // Only the outer edges of the two ends count, so the order of the list matters: from 100
        // to 400 the centre is 250, wherever the elements between them lie.
        var (first, last) = (elements[0].RectTransformToScreenSpace(), elements[^1].RectTransformToScreenSpace());
        return new Vector2(last.Max.X + first.Min.X, last.Max.Y + first.Min.Y) / 2;
    }

    void Adjust(RectTransform rect, Vector2 span, Vector2 centre)
    {
        var element = rect.SceneObject.GetComponent<ListTransformAdjusterElement>();
        var (offset, scale, movement) = (Vector2.Zero, m_context.ListTransformScaleMode, m_context.ListTransformMovementMode);
        if (element != null)
        {
            offset = element.ScalerOffset;
            // The Ignore value falls back to the list's mode. ScaleNone is a real override: it
            // keeps this rectangle's size while the others are still scaled.
            scale = element.ScaleModeOverride == ListTransformScaleMode.IgnoreScaleOverride ? scale : element.ScaleModeOverride;
            movement = element.MovementModeOverride == ListTransformMovementMode.IgnoreMovementOverride ? movement : element.MovementModeOverride;
        }

        if (scale is ListTransformScaleMode.ScaleX or ListTransformScaleMode.ScaleBoth)
            rect.SetWidth(span.X + offset.X);
        if (scale is ListTransformScaleMode.ScaleY or ListTransformScaleMode.ScaleBoth)
            rect.SetHeight(span.Y + offset.Y);

        // Starts from the present position, so an axis that the mode leaves out stays where it is.
        var place = rect.Position;
        if (movement is ListTransformMovementMode.MoveX or ListTransformMovementMode.MoveBoth)
            place.X = centre.X;
        // Y is turned over between the measured areas and Position: on a screen 1080 high, a
        // centre at 300 becomes 780.
        if (movement is ListTransformMovementMode.MoveY or ListTransformMovementMode.MoveBoth)
            place.Y = Screen.Height - centre.Y;
        rect.Position = place;
    }
}
