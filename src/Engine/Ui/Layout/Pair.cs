using System;

namespace Vantro.Engine.Ui;

/// <summary>Places two children side by side, or in an upright rectangle one above the other. A child that is alone has all the room.</summary>
public sealed class Pair : LayoutGroup
{
    /// <summary>How much of the room the first one gets.</summary>
    [Stored] private float share = 0.5f;
    [Stored] private float shareUpright = 0.5f;
    [Stored] private float spacing;

    /// <summary>The last child comes first.</summary>
    [Stored] private bool reverse;

    public float Share { get => share; set => Set(ref share, value); }

    public float ShareUpright { get => shareUpright; set => Set(ref shareUpright, value); }

    public float Spacing { get => spacing; set => Set(ref spacing, value); }

    private bool isStacked;

    private bool IsUpright => Inner.Height > Inner.Width;

    public override void SetWidths()
    {
        isStacked = IsUpright;
        Distribute(Inner.Min.X, Inner.Width, isDivided: !isStacked, share, PlaceX);
    }

    public override void SetHeights()
    {
        Distribute(Inner.Min.Y, Inner.Height, isStacked, shareUpright, PlaceY);
        // A pair within another one gets its height only now, and that may turn it.
        if (IsUpright != isStacked)
        {
            UiLayout.Mark(UiTransform);
        }
    }

    private void Distribute(float start, float room, bool isDivided, float part, Action<RectTransform, float, float> place)
    {
        var first = isDivided && Members.Count > 1 ? (room - spacing) * part : room;
        for (var i = 0; i < Members.Count; i++)
        {
            var isFirst = i == (reverse ? Members.Count - 1 : 0);
            place(Members[i], isFirst || !isDivided ? start : start + first + spacing, isFirst || !isDivided ? first : room - first - spacing);
        }
    }
}
