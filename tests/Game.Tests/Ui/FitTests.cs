using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Desktop.Ui;
using Vantro.Engine.Input;
using Vantro.Engine.Text;
using Vantro.Engine.Ui;
using Vantro.Orvex.TerritoryCapture;
using Vantro.Orvex.Tournaments;
using Vantro.OrvexPlatform.Models;
using Xunit;

namespace Orvex.Game.Tests.Ui;

/// <summary>The game in windows of every shape, measured with its real typefaces: nothing is cut, and nothing lies on anything else.</summary>
[Collection("one client")]
public sealed class FitTests : IDisposable
{
    private static readonly Vector2[] Sizes = [new(960, 540), new(1280, 720), new(1600, 900), new(2560, 1440), new(3840, 2160), new(1024, 768), new(540, 1170)];

    private readonly PlayBench _bench = new();
    private readonly UiPainters _painters = UiPainters.FromFolder(Path.Combine(AppInfo.PackageFolder, "content"))!;

    public static TheoryData<Languages> AllLanguages => [.. Enum.GetValues<Languages>()];

    public FitTests() => Fonts.Layouter = new TextLayouter(_painters.Shaper) { SpriteAspect = _painters.AspectOf };

    public void Dispose()
    {
        Screen.SetSize(1920, 1080);
        _bench.Dispose();
        Fonts.Layouter = new TextLayouter(new FixedWidthShaper());
        _painters.Dispose();
    }

    [Theory]
    [InlineData("Workshop")]
    [InlineData("Controls")]
    [InlineData("States")]
    [InlineData("Lists")]
    [InlineData("Parts")]
    [InlineData("Stage")]
    [InlineData("Dialogs", "error", "question", "warning", "info", "links", "explain", "news", "slides")]
    public void The_workshop_fits_every_window(string scene, params string[] dialogs)
    {
        foreach (var dialog in dialogs.Prepend(""))
        {
            _bench.Restart(scene);
            _bench.Pass(0.5f);
            if (dialog.Length > 0)
            {
                _bench.Click(dialog);
            }

            FitsEverywhere($"{scene} {dialog}");
        }
    }

    [Theory]
    [MemberData(nameof(AllLanguages))]
    public void The_way_home_fits_every_window(Languages language)
    {
        Preferences.SetInt(LanguageManager.SelectedLanguageKey, (int)language);
        Preferences.Save();
        _bench.Control("maintenance all");
        _bench.Restart("MasterScene");
        _bench.StepUntil(() => _bench.Shows("errorPopup"));
        FitsEverywhere("a closed door");

        _bench.Control("maintenance off");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        FitsEverywhere("home");

        MessageUtility.ShowPurchaseConfirmationPopUp("The Borrowed Ladder", "60 Field Notes", static () => { });
        FitsEverywhere("a purchase");
        _bench.Press(Key.Escape);

        _bench.TolerateSecondScreens();
        var faults = new List<string>();
        foreach (var template in _bench.LoadAll("screens").Where(static t => t.GetComponent<CanvasController>() != null))
        {
            var screen = ScreenManager.Show(template, ScreenSample.Of(template.Name), UIPriority.Dialog, false, 0, UIFrame.Main);
            faults.AddRange(FaultsOf(template.Name));
            ScreenManager.Destroy(screen);
            _bench.Pass(0.5f);
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>French says most about what they do.</summary>
    [Fact]
    public void The_boosts_of_a_territory_fit()
    {
        Preferences.SetInt(LanguageManager.SelectedLanguageKey, (int)Languages.French);
        Preferences.Save();
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => TerritoryCaptureManager.Instance.TerritoriesLoaded);
        _bench.Go(SectionID.TerritoryCapture_Embassy, 9001L);
        _bench.StepUntil(() => _bench.Shows("boost/worth"));
        Screen.SetSize(1280, 720);
        _bench.Pass(1);
        Assert.Equal("", string.Join("\n", ScreenFaults.Find().Where(static fault => fault.Contains("boost/worth", StringComparison.Ordinal))));
    }

    /// <summary>These say most.</summary>
    [Theory]
    [InlineData(Languages.French)]
    [InlineData(Languages.German)]
    [InlineData(Languages.Russian)]
    public void The_card_of_an_alliances_event_says_whole_what_its_prizes_take(Languages language)
    {
        Preferences.SetInt(LanguageManager.SelectedLanguageKey, (int)language);
        Preferences.Save();
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ =>
        {
            foreach (var command in new[] { "give module 25 1", "alliance join AMBER", "event company_work begin -345600 450000" })
            {
                _bench.Control(command);
            }
        });
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => TournamentManager.Instance.HasTournaments([EventCategories.Standard]));
        _bench.Go(SectionID.Tournament_Group_Selection);
        var words = LocaleUtilities.Localize(new LocaleTextContext("tournaments_own_point_needed", "tournaments"), false, false);
        _bench.StepUntil(() => _bench.Texts.Contains(words));
        _bench.Pass(1);
        Assert.False(Scenes.FindAll<Label>().First(label => label.Layout.Text == words).Layout.Truncated);
    }

    private void FitsEverywhere(string what)
    {
        var faults = FaultsOf(what);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    private List<string> FaultsOf(string what) => Sizes.SelectMany(size =>
    {
        Screen.SetSize((int)size.X, (int)size.Y);
        _bench.Pass(0.5f);
        return ScreenFaults.Find().Select(fault => $"{what} in {size.X} x {size.Y}: {fault}");
    }).ToList();
}
