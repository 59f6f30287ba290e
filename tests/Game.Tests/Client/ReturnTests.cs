using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Halvane;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Orvex.Dialogue;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Login;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Tutorial;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Models;
using Xunit;
using Xunit.Abstractions;
using DeployedFleets = Orvex.LocalServer.Fleets.DeployedFleets;
using DeployedFleetType = Orvex.LocalServer.Messages.GameServer.DeployedFleetType;

namespace Orvex.Game.Tests.Client;

/// <summary>
/// Whoever leaves the game comes back to where they were, at every step of the story: nothing lies over the screen, what they had at its edges is there, and the button of
/// their mission, or what a lesson shows them, leads on. What each return was like goes to the file that ORVEX_DIARY names.
/// </summary>
[Collection("one client")]
public sealed class ReturnTests(ITestOutputHelper output) : IDisposable
{
    private const string Go = "notice/order/lead";

    private readonly PlayBench _bench = new("MasterScene");
    private readonly List<string> _faults = [];
    private bool _isLed;

    /// <summary>Each mission of the chapters; one with a decision is there once for each side.</summary>
    public static TheoryData<int, int> Missions
    {
        get
        {
            var data = new TheoryData<int, int>();
            foreach (var mission in Story())
            {
                for (var side = 1; side <= (mission.Elements("choose").Any() ? 2 : 1); side++)
                    data.Add(IdOf(mission), side);
            }

            return data;
        }
    }

    /// <summary>The first step of each kind.</summary>
    public static TheoryData<string, int> Kinds
    {
        get
        {
            var data = new TheoryData<string, int>();
            foreach (var (kind, step) in Story().SelectMany(static mission => mission.Elements().Where(static part => part.Name != "reward" && part.Name != "needs")
                .Select((step, i) => (Kind: step.Name.LocalName, Id: IdOf(mission) * 100 + i + 1))).DistinctBy(static step => step.Kind))
                data.Add(kind, step);
            return data;
        }
    }

    public void Dispose() => _bench.Dispose();

    [Theory]
    [MemberData(nameof(Missions))]
    public void WhoLeavesAtAStepComesBackToIt(int mission, int side)
    {
        Arrive();
        _bench.Control($"give mission {mission}");
        do
        {
            Return(mission, "a step begins");
            if (_isLed)
                Return(mission, "half a lesson");
        }
        while (IsAtStep(mission, _bench.Control($"mission {mission} {(Find(mission)?.ActiveObjective?.Type == ObjectiveType.DilemmaObjective ? side : 1)}")));
        Return(mission, "all is done");
        Assert.Empty(_faults);
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void WhoLeavesItToHisFleetComesBackToTheSameStep(string kind, int step)
    {
        Arrive();
        Reach(step);
        _bench.Control($"send {MapPlay.Home}");
        Return(step / 100, $"{kind}, under way");

        Reach(step);
        Wait(FleetState.IdleInSpace, _bench.Control($"send {MapPlay.Home}"));
        Fight();
        Return(step / 100, $"{kind}, in a fight");

        Reach(step);
        Wait(FleetState.Destroyed, "the fight");
        Return(step / 100, $"{kind}, lost");
        Assert.Empty(_faults);
    }

    /// <summary>In each section in which a lesson begins. A link waits until it is over.</summary>
    [Theory]
    [InlineData(500101, SectionID.Starbase_Exterior)]
    [InlineData(500102, SectionID.Starbase_Interior)]
    [InlineData(500201, SectionID.Navigation_System)]
    public void EveryWayBackLeadsToTheLesson(int step, SectionID section)
    {
        var mission = step / 100;
        Arrive();
        var star = $"drevan://link/star?id={MapPlay.Home}";
        Reach(step);
        Return(mission, "by a link", () =>
        {
            _bench.Restart("MasterScene");
            HalvanePlatform.Instance.HandleNativeOpenUrl(star);
        }, section);
        Return(mission, "after a lost session", () =>
        {
            // What the map was just asking for.
            _bench.Tolerate("No such session");
            _bench.Control("signout");
            Hub.App.FullSync();
            _bench.StepUntil(() => _bench.Shows("box/answers/blue"));
            _bench.Pass(1);
            _bench.Press(Key.Enter);
            _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login);
        }, section);
        Return(mission, "in another language", () =>
        {
            LanguageManager.Instance.SelectedLanguage = Languages.German;
            Hub.App.Reload();
            _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login);
        }, section);
        Assert.Empty(_faults);
    }

    /// <summary>The answer came to nobody.</summary>
    [Fact]
    public void WhoLeavesAsTheyAreGivenTheirNameIsNotAskedForItAgain()
    {
        const int naming = 500003;
        Arrive();
        Reach(naming);
        var players = _bench.Server.Get<AccountBook>();
        _bench.Restart("MasterScene", _ => players.Rename(players.All().First(static player => !player.IsPlayedByServer), "Wren"));
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Find(naming / 100) is not { ActiveObjective.Id: naming, IsComplete: false });
        Assert.DoesNotContain(_bench.Texts, static text => text.Contains("number", StringComparison.Ordinal));
    }

    private static FleetPlayerData Fleet => FleetsManager.Instance.GetAllPlayerFleets()[0];

    private static TutorialComponentBase? Target => Hub.TutorialManager?.TutorialTargetObject?.GetComponent<TutorialComponentBase>();

    private static IEnumerable<XElement> Story() => Directory.GetFiles(Path.Combine(LocalServerOptions.ShippedContent, "server", "missions"), "*.xml").Order(StringComparer.Ordinal)
        .Where(static file => !file.EndsWith("_asides.xml", StringComparison.Ordinal)).SelectMany(static file => XDocument.Load(file).Root!.Elements("mission"));

    private static int IdOf(XElement mission) => (int)mission.Attribute("id")!;

    private static IMission? Find(long id) => MissionManager.Instance.GetActiveMissions().FirstOrDefault(mission => mission.Id == id);

    private static bool IsAtStep(int mission, string status) => status.Contains($"mission {mission} is at step", StringComparison.Ordinal);

    private void Arrive()
    {
        _bench.ArriveAtHome();
        _bench.Frame = 1 / 15f;
    }

    /// <summary>Begins the mission anew, and ends its steps up to this one.</summary>
    private void Reach(int step)
    {
        _bench.Control($"give mission {step / 100}");
        for (var status = ""; step % 100 > 1 && !status.Contains($"is at step {step}", StringComparison.Ordinal);)
        {
            status = _bench.Control($"mission {step / 100}");
            Assert.True(IsAtStep(step / 100, status), $"Nothing leads to step {step}.");
        }
    }

    private void Wait(FleetState state, string deed)
    {
        _bench.Frame = 0.5f;
        _bench.StepUntil(() => Fleet.CurrentState == state, 600, $"the fleet is {state}, not {Fleet.CurrentState}, after {deed}");
        _bench.Frame = 1 / 15f;
    }

    /// <summary>Somebody who is there already attacks the fleet, which is about to be lost.</summary>
    private void Fight()
    {
        // Hostiles are there only while somebody looks.
        _bench.Control($"stage peace {MapPlay.Home}");
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() =>
        {
            var (fleets, ships, now) = (server.Get<DeployedFleets>(), server.Get<Ships>(), server.Get<ServerClock>().Now);
            var own = fleets.Find(Fleet.ID)!;
            var ship = ships.In(own.Id)[0];
            ships.Store(ship with { Damage = ships.HullOf(ship) * 0.9, ShieldDamage = 1_000_000, Changed = now });
            server.Get<Encounters>().Begin([own], fleets.In(own.Instance, own.System).First(static other => other.Type == DeployedFleetType.Marauder), now, static battle => battle);
        });
    }

    /// <param name="way">Null for the usual one: the game is ended and started.</param>
    /// <param name="section">Null for any place of the game.</param>
    private void Return(int mission, string state, Action? way = null, SectionID? section = null)
    {
        var (open, line) = ((int)TutorialManager.OpenHud, $"{mission} {state,-22}");
        _isLed = false;
        try
        {
            if (way != null)
                way();
            else
                _bench.Restart("MasterScene");
            _bench.StepUntil(() => LoginSequence.Instance == null && !Hub.SectionManager.IsSectionChangeInProgress && (section == null
                ? Hub.SectionManager.CurrentSection is SectionID.Starbase_Exterior or SectionID.Starbase_Interior or SectionID.Navigation_System
                : section == Hub.SectionManager.CurrentSection), 60, "the way into the game ends");
            line += $"{Find(mission)?.ActiveObjective?.Id} {Find(mission)?.ActiveObjective?.Type,-22} {Hub.SectionManager.CurrentSection,-18} lines: {Listen()}  ";
            // Before the first mission that opens something, all is open.
            if (open != (int)HUDElementsMask.All && (open & ~(int)TutorialManager.OpenHud) != 0)
                throw new Xunit.Sdk.XunitException($"The screen has lost something at its edges: {open:x} was open, {(int)TutorialManager.OpenHud:x} is.");
            line += GoOn(mission);
        }
        catch (Xunit.Sdk.XunitException fault)
        {
            line += $"FAULT: {fault.Message}";
            _faults.Add(line);
        }

        output.WriteLine(line);
        if (Environment.GetEnvironmentVariable("ORVEX_DIARY") is { } file)
            File.AppendAllText(file, line.ReplaceLineEndings(" ") + Environment.NewLine);
    }

    /// <summary>Presses what leads on, and tells where that is.</summary>
    private string GoOn(int mission)
    {
        if (CanClick("cards/a/foot/choose"))
            return "can decide";

        var (target, before, button) = (Target, Sight(), "");
        if (target != null)
        {
            (_isLed, button) = (true, target.TutorialId);
            _bench.Pass(1);
            _bench.Click(target.GetCenter());
        }
        else
        {
            _bench.StepUntil(() => CanClick(Go) && Scenes.FindAll<MissionsNotificationPopoutWidget>().Any(notice => notice.Context?.MissionData?.Id == mission || Find(mission) == null), wanted: "the mission's button can be pressed");
            Assert.True(CanClick("screen/enter") || CanClick("screen/leave") || CanClick("controls/home"), "Something lies over the screen.");
            button = _bench.TextOf(Go);
            _bench.Click(Go);
        }

        _bench.StepUntil(() => Sight() != before || target != null && Target != target, 10, $"{button} leads somewhere");
        _bench.Pass(1);
        return $"{button} -> {Sight()}";
    }

    /// <summary>What a press that leads somewhere changes.</summary>
    private string Sight()
    {
        var chosen = NavigationSectionManager.Initialized ? MapPlay.Map.NavigationInteractionUIViewController?.CanvasContext?.Poi?.ID : null;
        return string.Create(CultureInfo.InvariantCulture, $"{Hub.SectionManager.CurrentSection} {chosen}{(MessageBox.IsMessageBoxVisible ? " a question" : "")}{(DialogueSystem.IsDialogueActive() ? " a talk" : "")}"
            + $"{(_bench.Shows("NonConvertibleResourceViewController/dim") ? " where it comes from" : "")} {string.Join(" ", MissionManager.Instance.GetActiveMissions().Where(static mission => mission.IsComplete).Select(static mission => mission.Id))}");
    }

    /// <returns>How many lines were said.</returns>
    private int Listen()
    {
        var (lines, end) = (0, Clock.Time + 120);
        for (var quiet = 0; quiet < 3 && Target == null && !CanClick("cards/a/foot/choose"); _bench.Pass(0.7f))
        {
            quiet = DialogueSystem.IsDialogueActive() || MissionManager.Instance.MissionDialogueActive || MissionManager.Instance.IsTalkDue || TutorialManager.IsBlockingInput ? 0 : quiet + 1;
            if (CanClick("gift/cancel"))
                _bench.Click("gift/cancel");
            else if (CanClick("DefaultDialogueViewController/skip"))
            {
                lines++;
                _bench.Click("DefaultDialogueViewController/skip");
            }
            else if (CanClick("collect") && Hub.SectionManager.CurrentSection is SectionID.RewardScreen or SectionID.SpecialRewardScreen)
                _bench.Click("collect");
            Assert.True(Clock.Time < end, "The player is never left alone.");
        }

        return lines;
    }

    private bool CanClick(string button) => _bench.Shows(button) && PlayBench.TakesClicks(_bench.Find(button));
}
