/*
 * Gives each edge a bit of its own, so that edges combine with | and every named mix is the sum of
 * its edges: LeftRightTop is 1 + 2 + 8 = 11.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>Edges of the display.</summary>
[Flags]
public enum SafeAreaType
{
    None = 0,
    Left = 1,
    Right = 2,
    LeftRight = Left | Right,
    Bottom = 4,
    LeftBottom = Left | Bottom,
    RightBottom = Right | Bottom,
    LeftRightBottom = LeftRight | Bottom,
    Top = 8,
    LeftTop = Left | Top,
    RightTop = Right | Top,
    LeftRightTop = LeftRight | Top,
    TopBottom = Top | Bottom,
    LeftRightBottomTop = LeftRight | TopBottom,
}
