/*
 * Fills rows with children and stacks them, in four steps that rely on their order. MeasureWidth
 * asks for a width, SetWidths breaks the members into rows for the width that was granted,
 * MeasureHeight writes each row's height into the same list, and SetHeights reads it. The rows
 * hold indices into Members, which must stay the same from SetWidths to SetHeights.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>Places its children from left to right, and begins a new row where the width ends.</summary>
public sealed class Flow : LayoutGroup
{
    private const float Tolerance = 0.01f;

    [Stored] private Vector2 spacing;
    [Stored] private bool fitWidth;
    [Stored] private bool fillRows;
    [Stored] private bool fillHeight;
    /// <summary>
    /// End is the index after the row's last child; Size.X includes the gaps between children.
    /// </summary>
    private readonly List<(int End, Vector2 Size)> rows = [];

    public Vector2 Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>Each child gets the width that it wants, as far as a row has room for it, instead of the one that it has.</summary>
    public bool FitWidth { get => fitWidth; set => Set(ref fitWidth, value); }

    /// <summary>What is left of a row's width is shared among those in it.</summary>
    public bool FillRows { get => fillRows; set => Set(ref fillRows, value); }

    /// <summary>Each row gets the height that its children want, and an equal share of what is left; they fill it.</summary>
    public bool FillHeight { get => fillHeight; set => Set(ref fillHeight, value); }

    public override void MeasureWidth()
    {
        // Starting one gap below zero cancels the gap added after the last child: widths 100 and
        // 50 with spacing 10 give -10 + 110 + 60 = 160.
        base.MeasureWidth();
        (MinWidth, PreferredWidth) = (0, -spacing.X);
        foreach (var child in Members)
        {
            var width = SizeOf(child).X;
            MinWidth = Math.Max(MinWidth, width);
            PreferredWidth += width + spacing.X;
        }

        MinWidth += Padding.X + Padding.Z;
        PreferredWidth = Math.Max(MinWidth, PreferredWidth + Padding.X + Padding.Z);
    }

    public override void SetWidths()
    {
        BreakIntoRows();
        var i = 0;
        foreach (var (end, size) in rows)
        {
            // Divides by the children in this row, which is never 0 as a row opens with a child. A
            // child wider than the row would make the rest negative, hence the 0.
            var more = fillRows ? Math.Max(0, Inner.Width - size.X) / (end - i) : 0;
            var left = Inner.Min.X + (fillRows ? 0 : (Inner.Width - size.X) * AlignShare.X);
            for (; i < end; i++)
            {
                var width = SizeInRow(Members[i]).X + more;
                PlaceX(Members[i], left, width);
                left += width + spacing.X;
            }
        }
    }

    public override void MeasureHeight()
    {
        var i = 0;
        for (var row = 0; row < rows.Count; row++)
        {
            var height = 0f;
            for (; i < rows[row].End; i++)
            {
                // Measured only now, since a preferred height may depend on the width just set.
                height = Math.Max(height, fillHeight ? UiLayout.PreferredHeight(Members[i]) : Members[i].Size.Y);
            }

            rows[row] = rows[row] with { Size = rows[row].Size with { Y = height } };
        }

        MinHeight = PreferredHeight = Total() + Padding.Y + Padding.W;
    }

    public override void SetHeights()
    {
        var left = Inner.Height - Total();
        // Without rows this divides by 0, but then the loop below doesn't run and the result goes
        // unused.
        var more = fillHeight ? Math.Max(0, left) / rows.Count : 0;
        var top = Inner.Min.Y + (fillHeight ? 0 : left * AlignShare.Y);
        var i = 0;
        foreach (var (end, size) in rows)
        {
            for (; i < end; i++)
            {
                PlaceY(Members[i], top, fillHeight ? size.Y + more : Members[i].Size.Y);
            }

            top += size.Y + more + spacing.Y;
        }
    }

    private Vector2 SizeOf(RectTransform child) => fitWidth ? child.Size with { X = UiLayout.PreferredWidth(child) } : child.Size;

    /// <summary>
    /// Only a fitted child is narrowed to the row; otherwise it keeps its width and may stick out.
    /// </summary>
    private Vector2 SizeInRow(RectTransform child) => SizeOf(child) is var size && fitWidth ? size with { X = Math.Min(size.X, Inner.Width) } : size;

    private void BreakIntoRows()
    {
        rows.Clear();
        for (var i = 0; i < Members.Count; i++)
        {
            var size = SizeInRow(Members[i]);
            // With 300 inside and spacing 10, widths 140 and 150 share a row, as 140 + 10 + 150 =
            // 300. The tolerance keeps rounding from breaking a row that fits exactly.
            if (rows.Count > 0 && rows[^1].Size is var row && row.X + spacing.X + size.X <= Inner.Width + Tolerance)
            {
                rows[^1] = (i + 1, new Vector2(row.X + spacing.X + size.X, Math.Max(row.Y, size.Y)));
            }
            else
            {
                rows.Add((i + 1, size));
            }
        }
    }

    private float Total()
    {
        var sum = spacing.Y * Math.Max(0, rows.Count - 1);
        foreach (var (_, size) in rows)
        {
            sum += size.Y;
        }

        return sum;
    }
}
