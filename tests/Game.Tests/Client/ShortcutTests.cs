using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.GameSettings;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class ShortcutTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void AKeyThatThePlayerChoseIsKeptAndTheOtherOneLosesIt()
    {
        _bench.ArriveAtHome();
        _bench.Press(Key.G);
        Arrive(SectionID.Navigation_Galaxy);

        AskForAKey();
        _bench.Press(Key.LeftShift);
        Assert.True(_bench.Shows("box/ask"));
        _bench.Press(Key.G);
        Assert.Contains("G is taken by “Galaxy”, which will be left without a key.", _bench.Texts);
        _bench.Click("box/confirm");
        _bench.StepUntil(() => !_bench.Shows("box/confirm"));
        Assert.Equal("G", _bench.TextOf("control/key/words"));
        Assert.Equal(SectionID.GameSettings, Hub.SectionManager.CurrentSection);

        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        Assert.Equal(["<Keyboard>/g", ""],
            new[] { "exterior", "galaxy" }.Select(static name => ShortcutsManager.Instance.ActionSettings.First(s => s.Name == name).InputAction!.Bindings[0].EffectivePath));
        _bench.Press(Key.Y);
        Arrive(SectionID.Navigation_System);
        _bench.Press(Key.G);
        Arrive(SectionID.Starbase_Exterior);
    }

    [Fact]
    public void TheGalaxyOpensAroundTheStarOnView()
    {
        const long Ember = 1101;
        _bench.ArriveAtHome();
        _bench.Control($"send {Ember}");
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.IdleInSpace, 150);
        _bench.OpenMap(new NodeAddress(Ember));
        _bench.Press(Key.G);
        Arrive(SectionID.Navigation_Galaxy);
        _bench.Pass(2);
        Assert.True(GameWorldManager.Instance.TryGetGalaxyNode(Ember, out var star));
        var focus = MapPlay.Map.ViewData.Pan.Position;
        Assert.Equal((star.GalaxyPosition.X, star.GalaxyPosition.Z), (focus.X, focus.Z));
    }

    /// <summary>Such a key would do two things at once.</summary>
    [Fact]
    public void KeysThatTheGameReadsItselfCantBeChosen()
    {
        _bench.ArriveAtHome();
        AskForAKey();
        foreach (var (key, use) in new[]
        {
            (Key.Space, "Press the button"), (Key.DownArrow, "Go to the next button"), (Key.A, "Move the map"), (Key.Minus, "Zoom the map"), (Key.F12, "Take a screenshot")
        })
        {
            _bench.Press(key);
            Assert.Contains($"{Keyboard.DisplayName(key)} is reserved for “{use}”.", _bench.Texts);
        }

        _bench.Click(((RectTransform)_bench.Find("box/confirm").Transform).ScreenRect.Center);
        _bench.Pass(1);
        Assert.True(_bench.Shows("box/confirm"));
    }

    [Fact]
    public void AButtonOfTheMouseIsCalledByItsNumber()
    {
        _bench.ArriveAtHome();
        AskForAKey();
        InputQueue.Push(InputEvent.MouseDown(MouseButton.Back));
        _bench.Step();
        InputQueue.Push(InputEvent.MouseUp(MouseButton.Back));
        _bench.Step();
        _bench.Click("box/confirm");
        _bench.StepUntil(() => !_bench.Shows("box/confirm"));
        Assert.Equal("Mouse 4", _bench.TextOf("control/key/words"));
    }

    [Fact]
    public void WhatIsPressedWhileThePlaceChangesFollowsOnce()
    {
        _bench.ArriveAtHome();
        _bench.Control("alliance join AMBER");
        _bench.StepUntil(static () => AllianceManager.Instance.IsLocalPlayerPartOfAlliance());
        _bench.Pass(2);
        _bench.Press(Key.B);
        Assert.True(SectionManager.IsChanging);
        _bench.Press(Key.I);
        Arrive(SectionID.InventoryList);

        var arrivals = 0;
        Hub.SectionManager.OnSectionChangeCompleted += _ => arrivals++;
        for (var press = 0; press < 2; press++)
        {
            InputQueue.Push(InputEvent.KeyDown(Key.L));
            InputQueue.Push(InputEvent.KeyUp(Key.L));
        }

        _bench.Step();
        Arrive(SectionID.Alliance_Main);
        _bench.Pass(1);
        Assert.Equal(1, arrivals);
    }

    /// <summary>The sign of a long wait is there until the very end. The first visit does without it.</summary>
    [Fact]
    public void WhatIsPressedWhileASystemOpensFollowsToo()
    {
        _bench.ArriveAtHome();
        foreach (var isSecond in new[] { false, true })
        {
            _bench.OpenMap(NodeAddress.GalaxyAddress);
            _bench.Press(Key.Y);
            if (isSecond)
            {
                _bench.Step(6);
                _bench.Press(Key.I);
            }

            Arrive(isSecond ? SectionID.InventoryList : SectionID.Navigation_System);
        }
    }

    [Fact]
    public void KeysThatThePlayerChoseGoOnlyAfterAQuestion()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        var galaxy = ShortcutsManager.Instance.Find("galaxy")!.Bindings[0];
        galaxy.OverridePath = "<Keyboard>/k";
        _bench.LeaveFor(SectionID.GameSettings, SettingsSectionCategory.KeyBindings);
        Arrive(SectionID.GameSettings);
        _bench.Pass(1);
        InputQueue.Push(InputEvent.MouseMove(Screen.Size / 2));
        for (var turns = 0; turns < 30; turns++)
            _bench.Scroll(-5);
        _bench.Pass(1);
        _bench.ClickText("RESET");
        _bench.StepUntil(() => _bench.Texts.Contains("Reset all keys?"));
        Assert.Equal("<Keyboard>/k", galaxy.EffectivePath);
        _bench.Pass(1);
        _bench.ClickText("YES");
        _bench.StepUntil(() => galaxy.OverridePath == null);
    }

    [Fact]
    public void AKeyThatLeadsNowhereSaysSo()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        Hub.HudManager.SetUnlockState((int)HUDElementsMask.All & ~(int)HUDElements.Jobs.Bit);
        var keys = ShortcutsManager.Instance;
        foreach (var (press, words) in new (Action, string)[]
        {
            (keys.OnJobsAction, "This part of the game isn’t open yet."),
            (keys.OnChallengesAction, "This part of the game isn’t open yet."), (keys.OnHelpAllianceAction, "This part of the game isn’t open yet."),
            (keys.OnShipRecallAction, "The fleet can’t do that now.")
        })
        {
            press();
            _bench.StepUntil(() => _bench.Texts.Contains(words));
            _bench.StepUntil(() => !_bench.Texts.Contains(words));
        }

        // No module opens the patrons.
        keys.OnCommandAction();
        Arrive(SectionID.Drevaner_Management);
    }

    /// <summary>Whoever types on a screen that covers the fleets gives them no orders.</summary>
    [Fact]
    public void AFleetIsCalledHomeOnlyWhereItCanBeSeen()
    {
        _bench.ArriveAtHome();
        _bench.Control("send 1101");
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.IdleInSpace, 150);
        _bench.LeaveFor(SectionID.Bookmarks_Main);
        Arrive(SectionID.Bookmarks_Main);
        _bench.Pass(1);
        _bench.Press(Key.R);
        _bench.Pass(2);
        Assert.Equal(FleetState.IdleInSpace, Fleet.CurrentState);

        _bench.Press(Key.G);
        Arrive(SectionID.Navigation_Galaxy);
        _bench.Pass(1);
        _bench.Press(Key.R);
        _bench.StepUntil(static () => Fleet.IsRecalled);
    }

    private static FleetPlayerData Fleet => FleetsManager.Instance.GetSelectedFleetData()!;

    /// <summary>For the first shortcut of the list.</summary>
    private void AskForAKey()
    {
        _bench.LeaveFor(SectionID.GameSettings, SettingsSectionCategory.KeyBindings);
        Arrive(SectionID.GameSettings);
        _bench.StepUntil(() => _bench.Shows("control/key"));
        _bench.Pass(1);
        _bench.Click("control/key");
        _bench.StepUntil(() => _bench.Shows("box/ask"));
        _bench.Pass(1);
    }

    private void Arrive(SectionID section) => _bench.StepUntil(() => Hub.SectionManager.CurrentSection == section && !Hub.SectionManager.IsSectionChangeInProgress);
}
