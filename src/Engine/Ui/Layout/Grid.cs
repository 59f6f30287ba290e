/*
 * Lays children out in equal cells, whose count across and down comes from Cells. Without fixed
 * columns or rows that count depends on the inner width, so the width must be set before
 * MeasureHeight and SetHeights run. SetWidths only gives the children their width; SetHeights then
 * places them on both axes.
 */
using System;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>Places its children in cells of one size.</summary>
public sealed class Grid : LayoutGroup
{
    [Stored] private Vector2 cellSize = new(100);
    [Stored] private Vector2 spacing;

    /// <summary>Number of columns; 0 for as many as the width holds.</summary>
    [Stored] private int columns;

    /// <summary>Number of rows, which counts when that of the columns doesn't; 0 for as many as it takes.</summary>
    [Stored] private int rows;

    /// <summary>Fills a column before the next one, instead of rows.</summary>
    [Stored] private bool columnFirst;

    public Vector2 CellSize { get => cellSize; set => Set(ref cellSize, value); }

    public Vector2 Spacing { get => spacing; set => Set(ref spacing, value); }

    public int Columns { get => columns; set => Set(ref columns, value); }

    public int Rows { get => rows; set => Set(ref rows, value); }

    public bool ColumnFirst { get => columnFirst; set => Set(ref columnFirst, value); }

    private Vector2 Step => cellSize + spacing;

    public override void MeasureWidth()
    {
        base.MeasureWidth();
        // Cells can't be asked here, as the width isn't settled. With nothing fixed, one column is
        // the least and a near square is preferred: 10 children want 4 columns.
        var fixedColumns = columns > 0 ? columns : rows > 0 ? Share(Members.Count, rows) : 0;
        var square = (int)MathF.Ceiling(MathF.Sqrt(Members.Count));
        MinWidth = Extent(fixedColumns > 0 ? fixedColumns : 1, Step.X, spacing.X) + Padding.X + Padding.Z;
        PreferredWidth = Extent(fixedColumns > 0 ? fixedColumns : square, Step.X, spacing.X) + Padding.X + Padding.Z;
    }

    /// <summary>
    /// An empty grid still counts one row, and so asks for the height of a cell.
    /// </summary>
    public override void MeasureHeight() =>
        MinHeight = PreferredHeight = Extent(Cells().Rows, Step.Y, spacing.Y) + Padding.Y + Padding.W;

    public override void SetWidths()
    {
        foreach (var child in Members)
        {
            // The position is provisional: SetHeights sets it again from the column.
            PlaceX(child, child.AnchoredPosition.X - cellSize.X * child.Pivot.X, cellSize.X);
        }
    }

    public override void SetHeights()
    {
        var (across, down) = Cells();
        // Fewer children than columns are aligned by the width they take, not by that of a full
        // row.
        var used = new Vector2(Extent(Math.Min(across, Members.Count), Step.X, spacing.X), Extent(down, Step.Y, spacing.Y));
        var start = Inner.Min + (Inner.Size - used) * AlignShare;
        for (var i = 0; i < Members.Count; i++)
        {
            // Child 5 stands in column 1, row 1 with 4 across; column first with 3 down, in column
            // 1, row 2.
            var (column, row) = columnFirst ? (i / down, i % down) : (i % across, i / across);
            PlaceX(Members[i], start.X + column * Step.X, cellSize.X);
            PlaceY(Members[i], start.Y + row * Step.Y, cellSize.Y);
        }
    }

    /// <summary>
    /// Divides rounding up, 10 by 4 giving 3. At least 1, so that SetHeights can divide by the
    /// result.
    /// </summary>
    private static int Share(int count, int parts) => Math.Max(1, (count + parts - 1) / parts);

    private static float Extent(int cells, float step, float gap) => Math.Max(0, cells * step - gap);

    private (int Columns, int Rows) Cells()
    {
        // Columns win over rows. One spacing is added to the width because the last cell needs no
        // gap: 320 holds three cells of 100 with spacing 10, as 330 / 110 = 3.
        var across = columns > 0 ? columns
            : rows > 0 ? Share(Members.Count, rows)
            : Math.Max(1, (int)((Inner.Width + spacing.X + 0.001f) / Math.Max(Step.X, 0.001f)));
        return (across, Share(Members.Count, across));
    }
}
