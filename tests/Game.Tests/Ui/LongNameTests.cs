using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Localization;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Desktop.Ui;
using Vantro.Engine.Text;
using Vantro.Engine.Ui;
using Vantro.Orvex.ForbiddenTechs;
using Vantro.Orvex.ObjectViewer;
using Xunit;

namespace Orvex.Game.Tests.Ui;

/// <summary>Every screen with the longest names that can stand there, also in the rows of its lists: none is cut, and none is tiny.</summary>
[Collection("one client")]
[Trait(SharedTests.Long, "")]
public sealed class LongNameTests : IDisposable
{
    /// <summary>Scrolled lists that are looked through on each screen.</summary>
    private const int MostLists = 4;

    private static readonly (int Width, int Height)[] Sizes = [(1280, 720), (540, 960)];

    /// <summary>What may be cut or tiny: the screen, or "" for any, and how the path ends, or "" for all.</summary>
    private static readonly (string Screen, string Path, string Reason)[] Exceptions =
    [
        ("", "leader/name", "what players call themselves"),
        ("", "player/name", "what players call themselves"),
        ("", "content/look/name", "looks have names of their own"),
        ("ChallengeSelectionViewController", "need/name", "only the Drill Yard is ever needed"),
        ("ChallengeSelectionViewController", "price/name", "paid in Ironvar only"),
        ("ResearchPopupViewController", "Object", "always the same words"),
        ("AllianceMemberViewController", "heads/Object", "five ranks share the row, and one of them is long"),
        ("FactionsStoreViewController", "might/Object", "always the same words"),
        ("TreasuryViewController", "thing/title", "Gate Dust is won there, not the pieces of artifacts"),
        ("ArmadaObjectViewerWidget", "orders/callAll", "JOIN never stands beside it"),
        ("ForbiddenTechManagementViewController", "answers/yes", "never beside OK and the way to the shop"),
        ("ThingGallery", "", "a developers' sheet"),
        ("OfficerParts", "", "a developers' sheet"),
    ];

    private readonly PlayBench _bench = new(longestNames: true);
    private readonly UiPainters _painters = UiPainters.FromFolder(Path.Combine(AppInfo.PackageFolder, "content"))!;

    public LongNameTests() => Fonts.Layouter = new TextLayouter(_painters.Shaper) { SpriteAspect = _painters.AspectOf };

    public void Dispose()
    {
        Screen.SetSize(1920, 1080);
        _bench.Dispose();
        Fonts.Layouter = new TextLayouter(new FixedWidthShaper());
        _painters.Dispose();
    }

    [Theory]
    [MemberData(nameof(FitTests.AllLanguages), MemberType = typeof(FitTests))]
    public void The_longest_names_can_be_read(Languages language)
    {
        BeginWithAll(language);

        var faults = new SortedSet<string>(StringComparer.Ordinal);
        foreach (var template in _bench.LoadAll("screens").Where(static template => template.GetComponent<CanvasController>() != null))
        {
            foreach (var (width, height) in Sizes)
            {
                Screen.SetSize(width, height);
                var screen = ScreenManager.Show(template, ScreenSample.Of(template.Name), UIPriority.Dialog, false, 0, UIFrame.Main);
                _bench.Pass(0.7f);
                LookThrough(template.Name, faults);
                ShowAllButtons(screen!.SceneObject);
                faults.UnionWith(TinyWords(template.Name));
                ScreenManager.Destroy(screen);
                _bench.Step();
            }
        }

        foreach (var template in _bench.LoadAll("screens").Where(static template => template.GetComponent<ObjectViewerBaseWidget>() != null))
        {
            var panel = EngineObject.Instantiate(template, Scenes.FindAll<CanvasController>()[0].Transform);
            ShowAllButtons(panel);
            faults.UnionWith(TinyWords(template.Name));
            EngineObject.Destroy(panel);
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Two of them stand side by side before one takes the other's place.</summary>
    [Theory]
    [InlineData(Languages.French)]
    [InlineData(Languages.Spanish)]
    public void What_wild_machines_do_can_be_read_where_they_are_compared(Languages language)
    {
        BeginWithAll(language);
        var template = _bench.LoadAll("screens").Single(static screen => screen.Name == "ForbiddenTechManagementViewController");
        var page = ScreenManager.Show(template, ScreenSample.Of(template.Name), UIPriority.Dialog, false, 0, UIFrame.Main)!.SceneObject;
        _bench.Pass(0.7f);
        var card = page.GetComponentsInChildren<ForbiddenTechInventoryItemWidget>(true).Single(static card => card.SceneObject.Name == "now");
        for (var at = card.Transform; at != page.Transform; at = at.Parent!)
        {
            at.SceneObject.SetActive(true);
        }

        card.BindDataContext(page.GetComponentInChildren<ForbiddenTechManagementViewController>(true)!, page.GetComponentsInChildren<ForbiddenTechInventoryItemWidget>().First(other => other != card && other.Context != null).Context);
        card.RefreshAppearance();
        _bench.Pass(0.7f);
        var names = card.GetComponentsInChildren<ForbiddenTechBuffRowWidget>().Select(static row => row.SceneObject.Find("words/name")!.GetComponent<Label>()!).ToList();
        Assert.NotEmpty(names);
        Assert.All(names, static name => Assert.False(name.Layout.Truncated || ScreenFaults.IsTiny(name), name.Layout.Text));
    }

    private void BeginWithAll(Languages language)
    {
        Preferences.SetInt(LanguageManager.SelectedLanguageKey, (int)language);
        Preferences.Save();
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.TolerateSecondScreens();
        _bench.Control("give all");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
    }

    /// <summary>Most buttons wait for their moment, and the longest words stand on those.</summary>
    private void ShowAllButtons(SceneObject top)
    {
        top.SetActive(true);
        foreach (var button in top.GetComponentsInChildren<GenericButtonWidget>(true))
        {
            for (var at = button.Transform; at != top.Transform; at = at.Parent!)
            {
                at.SceneObject.SetActive(true);
            }
        }

        _bench.Step(4);
    }

    private void LookThrough(string screen, SortedSet<string> faults)
    {
        faults.UnionWith(CutNames(screen));
        var lists = Scenes.FindAll<ScrollView>().Where(static list => list.Content != null).Take(MostLists).ToList();
        for (var quarter = 1; quarter <= 4 && lists.Count > 0; quarter++)
        {
            lists.ForEach(list => list.NormalizedPosition = new(quarter / 4f, 1 - quarter / 4f));
            _bench.Step(4);
            faults.UnionWith(CutNames(screen));
        }
    }

    private static IEnumerable<string> CutNames(string screen) =>
        Except(screen, Scenes.FindAll<Label>().Where(static label => label.Layout.Truncated && label.GetComponentInParent<TextField>(true) == null), "is cut");

    private static IEnumerable<string> TinyWords(string screen) => Except(screen, Scenes.FindAll<Label>().Where(ScreenFaults.IsTiny), "is too small to be read");

    private static IEnumerable<string> Except(string screen, IEnumerable<Label> labels, string fault) =>
        from label in labels
        let named = label.GetComponentInParent<GenericButtonWidget>(true)?.Transform ?? label.Transform
        let path = $"{named.Parent?.Parent?.Name}/{named.Parent?.Name}/{named.Name}"
        where !Exceptions.Any(exception => (exception.Screen == "" || exception.Screen == screen) && path.EndsWith(exception.Path, StringComparison.Ordinal))
        select $"{screen}: {path} \"{label.Layout.Text}\" {fault}";
}
