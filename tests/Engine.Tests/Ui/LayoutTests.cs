/*
 * Checks where the layout components put their children: each test builds a small scene, lets
 * frames run and compares edges and sizes with numbers worked out by hand. xUnit makes a new
 * instance, and so a new scene, for each case and disposes of it afterwards. Wishes are set
 * through LayoutElement, and scene.Step() has to run before child positions are read, except after
 * UiLayout.RebuildNow. Results for several children are joined into one string, so that a failure
 * shows them together. The language is static, so tests that change it set it back.
 */
using System.Linq;
using System.Numerics;
using Vantro.Engine;
using Vantro.Engine.Text;
using Vantro.Engine.Ui;
using Xunit;

namespace Orvex.Engine.Tests.Ui;

/// <summary>
/// xUnit doesn't run classes of one collection in parallel. The language and the screen size set
/// here are static, so a test running at the same time would see them change.
/// </summary>
[Collection("engine")]
public sealed class LayoutTests : System.IDisposable
{
    private readonly UiScene scene = new();

    public void Dispose() => scene.Dispose();

    /// <summary>Children wish for 100 and need 40 each; the last one takes what is left where "grow" says so.</summary>
    [Theory]
    [InlineData(400, false, LayoutAlign.TopLeft, "10+100 120+100 230+100")]
    [InlineData(400, false, LayoutAlign.Right, "70+100 180+100 290+100")]
    [InlineData(400, true, LayoutAlign.Center, "10+100 120+100 230+160")]
    [InlineData(250, false, LayoutAlign.TopLeft, "10+70 90+70 170+70")]
    [InlineData(100, false, LayoutAlign.TopLeft, "10+40 60+40 110+40")]
    public void A_row_shares_its_width(float width, bool grow, LayoutAlign align, string expected)
    {
        // At 400, padding and spacing leave 400 - 20 - 20 = 360. The wishes take 300; the other 60
        // push the children to the right with Right, or go to the last one when it grows (160). At
        // 250, 210 are left, 70 for each. At 100 only 60 are left, so each keeps its minimum of 40
        // and the row runs over its edge.
        var row = scene.Add<Row>("row", 0, 0, width, 50);
        (row.Padding, row.Spacing, row.Align) = (new Vector4(10), 10, align);
        for (var i = 0; i < 3; i++)
        {
            var wish = scene.Add<LayoutElement>("child", 0, 0, 1, 1, row.SceneObject);
            (wish.MinWidth, wish.PreferredWidth, wish.FlexibleWidth) = (40, 100, grow && i == 2 ? 1 : -1);
        }

        scene.Step();
        // The left edge is the position less the pivot's part of the width, so the expected text
        // doesn't depend on the pivot.
        Assert.Equal(expected, string.Join(' ', row.Transform.Children.Cast<RectTransform>()
            .Select(static c => $"{c.AnchoredPosition.X - c.Size.X * c.Pivot.X:0}+{c.Size.X:0}")));
    }

    [Fact]
    public void A_child_that_wishes_for_nothing_keeps_its_size_unless_it_is_to_grow()
    {
        var row = scene.Add<Row>("row", 0, 0, 400, 50);
        var icon = scene.Add<Box>("icon", 0, 0, 30, 20, row.SceneObject).UiTransform!;
        // The box has no LayoutElement to state a wish, so the row must leave its size alone. With
        // both Expand flags set further down it gets all of the row, which has no padding here.
        scene.Step();
        Assert.Equal(new Vector2(30, 20), icon.Size);
        (row.ExpandWidth, row.ExpandHeight) = (true, true);
        scene.Step();
        Assert.Equal(new Vector2(400, 50), icon.Size);
    }

    [Fact]
    public void A_column_fits_its_texts_within_the_frame_that_changes_them()
    {
        var column = scene.Add<Column>("column", 0, 0, 300, 10);
        column.SceneObject.AddComponent<SizeFitter>().Height = FitMode.Preferred;
        column.Spacing = 5;
        var label = scene.Add<Label>("text", 0, 0, 1, 1, column.SceneObject);
        var below = scene.Add<LayoutElement>("below", 0, 0, 1, 1, column.SceneObject);
        (label.Size, label.Text, below.PreferredHeight) = (20, "one", 40);
        scene.Step();
        // A line of text of size 20 is 24 high, then come the spacing and the wish of the element
        // below. The column began at 10, so it is the fitter that gives it this height.
        Assert.Equal(24 + 5 + 40, column.UiTransform!.Size.Y);

        // Each letter is 10 wide: this takes three lines.
        label.Text = string.Join(' ', Enumerable.Repeat("abcdefgh", 9));
        // Three words with two spaces are 260 wide, and a fourth would need 350 of the 300 there
        // are. One step has to be enough for the new text, the column and the fitter, or the frame
        // would show the old height.
        scene.Step();
        Assert.Equal(72 + 5 + 40, column.UiTransform.Size.Y);
        // Offsets count from the top edge of the column and are negative below it: 72 of text and
        // 5 of spacing.
        Assert.Equal(-77, below.UiTransform!.OffsetMax.Y);

        label.SceneObject.SetActive(false);
        // Rebuilds at once, without a frame. The hidden label takes its spacing with it, so 40
        // remain and not 45.
        UiLayout.RebuildNow(column.UiTransform);
        Assert.Equal(40, column.UiTransform.Size.Y);
        label.SceneObject.SetActive(true);
        scene.Step();
        Assert.Equal(72 + 5 + 40, column.UiTransform.Size.Y);
    }

    [Theory]
    [InlineData("ar", "Captain7 يفتح الحساب.", true)]
    [InlineData("ar", "12 %", true)]
    [InlineData("ar", "Captain7 [ABC]", false)]
    [InlineData("ar", "We’re at \u2068الصمت الأول\u2069. Come over!", false)]
    [InlineData("ar", "\u2068Captain7\u2069 يفتح الحساب.", true)]
    [InlineData("en", "Captain7 يفتح الحساب.", false)]
    public void An_arabic_sentence_begins_at_the_right_even_with_a_foreign_name_and_all_lines_stand_there(string language, string text, bool fromRight)
    {
        Fonts.Language = language;
        try
        {
            var label = scene.Add<Label>("text", 0, 0, 600, 40);
            label.Text = text;
            scene.Step();
            Assert.Equal(fromRight, label.Layout.Lines[0].RightToLeft);
            // Direction and alignment are separate: under "ar" even a line that reads from the
            // left ends at the right edge, 600.
            Assert.Equal(language == "ar" ? 600 : 0, language == "ar" ? label.Layout.Lines[0].Area.Right : label.Layout.Lines[0].Area.Left);
        }
        finally
        {
            Fonts.Language = "en";
        }
    }

    [Fact]
    public void Where_one_reads_from_the_right_rows_begin_there_but_letters_and_figures_keep_their_way()
    {
        Fonts.Language = "ar";
        try
        {
            // Placed at 0, yet under "ar" the row ends at the right edge of the screen, because
            // positions are counted from there. Its children follow from right to left, the second
            // one ending where the first begins.
            var row = scene.Add<Row>("row", 0, 0, 600, 40);
            var first = scene.Add<Label>("first", 0, 0, 100, 40, row.SceneObject);
            var second = scene.Add<Box>("second", 0, 0, 100, 40, row.SceneObject).UiTransform!;
            (first.Text, first.Align) = ("[link]", TextAlignment.Right);
            first.SceneObject.AddComponent<LayoutElement>().PreferredWidth = 100;
            scene.Step();
            Assert.Equal(Screen.Width, row.UiTransform!.ScreenRect.Max.X);
            Assert.Equal(first.UiTransform!.ScreenRect.Min.X, second.ScreenRect.Max.X);

            // What ends a line stands at its left, and isn't seen in a mirror.
            var end = Vector2.Transform(new Vector2(first.Layout.Area.Left, 0), first.LayoutToScreen);
            Assert.Equal(first.UiTransform!.ScreenRect.Min.X, end.X);
            // M11 is the horizontal scale of the text; a negative one would show the letters
            // mirrored.
            Assert.True(first.LayoutToScreen.M11 > 0);
        }
        finally
        {
            Fonts.Language = "en";
        }

        // Made after the language is set back, so the same position counts from the left again.
        Assert.Equal(0, scene.Add<Row>("english", 0, 0, 600, 40).UiTransform!.ScreenRect.Min.X);
    }

    /// <summary>Boxes of 100 x 50, 200 x 80 and 100 x 50, with 10 between them.</summary>
    [Theory]
    [InlineData(420, LayoutAlign.TopLeft, "0,0 110,0 320,0")]
    [InlineData(419, LayoutAlign.TopLeft, "0,0 110,0 0,90")]
    [InlineData(150, LayoutAlign.Top, "25,0 -25,60 25,150")]
    public void A_flow_breaks_where_the_width_ends(float width, LayoutAlign align, string expected)
    {
        // The three boxes with their gaps need exactly 100 + 10 + 200 + 10 + 100 = 420, so 419
        // sends the last one to a new line at 80 + 10 = 90. At 150 each box has its own line and
        // Top centres it: (150 - 200) / 2 = -25 lets the wide one stick out on both sides.
        var flow = scene.Add<Flow>("flow", 0, 0, width, 300);
        (flow.Spacing, flow.Align) = (new Vector2(10), align);
        foreach (var size in new Vector2[] { new(100, 50), new(200, 80), new(100, 50) })
        {
            scene.Add<Box>("box", 0, 0, size.X, size.Y, flow.SceneObject);
        }

        scene.Step();
        // Subtracting from 0 instead of negating keeps an edge at 0 from being printed as "-0".
        Assert.Equal(expected, string.Join(' ', flow.Transform.Children.Cast<RectTransform>().Select(static c => $"{c.OffsetMin.X:0},{0 - c.OffsetMax.Y:0}")));
    }

    [Theory]
    [InlineData(false, false, "0 to 100, 110 to 210")]
    [InlineData(true, false, "0 to 160, 170 to 330")]
    [InlineData(true, true, "0 to 195, 205 to 400")]
    public void A_flow_may_give_its_children_the_width_that_they_want_or_all_there_is(bool fits, bool fills, string expected)
    {
        // Without FitWidth the boxes keep their own 100 and the wish for 160 is ignored. With it
        // they take 160 + 10 + 160 = 330, and FillRows shares the remaining 70 equally, 35 for
        // each.
        var flow = scene.Add<Flow>("flow", 0, 0, 400, 300);
        (flow.Spacing, flow.FitWidth, flow.FillRows) = (new Vector2(10), fits, fills);
        for (var i = 0; i < 2; i++)
        {
            scene.Add<Box>("box", 0, 0, 100, 50, flow.SceneObject).SceneObject.AddComponent<LayoutElement>().PreferredWidth = 160;
        }

        scene.Step();
        Assert.Equal(expected, string.Join(", ", flow.Transform.Children.Cast<RectTransform>().Select(static c => $"{c.OffsetMin.X:0} to {c.OffsetMin.X + c.Size.X:0}")));
    }

    /// <summary>Boxes that want to be 50 and 80 high, with 10 between them; the last window is too low.</summary>
    [Theory]
    [InlineData(210, 200, "0,0 x200, 110,0 x200")]
    [InlineData(100, 200, "0,0 x80, 0,90 x110")]
    [InlineData(100, 120, "0,0 x50, 0,60 x80")]
    public void A_flow_may_share_its_height_among_the_rows(float width, float height, string expected)
    {
        // At 210 both boxes fit in one row, which gets the full 200. At 100 there are two rows:
        // 200 - 10 - 130 leaves 60, so each gets 30 more than it wants. At a height of 120 the
        // wishes don't fit, and the rows keep them and run over.
        var flow = scene.Add<Flow>("flow", 0, 0, width, 400);
        (flow.Spacing, flow.FillHeight) = (new Vector2(10), true);
        foreach (var wanted in new[] { 50, 80 })
        {
            scene.Add<Box>("box", 0, 0, 100, 10, flow.SceneObject).SceneObject.AddComponent<LayoutElement>().PreferredHeight = wanted;
        }

        scene.Step();
        // The first step has already stretched the boxes for a height of 400. Sharing must start
        // from their wishes again, not from those sizes, or they would never get lower.
        flow.UiTransform!.SizeDelta = new Vector2(width, height);
        scene.Step();
        Assert.Equal(expected, string.Join(", ", flow.Transform.Children.Cast<RectTransform>().Select(static c => $"{c.OffsetMin.X:0},{0 - c.OffsetMax.Y:0} x{c.Size.Y:0}")));
    }

    [Theory]
    [InlineData(400, 200, 2, "0,0 100x200, 110,0 290x200")]
    [InlineData(200, 410, 2, "0,0 200x100, 0,110 200x300")]
    [InlineData(400, 200, 1, "0,0 400x200")]
    public void A_pair_stands_side_by_side_or_upright_one_above_the_other(float width, float height, int shown, string expected)
    {
        // Share applies side by side: 390 without the gap, so 100 and 290. ShareUpright applies
        // when the pair is higher than wide: a quarter of 400 is 100. A single visible child gets
        // everything, without a gap.
        var pair = scene.Add<Pair>("pair", 0, 0, width, height);
        (pair.Spacing, pair.Share, pair.ShareUpright) = (10, 100 / 390f, 0.25f);
        for (var i = 0; i < 2; i++)
        {
            scene.Add<Box>("box", 0, 0, 1, 1, pair.SceneObject).SceneObject.SetActive(i < shown);
        }

        scene.Step();
        Assert.Equal(expected, string.Join(", ", pair.Transform.Children.Cast<RectTransform>().Take(shown).Select(static c => $"{c.OffsetMin.X:0},{0 - c.OffsetMax.Y:0} {c.Size.X:0}x{c.Size.Y:0}")));
    }

    [Fact]
    public void A_pair_within_another_one_turns_with_the_window()
    {
        var outer = scene.Add<Pair>("outer", 0, 0, 800, 200);
        var inner = scene.Add<Pair>("inner", 0, 0, 1, 1, outer.SceneObject);
        scene.Add<Box>("box", 0, 0, 1, 1, outer.SceneObject);
        for (var i = 0; i < 2; i++)
        {
            scene.Add<Box>("box", 0, 0, 1, 1, inner.SceneObject);
        }

        scene.Step();
        // The inner pair was 400 x 200 and stood side by side. Now it gets 200 x 500, so it has to
        // turn as well within the same step; its halves are then 250 high, where staying as it was
        // would give 100 x 500.
        outer.UiTransform!.SizeDelta = new Vector2(200, 1000);
        scene.Step();
        Assert.All(inner.Transform.Children.Cast<RectTransform>(), static child => Assert.Equal(new Vector2(200, 250), child.Size));
    }

    [Theory]
    [InlineData(0, 0, false, "0,0 110,0 220,0 0,60 110,60")]
    [InlineData(2, 0, false, "0,0 110,0 0,60 110,60 0,120")]
    [InlineData(0, 2, true, "0,0 0,60 110,0 110,60 220,0")]
    public void A_grid_fills_its_cells(int columns, int rows, bool columnFirst, string expected)
    {
        // With 0 for both counts the width decides: three cells and two gaps take 320 of 325. A
        // fixed number of columns or rows overrides that, and ColumnFirst goes down before it goes
        // to the right.
        var grid = scene.Add<Grid>("grid", 0, 0, 325, 400);
        (grid.CellSize, grid.Spacing) = (new Vector2(100, 50), new Vector2(10));
        (grid.Columns, grid.Rows, grid.ColumnFirst) = (columns, rows, columnFirst);
        for (var i = 0; i < 5; i++)
        {
            scene.Add<Image>("cell", 0, 0, 1, 1, grid.SceneObject);
        }

        scene.Step();
        Assert.Equal(expected, string.Join(' ', grid.Transform.Children.Cast<RectTransform>()
            .Select(static c => $"{c.OffsetMin.X:0},{0 - c.OffsetMax.Y:0}")));
    }

    [Theory]
    [InlineData(ScaleMatch.Expand, 1000, 800, 1, 1000, 800)]
    [InlineData(ScaleMatch.Expand, 2000, 800, 1, 2000, 800)]
    [InlineData(ScaleMatch.Expand, 2000, 1600, 2, 1000, 800)]
    [InlineData(ScaleMatch.Shrink, 2000, 800, 2, 1000, 400)]
    public void The_canvas_follows_the_screen(ScaleMatch fit, int width, int height, float factor, float unitsWide, float unitsHigh)
    {
        var scaler = scene.Canvas.SceneObject.AddComponent<CanvasScaler>();
        scaler.Fit = fit;
        scaler.ReferenceResolution = new Vector2(1000, 800);
        // Against 1000 x 800, a screen of 2000 x 800 has the ratios 2 and 1. Expand takes the
        // smaller, so there is more room than the reference; Shrink takes the larger, so there is
        // less. The canvas follows without a step.
        Screen.SetSize(width, height);
        Assert.Equal(factor, scene.Canvas.ScaleFactor);
        Assert.Equal(new Vector2(unitsWide, unitsHigh), scene.Canvas.UiTransform!.Size);

        var corner = scene.Add<Image>("corner", 10, 20, 30, 40).UiTransform!;
        Assert.Equal(new Rect(10 * factor, 20 * factor, 30 * factor, 40 * factor), corner.ScreenRect);
    }
}
