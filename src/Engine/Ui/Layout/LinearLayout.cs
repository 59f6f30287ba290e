/*
 * Lays out children one after another along one axis and each on its own across it. UiLayout calls
 * MeasureWidth, SetWidths, MeasureHeight and SetHeights in that order, and the first of them fills
 * Members for the other three. Both axes share the same code: Total adds up what the group asks of
 * its parent, Distribute divides the room it got, and their last argument tells whether the axis
 * is the one the children follow. A child's needs travel as a Wish, asked for anew in each step.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Engine.Ui;

/// <summary>What rows and columns have in common: children one after the other.</summary>
public abstract class LinearLayout : LayoutGroup
{
    [Stored] private float spacing;

    /// <summary>Whether the group decides on the children's widths, or leaves them as they are.</summary>
    [Stored] private bool controlWidth = true;
    /// <summary>
    /// When off, the child's present height counts as a fixed wish, but the group still sets its
    /// position.
    /// </summary>
    [Stored] private bool controlHeight = true;

    /// <summary>Whether children without a wish of their own share the space that is left.</summary>
    [Stored] private bool expandWidth;
    [Stored] private bool expandHeight;

    /// <summary>The last child comes first.</summary>
    [Stored] private bool reverse;

    /// <summary>The children are parts of one figure, which also stands from left to right where one reads from the right.</summary>
    [Stored] private bool isFigure;
    /// <summary>
    /// Filled anew by Distribute, with the same indices as Members.
    /// </summary>
    private readonly List<Wish> wishes = [];
    /// <summary>
    /// Holds on to the group and not to its settings, so a later change of controlWidth or
    /// expandWidth counts without a new delegate.
    /// </summary>
    private Func<RectTransform, Wish>? widthOf;
    private Func<RectTransform, Wish>? heightOf;

    public float Spacing { get => spacing; set => Set(ref spacing, value); }

    public bool ControlWidth { get => controlWidth; set => Set(ref controlWidth, value); }

    public bool ControlHeight { get => controlHeight; set => Set(ref controlHeight, value); }

    public bool ExpandWidth { get => expandWidth; set => Set(ref expandWidth, value); }

    public bool ExpandHeight { get => expandHeight; set => Set(ref expandHeight, value); }

    public bool Reverse { get => reverse; set => Set(ref reverse, value); }

    private protected abstract bool IsRow { get; }

    public override void MeasureWidth()
    {
        // Has to come first, since it finds the Members that Total goes through.
        base.MeasureWidth();
        (MinWidth, PreferredWidth, FlexibleWidth) = Total(WidthOf, Padding.X + Padding.Z, IsRow);
    }

    public override void MeasureHeight() =>
        (MinHeight, PreferredHeight, FlexibleHeight) = Total(HeightOf, Padding.Y + Padding.W, !IsRow);

    public override void SetWidths() => Distribute(WidthOf, PlaceX, Inner.Min.X, Inner.Width, AlignShare.X, IsRow);

    public override void SetHeights() => Distribute(HeightOf, PlaceY, Inner.Min.Y, Inner.Height, AlignShare.Y, !IsRow);

    // Kept, so that no delegate is made in each frame.
    private Func<RectTransform, Wish> WidthOf => widthOf ??= child => !controlWidth
        ? Wish.Fixed(child.Size.X)
        : Wish.Of(UiLayout.MinWidth(child), UiLayout.PreferredWidth(child), UiLayout.FlexibleWidth(child), expandWidth, child.SizeDelta.X);

    private Func<RectTransform, Wish> HeightOf => heightOf ??= child => !controlHeight
        ? Wish.Fixed(child.Size.Y)
        : Wish.Of(UiLayout.MinHeight(child), UiLayout.PreferredHeight(child), UiLayout.FlexibleHeight(child), expandHeight, child.SizeDelta.Y);

    /// <summary>
    /// Along the axis wishes add up, across it the greatest counts. Two children preferring 30 and
    /// 50, with spacing 5 and padding 8, prefer 93 along and 58 across.
    /// </summary>
    private Wish Total(Func<RectTransform, Wish> ask, float space, bool along)
    {
        var sum = default(Wish);
        foreach (var child in Members)
        {
            var wish = ask(child);
            sum = along
                ? new Wish(sum.Min + wish.Min, sum.Preferred + wish.Preferred, sum.Flexible + wish.Flexible)
                : new Wish(Math.Max(sum.Min, wish.Min), Math.Max(sum.Preferred, wish.Preferred), Math.Max(sum.Flexible, wish.Flexible));
        }

        // Gaps lie only between children; the Max keeps an empty group from counting minus one
        // gap.
        space += along ? spacing * Math.Max(0, Members.Count - 1) : 0;
        return new Wish(sum.Min + space, Math.Max(sum.Min, sum.Preferred) + space, sum.Flexible);
    }

    private void Distribute(
        Func<RectTransform, Wish> ask, Action<RectTransform, float, float> place, float start, float room, float align, bool along)
    {
        wishes.Clear();
        foreach (var child in Members)
        {
            wishes.Add(ask(child));
        }

        if (!along)
        {
            for (var i = 0; i < Members.Count; i++)
            {
                // A flexible child fills the room, another stops at its preferred size, and
                // neither goes below its minimum. Clamp throws if the minimum exceeds the
                // preferred size, which UiLayout's preferred sizes rule out.
                var size = wishes[i].Flexible > 0 ? Math.Max(wishes[i].Min, room) : Math.Clamp(room, wishes[i].Min, wishes[i].Preferred);
                place(Members[i], start + (room - size) * align, size);
            }

            return;
        }

        var total = default(Wish);
        foreach (var wish in wishes)
        {
            total = new Wish(total.Min + wish.Min, total.Preferred + wish.Preferred, total.Flexible + wish.Flexible);
        }

        room -= spacing * Math.Max(0, Members.Count - 1);
        // All children go the same part of the way from minimum to preferred. Minimums 20 and 40,
        // preferred 100 and 60, room 110: the part is 0.5 and the sizes are 60 and 50. With
        // nothing between the two sums, 1 avoids a division by zero.
        var towardsPreferred = total.Preferred > total.Min ? Math.Clamp((room - total.Min) / (total.Preferred - total.Min), 0, 1) : 1;
        var left = Math.Max(0, room - total.Preferred);
        // Flexible children use up what is left, so alignment matters only without them.
        var at = total.Flexible > 0 ? start : start + (room - Math.Clamp(room, total.Min, total.Preferred)) * align;
        for (var n = 0; n < Members.Count; n++)
        {
            // Either condition alone turns the order round, both together cancel out. Positions
            // still grow from the start.
            var i = reverse != (isFigure && Fonts.ReadsFromRight) ? Members.Count - 1 - n : n;
            var size = float.Lerp(wishes[i].Min, wishes[i].Preferred, towardsPreferred);
            // With 60 left and flexible shares of 1 and 2, the children get 20 and 40 more.
            size += total.Flexible > 0 ? left * wishes[i].Flexible / total.Flexible : 0;
            place(Members[i], at, size);
            at += size + spacing;
        }
    }

    private readonly record struct Wish(float Min, float Preferred, float Flexible)
    {
        public static Wish Fixed(float size) => new(size, size, 0);

        /// <summary>A child that says nothing at all keeps the size that it was given by hand.</summary>
        public static Wish Of(float min, float preferred, float flexible, bool expands, float own) =>
            min < 0 && preferred < 0 && flexible < 0 && !expands
                ? Fixed(Math.Max(0, own))
                : new Wish(Math.Max(0, min), Math.Max(0, preferred), Math.Max(Math.Max(0, flexible), expands ? 1 : 0));

        public static implicit operator (float, float, float)(Wish w) => (w.Min, w.Preferred, w.Flexible);
    }
}
