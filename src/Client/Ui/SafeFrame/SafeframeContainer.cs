/*
 * Insets an element by moving its anchors inside the parent, one axis at a time. SetWidths and
 * SetHeights ask ShareOf for the share of the parent to leave free, and put half of it on each
 * side. SetHeights sets anchors only and counts on SetWidths having cleared the offsets of both
 * axes before it.
 */
using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Keeps its element away from the edges of the parent: by a share of it, or by a fixed width, half of it on each side.</summary>
public class SafeframeContainer : Behaviour, ILayoutSelfController
{
    public enum PrimaryControl
    {
        Percent, Pixel
    }

    [Stored] PrimaryControl _control;
    [Stored] float m_horizontalVariance;
    [Stored] float m_verticalVariance;
    [Stored] float m_horizontalPadding;
    [Stored] float m_verticalPadding;

    protected override void OnEnabled() => UiLayout.Mark(UiTransform);

    protected override void OnDisabled() => UiLayout.Mark(UiTransform);

    public void SetWidths()
    {
        if (Transform.Parent is not RectTransform parent)
            return;

        var share = ShareOf(parent.Size.X, ref m_horizontalVariance, ref m_horizontalPadding);
        var own = (RectTransform)Transform;
        // With a parent 1000 wide and a padding of 100 the share is 0.1, so the anchors go to 0.05
        // and 0.95.
        own.AnchorMin = own.AnchorMin with { X = share / 2 };
        own.AnchorMax = own.AnchorMax with { X = 1 - share / 2 };
        (own.OffsetMin, own.OffsetMax) = (Vector2.Zero, Vector2.Zero);
    }

    public void SetHeights()
    {
        if (Transform.Parent is not RectTransform parent)
            return;

        var share = ShareOf(parent.Size.Y, ref m_verticalVariance, ref m_verticalPadding);
        var own = (RectTransform)Transform;
        own.AnchorMin = own.AnchorMin with { Y = share / 2 };
        own.AnchorMax = own.AnchorMax with { Y = 1 - share / 2 };
    }

    float ShareOf(float size, ref float variance, ref float padding)
    {
        // A parent without a size yet would mean a division by zero in Pixel mode; the stored
        // values stay as they are.
        if (size <= 0)
            return 0;
        // The leading value is kept and the other one recomputed through its ref, so both fields
        // agree for the current size.
        if (_control == PrimaryControl.Percent)
            padding = size * variance;
        else
            variance = padding / size;
        // At a share of 1 both anchors meet in the middle; beyond it they would cross. The stored
        // value isn't clamped.
        return Math.Clamp(variance, 0, 1);
    }
}
