using System;

namespace Vantro.Engine.Ui;

/// <summary>Gives its children the largest square in its middle: the room that a square picture takes there.</summary>
public sealed class Square : LayoutGroup
{
    private float placedWith;

    private float Side => Math.Min(Inner.Width, Inner.Height);

    public override void SetWidths()
    {
        placedWith = Side;
        foreach (var member in Members)
        {
            PlaceX(member, Inner.Center.X - Side / 2, Side);
        }
    }

    public override void SetHeights()
    {
        foreach (var member in Members)
        {
            PlaceY(member, Inner.Center.Y - Side / 2, Side);
        }

        // Within another layout the height is known only now.
        if (Side != placedWith)
        {
            UiLayout.Mark(UiTransform);
        }
    }
}
