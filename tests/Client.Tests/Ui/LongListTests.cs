using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Vantro.Client.Sorting;
using Vantro.Client.Tests.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Ui;

/// <summary>
/// 100,000 ships in a column and in a grid, below the headers of their classes. Whatever the player does, the visible part is full
/// of the right rows, each once.
/// </summary>
public sealed class LongListTests : EngineTest, IDataContextProvider
{
    const int Ships = 100_000;
    const int Classes = 700;
    const float Spacing = 6;

    readonly List<Ship> ships = [.. Enumerable.Range(0, Ships).Select(i => new Ship(i, i * 7919 % 104_729, i * Classes / Ships))];
    readonly Random dice = new(4711);
    List<Ship> shown = [];
    List<SimpleTuple<int, object>> groups = [];
    SmartScrollerBase list = null!;
    RectTransform view = null!;

    [Theory]
    [InlineData(nameof(SmartScroller))]
    [InlineData(nameof(SmartScrollerGrid))]
    public void Never_shows_a_gap_or_a_row_twice(string kind)
    {
        Open(kind);
        for (var round = 0; round < 12; round++)
        {
            Resize();
            Fill(grouped: round % 3 != 0, ascending: round % 2 == 0, strongerThan: round % 4 == 3 ? dice.Next(104_729) : -1);
            Check("filled");
            for (var i = 0; i < 40; i++)
                Check(DoSomething(kind == nameof(SmartScroller)));
        }
    }

    string DoSomething(bool canRemove)
    {
        switch (dice.Next(canRemove ? 7 : 6))
        {
            case 0:
                var index = dice.Next(shown.Count);
                list.TryScrollToIndex(index, 0.5f, 0.5f, 0, null);
                Step();
                IDataContextReceiver? receiver = null;
                Assert.True(list.TryGetInstanceForIndex(index, ref receiver) && list.IsInstanceInViewport(receiver), $"jump to {index}");
                return "jump";
            case 1:
                list.TryScrollToLastElement(0);
                return "end";
            case 2:
                Resize();
                return "resize";
            case 3:
                Scroll(dice.Next(-20_000, 20_000));
                return "far";
            case 4:
                Scroll(dice.Next(-90, 90));
                return "near";
            case 5:
                var seen = InWindow().Select(static row => row.Context).ToList();
                var isAtTop = Content.AnchoredPosition.Y <= 0;
                PutInFront(new Ship(-1, dice.Next(), shown[0].Class));
                Step();
                Assert.True(isAtTop || InWindow().Any(row => seen.Contains(row.Context)), "the player was led away");
                return "news";
            default:
                var visible = InWindow().ToList();
                var row = visible[dice.Next(visible.Count)];
                var ship = row.Context;
                list.RemoveContent(ship);
                Step();
                Assert.Contains(ship, Rows().Select(r => r.Context));
                Step(ShipRow.HideFrames);
                Assert.DoesNotContain(ship, Rows().Select(r => r.Context));
                Forget(ship);
                return "remove";
        }
    }

    void Open(string kind)
    {
        Screen.SetSize(3000, 3000);
        var screen = AuthoredScreen.Make($"""
            <Object at="fill">
              <Canvas />
              <Object name="view" at="topleft 0,0 600x600">
                <ScrollView content="#content" movement="Clamped" />
                <{kind} _scrollView="#view" _viewport="#view" _content="#content" _prefab="#row" _headerPrefab="#header" _supportsHeaders="true"
                  {(kind == nameof(SmartScroller) ? "_itemPos=\"0\" _allowContentRemoval=\"true\"" : "")}
                  _spacingHorizontal="{Spacing}" _spacingVertical="{Spacing}" _headerSpacingVertical="{Spacing}" />
                <Object name="content" at="top *x0" />
                <Object name="row" at="top 160x70"><ShipRow /></Object>
                <Object name="header" at="top 200x40"><ClassHeader /></Object>
              </Object>
            </Object>
            """);
        view = (RectTransform)screen.Find("view")!.Transform;
        list = view.SceneObject.GetComponent<SmartScrollerBase>()!;
        Step();
    }

    void Resize()
    {
        view.SetSize(new Vector2(dice.Next(170, 2000), dice.Next(60, 1600)));
        Step();
    }

    void Fill(bool grouped, bool ascending, int strongerThan)
    {
        var comparer = new SortComparer([new SortComparer.ProcessingOption("power", ship => ((Ship)ship).Power > strongerThan,
            (a, b) => grouped ? ((Ship)a).Number.CompareTo(((Ship)b).Number) : ((Ship)a).Power.CompareTo(((Ship)b).Power), "")], selectFirst: true)
        {
            SelectedSortDirection = ascending ? SortDirection.Ascending : SortDirection.Descending
        };
        var data = new SelectableListData<Ship>(ships, comparer, DateTime.MaxValue);
        shown = data.List.Cast<Ship>().ToList();
        groups = [];
        for (var i = 0; grouped && i < shown.Count; i++)
            if (i == 0 || ClassOf(i) != ClassOf(i - 1))
                groups.Add(new SimpleTuple<int, object>(i, $"class {ClassOf(i)}"));
        list.ClearAndGenerateContents(this, new List<Ship>(shown), groups);
    }

    int ClassOf(int index) => shown[index].Class;

    void Scroll(float way)
    {
        var most = Math.Max(0, Content.Size.Y - view.Size.Y);
        Content.AnchoredPosition = new Vector2(0, Math.Clamp(Content.AnchoredPosition.Y + way, 0, most));
    }

    void PutInFront(Ship ship)
    {
        shown.Insert(0, ship);
        groups = [.. groups.Select(static (group, i) => new SimpleTuple<int, object>(i == 0 ? 0 : group.First + 1, group.Second))];
        list.ClearAndGenerateContents(this, new List<Ship>(shown), groups);
    }

    void Forget(Ship ship)
    {
        var index = shown.IndexOf(ship);
        shown.RemoveAt(index);
        var starts = groups.Select(group => group.First > index ? group.First - 1 : group.First).ToList();
        groups = [.. starts.Select((start, i) => new SimpleTuple<int, object>(start, groups[i].Second))
            .Where((group, i) => group.First < (i + 1 < starts.Count ? starts[i + 1] : shown.Count))];
    }

    RectTransform Content => (RectTransform)view.SceneObject.Find("content")!.Transform;

    IEnumerable<ShipRow> Rows() => Content.SceneObject.GetComponentsInChildren<ShipRow>();

    IEnumerable<ShipRow> InWindow() => Rows().Where(row => list.IsInstanceInViewport(row));

    /// <summary>Reads what lies in the window from its upper left corner on, and compares it with the data.</summary>
    void Check(string after)
    {
        Step();
        var window = view.ScreenRect;
        var headers = Content.SceneObject.GetComponentsInChildren<ClassHeader>();
        var seen = Rows().Cast<Widget>().Concat(headers).Where(widget => list.IsRectInViewPort(widget.CachedRect))
            .OrderByDescending(widget => widget.CachedRect.ScreenRect.Max.Y).ThenBy(widget => widget.CachedRect.ScreenRect.Min.X).ToList();
        if (shown.Count == 0)
        {
            Assert.Empty(seen);
            return;
        }

        Assert.True(seen.Count > 0, after);
        var next = seen.OfType<ShipRow>().Select(row => shown.IndexOf(row.Context)).Append(-1).First();
        var (top, bottom) = (window.Max.Y, window.Max.Y);
        foreach (var widget in seen)
        {
            var area = widget.CachedRect.ScreenRect;
            var isNewLine = widget == seen[0] || area.Max.Y < top - 1;
            if (isNewLine)
                Assert.True(area.Max.Y >= bottom - Spacing - 1.5f, $"{after}: a gap of {bottom - area.Max.Y} above {Describe(widget)}");
            (top, bottom) = (area.Max.Y, area.Min.Y);
            if (widget is ShipRow row)
                Assert.True(ReferenceEquals(row.Context, shown[next]), $"{after}: {Describe(row)} instead of {shown[next]}");
            if (widget is ShipRow)
                next++;
            else if (next >= 0)
                Assert.Equal(groups.Find(group => group.First == next)?.Second, ((ClassHeader)widget).Context);
        }

        Assert.True(bottom <= window.Min.Y + Spacing + 1.5f || next == shown.Count, $"{after}: a gap of {bottom - window.Min.Y} at the end, before {next}");
        Assert.InRange(Content.Children.Count, 1, 30 * 15);
    }

    static string Describe(Widget widget) => $"{((IDataContextReceiver)widget).Context}";
}
