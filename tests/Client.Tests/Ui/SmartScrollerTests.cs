using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Vantro.Client.Tests.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Xunit;

namespace Vantro.Client.Tests.Ui;

/// <summary>Rows of 100 by 100 in a window of 600 by 600.</summary>
public sealed class SmartScrollerTests : EngineTest, IDataContextProvider
{
    static readonly List<Ship> Fleet = [.. Enumerable.Range(0, 1000).Select(i => new Ship(i, i, 0))];

    SceneObject screen = null!;

    [Theory]
    [InlineData("SmartScroller", "Vertical", 10)]
    [InlineData("SmartScroller", "Horizontal", 10)]
    [InlineData("SmartScrollerGrid", "Vertical", 60)]
    [InlineData("SmartScrollerGrid", "Horizontal", 60)]
    public void Leads_to_any_item_with_the_same_few_views(string kind, string direction, int views)
    {
        var list = Open(kind, $"_scrollDirection=\"{direction}\"");
        list.SetStartingPositionIndex(500);
        list.ClearAndGenerateContents(this, Fleet);
        list.SetStartingPositionIndex(500);
        foreach (var index in new[] { 500, 0, 999, 3, 640 })
        {
            if (index != 500)
                Assert.True(list.TryScrollToIndex(index, 0.5f, 0.5f, 0, null));
            Step();
            Assert.Contains(Fleet[index], Seen(list));
            Assert.Equal(views, Content.Children.Count);
        }
    }

    [Fact]
    public void Stays_where_it_is_when_everything_fits()
    {
        var list = Open("SmartScroller");
        list.ClearAndGenerateContents(this, Fleet[..6]);
        Step();
        var arrived = false;
        Assert.True(list.TryScrollToIndex(5, 0.5f, 0.5f, 0, () => arrived = true));
        Step();
        Assert.True(arrived);
        Assert.Equal(Fleet[..6], Seen(list));
    }

    [Fact]
    public void Arrives_exactly_and_tells_who_was_waiting()
    {
        var list = Open("SmartScroller");
        list.ClearAndGenerateContents(this, Fleet);
        var told = new List<string>();
        list.TryScrollToIndex(900, 0, 0, 1, () => told.Add("first"));
        Step(5);
        list.TryScrollToIndex(100, 0, 0, 1, () => told.Add("second"));
        Assert.Equal(["first"], told);
        Step(25);
        Assert.Equal(["first", "second"], told);
        Assert.Equal(10_000, Content.AnchoredPosition.Y, 1f);
    }

    [Fact]
    public void Scrolls_over_what_it_was_given_while_its_owner_empties_the_list()
    {
        var list = Open("SmartScroller");
        List<Ship> ships = [.. Fleet];
        list.ClearAndGenerateContents(this, ships);
        ships.Clear();
        Content.AnchoredPosition = new Vector2(0, 2000);
        Step();
        Assert.Equal(Fleet[20..26], Seen(list));
    }

    [Fact]
    public void Fills_itself_again_after_its_views_were_destroyed()
    {
        var list = Open("SmartScroller", "_destroyOnClear=\"true\"");
        list.ClearAndGenerateContents(this, Fleet);
        list.TryScrollToIndex(600, 0, 0, 0, null);
        Step();
        list.ClearContents();
        Step();
        Assert.Empty(Content.Children);
        list.ClearAndGenerateContents(this, Fleet);
        for (var i = 0; i < 30; i++)
        {
            Content.AnchoredPosition = new Vector2(0, i * 100);
            Step();
            Assert.Equal(Fleet[i..(i + 6)], Seen(list));
        }
    }

    /// <summary>The way of the news doesn't matter: in a new list, or in the one that was handed over before.</summary>
    [Theory]
    [InlineData("SmartScroller", "Vertical", true)]
    [InlineData("SmartScroller", "Horizontal", false)]
    [InlineData("SmartScrollerGrid", "Vertical", false)]
    public void News_leave_the_player_where_they_are(string kind, string direction, bool inSameList)
    {
        var list = Open(kind, $"_scrollDirection=\"{direction}\"");
        List<Ship> ships = [.. Fleet];
        list.ClearAndGenerateContents(this, ships);
        list.TryScrollToIndex(500, 0.21f, 0, 0, null);
        Step();
        var row = RowOf(Fleet[500]);
        var place = row.CachedRect.ScreenRect.Min;
        row.GetComponent<Button>()!.Select();

        // Six more make a whole line of the grid.
        for (var i = 0; i < 6; i++)
            ships.Insert(0, new Ship(-1 - i, 0, 0));
        list.ClearAndGenerateContents(this, inSameList ? ships : [.. ships]);
        Step();
        Assert.Equal((row, place), (RowOf(Fleet[500]), row.CachedRect.ScreenRect.Min));
        Assert.Equal(row.SceneObject, EventSystem.Current!.Selected);

        list.ClearAndGenerateContents(this, Fleet[..200]);
        Step();
        Assert.Equal(Fleet[0], Seen(list).First());
        ships.Insert(0, new Ship(-9, 0, 0));
        list.ClearAndGenerateContents(this, ships);
        Step();
        Assert.Equal(ships[0], Seen(list).First());

        ShipRow RowOf(Ship ship) => Rows(list).Single(row => row.Context == ship);
    }

    /// <summary>Pages may empty their lists as they go.</summary>
    [Fact]
    public void Whoever_comes_back_finds_the_list_as_it_was()
    {
        var list = Open("SmartScroller", isScreen: true);
        list.ClearAndGenerateContents(this, Fleet);
        list.TryScrollToIndex(500, 0, 0, 0, null);
        Step();
        screen.GetComponent<CanvasController>()!.Hide();
        list.ClearContents();
        Step();
        list.ClearAndGenerateContents(this, new List<Ship>());
        Step();
        list.ClearAndGenerateContents(this, Fleet[100..]);
        Step();
        Assert.Equal(Fleet[500..506], Seen(list));

        list.ClearAndGenerateContents(this, Fleet[..100]);
        Step();
        Assert.Equal(Fleet[..6], Seen(list));
    }

    /// <summary>The answer to a page may come when that has gone.</summary>
    [Fact]
    public void What_comes_too_late_is_no_error()
    {
        var list = Open("SmartScroller");
        EngineObject.DestroyNow(screen);
        list.ClearAndGenerateContents(this, Fleet);
        Assert.Empty(Log.Lines);
    }

    /// <summary>A row that is to go hides first, whatever happens to its view meanwhile.</summary>
    [Theory]
    [InlineData("nothing")]
    [InlineData("scrolled away")]
    [InlineData("another removed")]
    [InlineData("resized")]
    [InlineData("filled anew")]
    public void A_removed_row_goes_for_good(string meanwhile)
    {
        var list = Open("SmartScroller", "_allowContentRemoval=\"true\"");
        list.ClearAndGenerateContents(this, Fleet);
        Step();
        list.RemoveContent(Fleet[2]);
        Assert.Contains(Fleet[2], Seen(list));
        if (meanwhile == "scrolled away")
            list.TryScrollToIndex(500, 0, 0, 0, null);
        else if (meanwhile == "another removed")
            list.RemoveContent(Fleet[3]);
        else if (meanwhile == "resized")
            list.UiTransform!.SetSize(new Vector2(600, 500));
        else if (meanwhile == "filled anew")
            list.ClearAndGenerateContents(this, Fleet);
        Step(ShipRow.HideFrames + 3);
        list.TryScrollToFirstElement(0);
        Step();
        Ship[] expected = meanwhile switch
        {
            "another removed" => [Fleet[0], Fleet[1], Fleet[4]],
            "filled anew" => [Fleet[0], Fleet[1], Fleet[2]],
            _ => [Fleet[0], Fleet[1], Fleet[3]]
        };
        Assert.Equal(expected, Seen(list).Take(3));
        Assert.All(Rows(list), row => Assert.True(row.IsShown));
    }

    [Theory]
    [InlineData("SmartScroller")]
    [InlineData("SmartScrollerGrid")]
    public void Reveals_its_rows_wherever_it_opens(string kind)
    {
        var list = Open(kind, inside: "<_revealer _isEnabled=\"true\" _initialDelay=\"0.2\" _delayBetweenItems=\"0.05\" />");
        list.ClearAndGenerateContents(this, Fleet);
        Step();
        list.ClearContents();
        list.SetStartingPositionIndex(400);
        list.ClearAndGenerateContents(this, Fleet);
        Step(2);
        Assert.DoesNotContain(Rows(list), row => row.IsShown);
        Step(200);
        Assert.All(Rows(list), row => Assert.True(row.IsShown));
        Assert.Contains(Fleet[400], Seen(list));
    }

    /// <summary>Also when its screen was laid out only after it was filled.</summary>
    [Theory]
    [InlineData(1, "false", 300, 300)]
    [InlineData(4, "false", 300, 300)]
    [InlineData(5, "false", 200, 200)]
    [InlineData(5, "true", 300, 200)]
    [InlineData(40, "true", 100, 100)]
    public void Few_items_fill_the_window(int count, string stretches, float width, float height)
    {
        var list = Open("SmartScrollerGrid", inside: $"<_growth _largest=\"300,300\" _stretches=\"{stretches}\" />");
        list.UiTransform!.SetSize(new Vector2(600, 10));
        list.ClearAndGenerateContents(this, Fleet[..count]);
        list.UiTransform.SetSize(new Vector2(600, 600));
        Step(2);
        Assert.All(Rows(list).Where(row => row.IsActiveAndEnabled), row => Assert.Equal(new Vector2(width, height), row.CachedRect.Size));
        Assert.Equal(Fleet[..Math.Min(count, 36)], Seen(list));
    }

    [Theory]
    [InlineData("false", 175, 175)]
    [InlineData("true", 0, 0)]
    public void Few_items_stand_in_the_middle_or_below_the_heading(string fromStart, float left, float above)
    {
        var list = Open("SmartScrollerGrid", inside: $"<_growth _largest=\"250,250\" _fromStart=\"{fromStart}\" />");
        list.ClearAndGenerateContents(this, Fleet[..1]);
        Step(2);
        var (window, row) = (list.UiTransform!.ScreenRect, Rows(list).Single(static row => row.IsActiveAndEnabled).CachedRect.ScreenRect);
        Assert.Equal(new Vector2(left, above), new Vector2(row.Min.X - window.Min.X, window.Max.Y - row.Max.Y));
    }

    [Fact]
    public void A_heading_goes_to_the_middle_with_its_few_items()
    {
        var list = Open("SmartScrollerGrid", "_supportsHeaders=\"true\" _headerPrefab=\"#dock\"", "<_growth _largest=\"250,250\" />");
        list.ClearAndGenerateContents(this, Fleet[..1], [new SimpleTuple<int, object>(0, Fleet[9])]);
        Step(2);
        Assert.Equal([(0, 225f), (9, 125f)], Rows(list).Where(static row => row.IsActiveAndEnabled)
            .Select(row => (((Ship)row.Context!).Number, list.UiTransform!.ScreenRect.Max.Y - row.CachedRect.ScreenRect.Max.Y)).Order());
    }

    /// <summary>Six columns: three and two, two and one, four, and eight in two lines.</summary>
    [Fact]
    public void Short_groups_stand_side_by_side_below_their_headings()
    {
        var list = Open("SmartScrollerGrid", "_supportsHeaders=\"true\" _headerPrefab=\"#dock\" _groupsShareLines=\"true\"");
        var heading = (RectTransform)screen.Find("dock")!.Transform;
        (heading.AnchorMin, heading.AnchorMax, heading.SizeDelta) = (Vector2.Zero, Vector2.UnitX, new Vector2(0, 100));
        int[] firsts = [0, 3, 5, 7, 8, 12];
        list.ClearAndGenerateContents(this, Fleet[..20], [.. firsts.Select(static first => new SimpleTuple<int, object>(first, Fleet[900 + first]))]);
        Step();
        (int Ship, int Column, int Line)[] top =
        [
            (0, 0, 1), (1, 1, 1), (2, 2, 1), (3, 3, 1), (4, 4, 1), (5, 0, 3), (6, 1, 3), (7, 2, 3), (8, 0, 5), (9, 1, 5), (10, 2, 5), (11, 3, 5),
            (900, 0, 0), (903, 3, 0), (905, 0, 2), (907, 2, 2), (908, 0, 4)
        ];
        Assert.Equal(top, InSight());

        Content.AnchoredPosition = new Vector2(0, 250);
        Step();
        Assert.Equal([905, 907, 908, 912], InSight().Select(static place => place.Ship).Where(static ship => ship >= 900));
        Assert.True(list.TryScrollToIndex(19, 0.5f, 0.5f, 0, null));
        Step();
        Assert.Contains((19, 1, 5), InSight());
        Assert.True(list.TryScrollToFirstElement(0));
        Step();
        Assert.Equal(top, InSight());

        IEnumerable<(int Ship, int Column, int Line)> InSight()
        {
            var window = list.UiTransform!.ScreenRect;
            return Rows(list).Where(row => row.IsActiveAndEnabled && row.CachedRect.ScreenRect is var place && place.Min.Y < window.Max.Y && place.Max.Y > window.Min.Y)
                .Select(row => (((Ship)row.Context!).Number, (int)(row.CachedRect.ScreenRect.Min.X - window.Min.X) / 100, (int)(window.Max.Y - row.CachedRect.ScreenRect.Max.Y) / 100)).Order();
        }
    }

    [Theory]
    [InlineData(2, 400, 300, 400, 300)]
    [InlineData(4, 200, 600, 200, 300)]
    [InlineData(5, 300, 200, 300, 200)]
    public void The_first_is_larger_where_the_others_have_room_in_two_lines_beside_it(int count, float width, float height, float otherWidth, float otherHeight)
    {
        var list = Open("SmartScrollerGrid", inside: "<_growth _largest=\"400,300\" _stretches=\"true\" _lead=\"1\" />");
        list.ClearAndGenerateContents(this, Fleet[..count]);
        Step(2);
        var rows = Rows(list).Where(static row => row.IsActiveAndEnabled).OrderBy(static row => Fleet.IndexOf((Ship)row.Context!)).Select(static row => ((RectTransform)row.Transform).ScreenRect).ToList();
        Assert.Equal([new Vector2(width, height), .. Enumerable.Repeat(new Vector2(otherWidth, otherHeight), count - 1)], rows.Select(static row => row.Size));
        Assert.Equal(count, rows.Select(static row => row.Min).Distinct().Count());
        Assert.All(rows, row => Assert.DoesNotContain(rows, other => other != row && other.Min.X < row.Max.X && other.Max.X > row.Min.X && other.Min.Y < row.Max.Y && other.Max.Y > row.Min.Y));
    }

    [Fact]
    public void A_dock_shows_an_entry_while_it_is_out_of_sight()
    {
        var list = Open("SmartScroller");
        var driver = screen.GetComponent<AutohideDockDriver>();
        var dock = screen.Find("dock");
        list.ClearAndGenerateContents(this, Fleet);
        Step();
        driver!.BindDataContext(this, Fleet[3]);
        Assert.False(dock!.ActiveSelf);
        list.TryScrollToIndex(700, 0.5f, 0.5f, 0, null);
        Step();
        Assert.True(dock.ActiveSelf);
        Assert.Equal(Fleet[3], dock.GetComponent<ShipRow>()!.Drawn);
        driver.BindDataContext(this, Fleet[4]);
        Assert.Equal(Fleet[4], dock.GetComponent<ShipRow>()!.Drawn);
        list.TryScrollToFirstElement(0);
        Step();
        Assert.False(dock.ActiveSelf);
    }

    RectTransform Content => (RectTransform)screen.Find("view/content")!.Transform;

    SmartScrollerBase Open(string kind, string settings = "", string inside = "", bool isScreen = false)
    {
        Screen.SetSize(1000, 1000);
        var isHorizontal = settings.Contains("Horizontal");
        screen = AuthoredScreen.Make($"""
            <Object at="fill">
              <Canvas /><EventSystem />{(isScreen ? "<CanvasController /><Animator />" : "")}
              <AutohideDockDriver _scroller="{(kind == "SmartScroller" ? "#view" : "-")}" _dockedWidget="#dock" />
              <Object name="view" at="topleft 0,0 600x600">
                <ScrollView content="#content" movement="Clamped" horizontal="{isHorizontal}" vertical="{!isHorizontal}" />
                <{kind} _scrollView="." _viewport="." _content="#content" _prefab="#row" {(kind == "SmartScroller" ? "_itemPos=\"0\"" : "")} {settings}>{inside}</{kind}>
                <Object name="content" at="{(isHorizontal ? "left 0x*" : "top *x0")}" />
                <Object name="row" at="center 100x100"><Button /><ShipRow /></Object>
              </Object>
              <Object name="dock" at="bottom 100x100" active="false"><ShipRow /></Object>
            </Object>
            """);
        Step();
        return screen.Find("view")!.GetComponent<SmartScrollerBase>()!;
    }

    static IEnumerable<ShipRow> Rows(SmartScrollerBase list) =>
        list.SceneObject.Find("content")!.GetComponentsInChildren<ShipRow>();

    /// <summary>What lies at least half in the window, in the order of the data.</summary>
    static IEnumerable<Ship> Seen(SmartScrollerBase list) => Rows(list)
        .Where(row => list.UiTransform!.ContainsScreenPoint(row.CachedRect.ScreenRect.Center)).Select(row => row.Context).OrderBy(ship => ship.Number);
}
