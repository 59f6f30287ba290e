using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>How a bubble lies beside the point that it is about: to the side with room, at the end of an arm.</summary>
public class BubblePlacement
{
    readonly record struct Side(Vector2 AnchorPoint, Vector2 Pivot, float Angle, bool IsCorner);

    static readonly Side InTheMiddle = new(new Vector2(0.5f), new Vector2(0.5f), 0, false);
    static readonly Dictionary<TooltipAnchor, Side> Sides = new()
    {
        [TooltipAnchor.TopLeft] = new(new(0, 1), new(1, 0), 135, true),
        [TooltipAnchor.TopCenter] = new(new(0.5f, 1), new(0.5f, 0), 90, false),
        [TooltipAnchor.TopRight] = new(new(1, 1), new(0, 0), 45, true),
        [TooltipAnchor.MidLeft] = new(new(0, 0.5f), new(1, 0.5f), 180, false),
        [TooltipAnchor.MidRight] = new(new(1, 0.5f), new(0, 0.5f), 0, false),
        [TooltipAnchor.BottomLeft] = new(new(0, 0), new(1, 1), -135, true),
        [TooltipAnchor.BottomCenter] = new(new(0.5f, 0), new(0.5f, 1), -90, false),
        [TooltipAnchor.BottomRight] = new(new(1, 0), new(0, 1), -45, true),
    };

    // Shares of the screen that decide to which side the bubble opens.
    public float LeftSection = 0.5f;
    public float RightSection = 0.5f;
    public float TopSection = 0.33f;
    public float BottomSection = 0.66f;

    public float ArmLength = 50;

    /// <summary>How far the arm reaches under the body.</summary>
    public float ArmPadding = 11;
    public float CornerRadius = 12;

    /// <param name="x">In pixels of the screen, as is y, which points up.</param>
    public TooltipAnchor Evaluate(float x, float y)
    {
        var (column, row) = (x / Screen.Width, y / Screen.Height);
        var (top, middle, bottom) = column <= LeftSection ? (TooltipAnchor.TopRight, TooltipAnchor.MidRight, TooltipAnchor.BottomRight)
            : column <= RightSection ? (TooltipAnchor.TopCenter, TooltipAnchor.MidLeft, TooltipAnchor.BottomCenter)
            : (TooltipAnchor.TopLeft, TooltipAnchor.MidLeft, TooltipAnchor.BottomLeft);
        return row < TopSection ? top : row > BottomSection ? bottom : middle;
    }

    public void Place(TooltipAnchor anchor, RectTransform body, RectTransform pointer, RectTransform? connector)
    {
        var side = Sides.GetValueOrDefault(anchor, InTheMiddle);
        // Sides are those of the screen, of which elements may see the mirror.
        if (Fonts.ReadsFromRight)
            side = side with { AnchorPoint = Mirrored(side.AnchorPoint), Pivot = Mirrored(side.Pivot), Angle = 180 - side.Angle };
        var angle = side.Angle * MathF.PI / 180;
        var (sin, cos) = MathF.SinCos(angle);
        body.AnchorMin = body.AnchorMax = side.AnchorPoint;
        body.Pivot = side.Pivot;
        body.AnchoredPosition = new Vector2(cos, sin) * (ArmLength - ArmPadding - (side.IsCorner ? CornerRadius : 0));
        pointer.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
        if (connector != null)
            connector.SetWidth(ArmLength);

        static Vector2 Mirrored(Vector2 share) => share with { X = 1 - share.X };
    }
}
