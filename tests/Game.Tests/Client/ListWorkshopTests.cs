using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Tools;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>100,000 ships, as a player runs through them.</summary>
[Collection("one client")]
public class ListWorkshopTests
{
    [Fact]
    public void A_long_list_scrolls_filters_selects_and_lets_rows_go()
    {
        using var bench = new PlayBench("Workshop");
        bench.Pass(0.5f);
        bench.Click("openLists");
        bench.StepUntil(() => bench.Shows("ships"));
        bench.Pass(0.5f);
        bench.Press(Key.Enter);
        bench.Pass(0.5f);
        Assert.NotNull(EventSystem.Current!.Selected);
        var list = (RectTransform)bench.Find("ships").Transform;
        var first = Titles(list);
        bench.Click(list.ScreenRect.Center);
        bench.Scroll(-3);
        bench.Pass(0.5f);
        var next = Titles(list);
        Assert.InRange(first.IndexOf(next[0]), 1, first.Count - 1);
        Assert.Equal(first[^1], next[first.Count - 1 - first.IndexOf(next[0])]);

        bench.Click("last");
        bench.Pass(1);
        var scouts = Enumerable.Range(0, 100_000).Select(ListedShip.Number).Where(ship => ship.Class == "Scouts");
        Assert.Equal(scouts.Select(ship => ship.Name).Max(System.StringComparer.Ordinal), Titles(list)[^1]);

        bench.Click("filter");
        bench.Type("vesper 9");
        bench.Pass(0.3f);
        var found = Titles(list);
        Assert.All(found, title => Assert.StartsWith("Vesper 9", title));

        var chosen = found[2];
        bench.Click(RowOf(list, chosen).ScreenRect.Center);
        bench.Pass(0.3f);
        Assert.True(RowOf(list, chosen).SceneObject.Find("chosen")!.ActiveSelf);
        Assert.Equal(chosen, bench.TextOf("chosen/title"));
        bench.Click("remove");
        Assert.Contains(chosen, Titles(list));
        bench.Pass(1);
        Assert.Equal(found.Where(title => title != chosen), Titles(list).Take(found.Count - 1));

        bench.Click("back");
        bench.StepUntil(() => bench.Shows("silent/on"));
        bench.Pass(0.5f);
        bench.Click("silent");
        Assert.False(bench.Shows("silent/on"));
    }

    private static List<string> Titles(RectTransform list) =>
        [.. Rows(list).Where(row => list.ScreenRect.Contains(row.ScreenRect.Center)).OrderByDescending(row => row.ScreenRect.Center.Y).Select(TitleOf)];

    private static RectTransform RowOf(RectTransform list, string title) => Rows(list).Single(row => TitleOf(row) == title);

    private static IEnumerable<RectTransform> Rows(RectTransform list) =>
        list.SceneObject.Find("list/viewport/content")!.Transform.Children.Cast<RectTransform>().Where(row => row.SceneObject.ActiveSelf && row.Name == "ship");

    private static string TitleOf(RectTransform row) => row.SceneObject.Find("words/title")!.GetComponent<Label>()!.Text;
}
