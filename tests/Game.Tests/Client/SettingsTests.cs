using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Threading;
using Halvane;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.GameSettings;
using Vantro.OrvexPlatform.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The settings as a player uses them.</summary>
[Collection("one client")]
public sealed class SettingsTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose()
    {
        (Display.Host, Display.IsModeGiven) = (null, false);
        Screen.SetSize(1920, 1080);
        _bench.Dispose();
    }

    private static IDataSharingConsentProvider Consent => HalvaneServiceFactory.GetService<IDataSharingConsentProvider>();

    [Fact]
    public void WhatThePlayerSaysAboutHisDataIsKeptByTheServer()
    {
        _bench.StepUntil(() => _bench.Requests.Any(request => request.Contains("/collector/orvex/register")));
        Assert.False(Consent.IsConsentGranted);
        ChangeConsent();
        Assert.True(Consent.IsConsentGranted);
        _bench.StepUntil(() => _bench.Control("reported core.player_consent").Contains("granted"));

        // Another device has nobody else to ask.
        _bench.Restart("MasterScene", _ => Preferences.Delete(DataSharingConsentProvider.DataSharingConsentPrefKey));
        _bench.StepUntil(IsHome);
        Assert.True(Consent.IsConsentGranted);
        ChangeConsent();
        _bench.StepUntil(() => _bench.Control("reported core.player_consent").Contains("revoked"));
        _bench.Restart("MasterScene");
        _bench.StepUntil(IsHome);
        Assert.False(Consent.IsConsentGranted);
    }

    [Theory]
    [InlineData(SettingsSectionCategory.LegalHelp, "Legal notice", "licenses.txt")]
    [InlineData(SettingsSectionCategory.LegalHelp, "Delete my account", "Our website explains how")]
    [InlineData(SettingsSectionCategory.GeneralSettings, "Downloaded texts", "This helps when words are missing")]
    public void AButtonAnswersEachTimeItIsPressed(SettingsSectionCategory category, string row, string answer)
    {
        Open(category);
        for (var time = 0; time < 2; time++)
        {
            Press(row);
            _bench.StepUntil(() => _bench.Texts.Any(text => text.Contains(answer)));
            _bench.Pass(1);
            _bench.Press(Key.Escape);
            _bench.StepUntil(() => !_bench.Texts.Any(text => text.Contains(answer)));
        }
    }

    [Fact]
    public void EachCategoryHasASign()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.GameSettings);
        _bench.Pass(1);
        var rows = Scenes.FindAll<CategoryOptionWidget>().Where(static row => row.Context != null).ToList();
        Assert.Equal(6, rows.Count);
        Assert.All(rows, static row => Assert.NotNull(row.SceneObject.Find("icon")!.GetComponent<Image>()!.ShownSprite));
    }

    /// <summary>Changes work until the end of the game, so the player would take them for saved.</summary>
    [Fact]
    public void ChangesThatCantBeSavedAreToldWhenHeLeaves()
    {
        Open(SettingsSectionCategory.GeneralSettings);
        _bench.Tolerate("The preferences can't be saved");
        // Refuses the file as a full disk does.
        var inTheWay = Directory.CreateDirectory(Path.Combine(AppInfo.DataFolder, "preferences.json.new"));
        _bench.ClickText("Music");
        Leave();
        _bench.StepUntil(IsTold);

        inTheWay.Delete();
        _bench.StepUntil(() => !IsTold());
        Open(SettingsSectionCategory.GeneralSettings);
        _bench.ClickText("Music");
        Leave();
        _bench.StepUntil(IsHome);
        Assert.False(IsTold());

        bool IsTold() => _bench.Texts.Any(static text => text.StartsWith("Your changes couldn’t be saved"));

        void Leave()
        {
            _bench.Press(Key.Escape);
            _bench.Pass(1);
            _bench.Press(Key.Escape);
        }
    }

    [Fact]
    public void GraphicsThatWereResetAreAsAtTheStart()
    {
        Open(SettingsSectionCategory.GraphicsSettings);
        var start = Values();
        ChangeQuality("NO");
        Assert.Equal(start, Values());

        ChangeQuality("YES");
        StartAnew();
        Assert.Contains("Low", Values());
        _bench.ClickText("RESET");
        _bench.Pass(1);
        _bench.ClickText("YES");
        StartAnew();
        Assert.Equal(start, Values());

        string[] Values() => _bench.Texts.SkipWhile(static text => text != "Quality").TakeWhile(static text => text != "RESET").ToArray();

        void ChangeQuality(string answer)
        {
            foreach (var words in new[] { "Quality", "Low", answer })
            {
                _bench.ClickText(words);
                _bench.Pass(1);
            }
        }

        void StartAnew()
        {
            _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login);
            Open(SettingsSectionCategory.GraphicsSettings);
        }
    }

    [Fact]
    public void EscapeClosesAListOfChoicesBeforeAnythingElse()
    {
        Open(SettingsSectionCategory.GraphicsSettings);
        _bench.ClickText("Quality");
        _bench.Pass(1);
        Assert.Contains("Automatic", _bench.Texts);
        foreach (var shown in new[] { "Quality", "Language" })
        {
            _bench.Press(Key.Escape);
            _bench.Pass(1);
            Assert.Contains(shown, _bench.Texts);
            Assert.DoesNotContain("Automatic", _bench.Texts);
        }
    }

    /// <summary>Window managers answer when they like.</summary>
    [Fact]
    public void TheChoiceOfAFullScreenShowsWhatTheWindowDoes()
    {
        Open(SettingsSectionCategory.GraphicsSettings);
        var display = new SlowDisplay();
        Display.Host = display;
        Screen.SetSize(1280, 720);
        _bench.Pass(1);
        Assert.Contains("1280x720", _bench.Texts);

        _bench.ClickText("Display mode");
        _bench.Pass(1);
        Assert.Equal(2, _bench.Texts.Count(static text => text == "Display mode"));
        _bench.ClickText("Full screen");
        _bench.Pass(1);
        Assert.Contains("Window", _bench.Texts);

        display.Answer();
        Screen.SetSize(1920, 1080);
        _bench.Pass(1);
        Assert.Contains("Full screen", _bench.Texts);
        Assert.Contains("1920x1080", _bench.Texts);
        Assert.DoesNotContain("Window", _bench.Texts);
    }

    /// <summary>Also one that only the full screen can have, and not the size of a window from before.</summary>
    [Theory]
    [InlineData("1600x900", "Full screen", "1600x900")]
    [InlineData("1600x900", "Borderless window", "1600x900")]
    [InlineData("1600x900", "Window", "2560x1440")]
    public void TheFullScreenKeepsTheResolutionThatWasChosenForIt(string chosen, string mode, string then)
    {
        Display.Host = new FastDisplay();
        Open(SettingsSectionCategory.GraphicsSettings);
        Choose("Display mode", mode);
        Choose("Resolution", chosen);
        Assert.Contains(chosen, _bench.Texts);
        if (mode == "Window")
            Choose("Display mode", "Full screen");

        // Whatever the desktop does meanwhile.
        Screen.SetSize(2560, 1440);
        Reload();
        Assert.Equal((FullScreenMode.ExclusiveFullScreen, then), (Display.Mode, $"{Screen.Width}x{Screen.Height}"));
    }

    [Fact]
    public void TheFullScreenIsAsCoarseAtOnceAsAfterTheNextStart()
    {
        _bench.StepUntil(IsHome);
        Display.Host = new FastDisplay();
        QualityManager.Instance.SetAndUpdateQualitySetting(QualityManagerSetting.MD);
        Open(SettingsSectionCategory.GraphicsSettings);
        Choose("Display mode", "Full screen");
        var size = Screen.Size;
        Reload();
        Assert.Equal(size, Screen.Size);

        Open(SettingsSectionCategory.GraphicsSettings);
        Choose("Resolution", "1600x900");
        Reload();
        Assert.Equal((1600, 900), (Screen.Width, Screen.Height));
    }

    /// <summary>It went back to the window that they had chosen some day.</summary>
    [Fact]
    public void AGameThatIsStartedInFullScreenStaysThereUntilThePlayerChoosesAWindow()
    {
        Display.Host = new FastDisplay();
        Open(SettingsSectionCategory.GraphicsSettings);
        Choose("Display mode", "Full screen");
        Choose("Display mode", "Window");
        (Display.Mode, Display.IsModeGiven) = (FullScreenMode.FullScreenWindow, true);
        Reload();
        Assert.Equal(FullScreenMode.FullScreenWindow, Display.Mode);

        Open(SettingsSectionCategory.GraphicsSettings);
        Choose("Display mode", "Window");
        Reload();
        Assert.Equal(FullScreenMode.Windowed, Display.Mode);
    }

    /// <summary>The display could show more than that. A start in full screen lowers it at once.</summary>
    [Fact]
    public void WhoGoesBackToHighQualityHasTheFullScreenOfTheDesktopAgain()
    {
        _bench.StepUntil(IsHome);
        Display.Host = new FastDisplay();
        Display.Mode = FullScreenMode.ExclusiveFullScreen;
        Assert.Equal("1280x720", SizeAt(QualityManagerSetting.MD));
        Assert.Equal("1280x720", SizeAt(QualityManagerSetting.LD));
        Assert.Equal("2560x1440", SizeAt(QualityManagerSetting.HD));

        string SizeAt(QualityManagerSetting level)
        {
            QualityManager.Instance.SetAndUpdateQualitySetting(level);
            _bench.Step(2);
            return $"{Screen.Width}x{Screen.Height}";
        }
    }

    /// <summary>A fast screen shows most sizes more slowly.</summary>
    [Fact]
    public void EachSizeOfTheScreenCanBeChosenOnce()
    {
        Display.Host = new FastDisplay();
        Open(SettingsSectionCategory.GraphicsSettings);
        _bench.ClickText("Resolution");
        _bench.Pass(1);
        Assert.Equal(["2560x1440", "1920x1080", "1600x900"], _bench.Texts.Where(static text => text.Contains("00x9") || text.Contains("0x1")).Skip(1));
    }

    /// <summary>The system takes the address all the same, and its opener fails a moment later.</summary>
    [Fact]
    public void WhoHasNoBrowserIsToldSo()
    {
        var start = OrvexApp.StartBrowser;
        OrvexApp.StartBrowser = static _ => OperatingSystem.IsWindows() ? Process.Start("cmd", "/c exit 1") : Process.Start("false");
        try
        {
            Open(SettingsSectionCategory.LegalHelp);
            Press("Terms of service");
            Assert.True(SpinWait.SpinUntil(IsTold, TimeSpan.FromMinutes(1)));
        }
        finally
        {
            OrvexApp.StartBrowser = start;
        }

        bool IsTold()
        {
            _bench.Step();
            return _bench.Texts.Contains("This link can’t be opened here.");
        }
    }

    private static bool IsHome() => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior && !Hub.SectionManager.IsSectionChangeInProgress;

    private void Reload()
    {
        Hub.App.Reload();
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login);
        _bench.StepUntil(IsHome);
    }

    private void Open(SettingsSectionCategory category)
    {
        _bench.StepUntil(IsHome);
        _bench.Pass(1);
        _bench.LeaveFor(SectionID.GameSettings, category);
        _bench.StepUntil(() => _bench.Shows("header/back") && !Hub.SectionManager.IsSectionChangeInProgress);
        _bench.Pass(1);
    }

    private void ChangeConsent()
    {
        Open(SettingsSectionCategory.LegalHelp);
        Press("Do not sell or share my data");
        _bench.StepUntil(() => _bench.Shows("box/refusal"));
        _bench.Pass(1);
        _bench.Click("box/refusal");
    }

    private sealed class SlowDisplay : IDisplay
    {
        private FullScreenMode _asked = FullScreenMode.Windowed;
        private FullScreenMode _mode = FullScreenMode.Windowed;

        public FullScreenMode Mode { get => _mode; set => _asked = value; }

        public Resolution Current => new(Screen.Width, Screen.Height, 60);

        public IReadOnlyList<Resolution> Supported => [Current];

        public void Resize(int width, int height)
        {
        }

        public void BringForward()
        {
        }

        public void Answer() => _mode = _asked;
    }

    /// <summary>As the window has it: only who has the screen alone can change its size, and the game hears of a new one with the next frame.</summary>
    private sealed class FastDisplay : IDisplay
    {
        private static readonly Resolution Own = new(2560, 1440, 144);

        private FullScreenMode _mode = FullScreenMode.Windowed;

        public FullScreenMode Mode
        {
            get => _mode;
            set
            {
                _mode = value;
                if (value != FullScreenMode.Windowed)
                {
                    Current = Own;
                    Tell(Own.Width, Own.Height);
                }
            }
        }

        public Resolution Current { get; private set; } = Own;

        public IReadOnlyList<Resolution> Supported => [new(3840, 2160, 30), Own, new(1920, 1080, 60), new(1920, 1080, 59), new(1600, 900, 60), new(1280, 720, 144)];

        public void Resize(int width, int height)
        {
            if (_mode != FullScreenMode.FullScreenWindow)
            {
                Current = _mode == FullScreenMode.Windowed ? Own : new(width, height, 144);
                Tell(width, height);
            }
        }

        public void BringForward()
        {
        }

        private static void Tell(int width, int height) => MainThread.Post(() => Screen.SetSize(width, height));
    }

    private void Choose(string row, string item)
    {
        _bench.ClickText(row);
        _bench.Pass(1);
        _bench.ClickText(item);
        _bench.Pass(1);
    }

    /// <summary>The button at the end of a row.</summary>
    private void Press(string label)
    {
        var row = Scenes.FindAll<Label>().First(found => found.Layout.Text == label).Transform.Parent!.SceneObject;
        _bench.Click(((RectTransform)row.GetComponentInChildren<Button>()!.Transform).ScreenRect.Center);
    }
}
