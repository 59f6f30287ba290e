/*
 * Plays through the keyboard and checks where the focus is after each step, with a mouse click
 * where a test needs one to begin from. Focus turns the selected object into a path of names,
 * Await gives the screen two seconds and then looks for a fragment of that path, and Place tells
 * apart objects whose paths are equal. The tests mostly open a section, leave it by Escape and
 * expect the focus back where it was.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.Dialogue;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Missions;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The game without a mouse.</summary>
[Collection("one client")]
public sealed class KeyTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>Whoever reads what is said presses every few seconds.</summary>
    [Theory]
    [InlineData(5001)]
    [InlineData(5002)]
    public void TheFirstMissionsArePlayedByEnterAlone(long mission)
    {
        _bench.ArriveAtHome();
        _bench.Control($"give mission {mission}");
        _bench.Restart("MasterScene");
        _bench.StepUntil(DialogueSystem.IsDialogueActive, 60);
        var presses = new List<string>();
        while (MissionManager.Instance.GetActiveMissions().Any(active => active.Id == mission))
        {
            // A mission that Enter alone can't finish would loop for ever, so the test stops at 60
            // presses and lists what had the focus at each one.
            Assert.True(presses.Count < 60, $"The game is in {Hub.SectionManager.CurrentSection}. Enter pressed: {string.Join(", ", presses)}");
            _bench.Pass(4);
            // No key is pressed while the first fleet fights, since a battle takes its own time
            // and would use up the presses.
            _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets()[0].CurrentState is not FleetState.Battling, 120);
            // Noted before the press, because Enter may move the focus or close what held it.
            presses.Add(Focus);
            _bench.Press(Key.Enter);
        }
    }

    [Fact]
    public void WhatOpensByAKeyBeginsWithItsMainButtonAndGivesTheFocusBack()
    {
        _bench.ArriveAtHome();
        _bench.Pass(3);
        _bench.Press(Key.Tab);
        EventSystem.Current!.Select(_bench.Find("screen/enter"));
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        Await("/answers/");
        _bench.Press(Key.Enter);
        // The question has been answered, so the focus must be back on the button chosen before
        // Escape; the next Enter relies on that to go inside.
        Await("/enter");
        _bench.Press(Key.Enter);
        _bench.Await(SectionID.Starbase_Interior);
        Await("/leave");

        _bench.LeaveFor(SectionID.Shop_List);
        _bench.Await(SectionID.Shop_List);
        Await("/buy");
        _bench.Press(Key.Escape);
        // The way back from the shop may end inside or outside the starbase, and either will do.
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection is SectionID.Starbase_Interior or SectionID.Starbase_Exterior);
        _bench.Pass(2);
        Assert.DoesNotContain("/map", Focus);
    }

    [Fact]
    public void WhoeverLooksAtAnOfficerGoesOnAtTheSameOne()
    {
        _bench.BeginWith("all");
        _bench.ArriveAtHome();
        _bench.Go(SectionID.OfficerInventory);
        _bench.Pass(2);
        for (var i = 0; i < 12; i++)
            _bench.Press(Key.Tab);
        // The officers in the list share one path of names, so the path alone can't tell whether
        // the focus came back to the same one. The centre on the screen can, and it also shows
        // that the list is scrolled as before.
        var place = Place;
        Assert.EndsWith("/content/officer", Focus);
        _bench.Press(Key.Enter);
        _bench.Await(SectionID.OfficerShowcase);
        _bench.Pass(2);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.OfficerInventory);
        Await("/content/officer");
        Assert.Equal(place, Place);
    }

    [Fact]
    public void WhoeverTurnsToTheKeysGoesOnWhereTheMouseHasPressed()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.GameSettings);
        _bench.Pass(1);
        _bench.Click("server");
        _bench.Await(SectionID.ServerTransfer);
        _bench.Pass(1);
        _bench.ClickText("MOVE");
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Pass(2);
        // Looks at the labels below the selected object, because the focus lies on the button and
        // the word on a part of it.
        Assert.Contains("MOVE", EventSystem.Current!.Selected!.GetComponentsInChildren<Label>().Select(static label => label.Text));
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.GameSettings);
        Await("/server");
    }

    [Theory]
    [InlineData(5003, 2, SectionID.ShipConstruction_HullSelection, "Gleaner")]
    [InlineData(5303, 0, SectionID.OfficerInventory, "Level")]
    [InlineData(5014, 1, SectionID.Officer_Assignment, "Brock")]
    public void WhatAMissionAsksForIsUnderTheKeysOfWhoComesForIt(long mission, int stepsBefore, SectionID section, string thing)
    {
        const long SomebodyFarDown = 856828706;
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Control("give officer kolm");
        _bench.Control("give officer brock");
        _bench.Control($"give mission {mission}");
        // Each command moves the mission one step on: 5003 gets two, 5014 one and 5303 none.
        for (var i = 0; i < stepsBefore; i++)
            _bench.Control($"mission {mission}");
        _bench.StepUntil(() => MissionManager.Instance.IsMissionActive(mission));
        _bench.Pass(1);
        _bench.Press(Key.Tab);
        // Looks at a different officer first, because the list goes on at the officer last looked
        // at. What the mission asks for has to win over that memory.
        _bench.Go(SectionID.OfficerShowcase, OrvexApp.Service<InventoryService>().GetOfficerById(SomebodyFarDown));
        _bench.Go(SectionID.GameSettings);
        _bench.Go(section, section == SectionID.Officer_Assignment ? FleetsManager.Instance.GetAllPlayerFleets()[0] : null);
        _bench.Pass(2);
        // The focus may be on a button beside the name, so the whole row is searched. Without a
        // row the list of labels is empty and the assertion fails, without a null reference.
        var row = EventSystem.Current!.Module!.RowOf(EventSystem.Current.Selected!.GetComponent<Selectable>()!)?.Row;
        Assert.Contains(row?.GetComponentsInChildren<Label>() ?? [], label => label.Text.Contains(thing, StringComparison.Ordinal));
    }

    /// <summary>Neither does any other button that gives something up.</summary>
    [Fact]
    public void TheWayOutOfADuelDoesNotTakeTheFirstPress()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.MinigameStages);
        _bench.Pass(1);
        _bench.Press(Key.Tab);
        _bench.ClickText("FIGHT");
        _bench.BeginDuel();
        _bench.Press(Key.Enter);
        _bench.Pass(1);
        // The first Enter must bring the focus to the light gun and not set off the way out. The
        // second then falls on the gun, and the duel has to be running still.
        Assert.Contains("/guns/light", Focus);
        _bench.Press(Key.Enter);
        _bench.Pass(1);
        Assert.False(DuelPlay.Duel.IsPaused());
    }

    private static Vector2 Place => ((Vantro.Engine.RectTransform)EventSystem.Current!.Selected!.Transform).ScreenRect.Center;

    /// <summary>
    /// Empty when nothing is selected, so a check for a part fails with a readable message.
    /// </summary>
    private static string Focus => EventSystem.Current!.Selected is { } chosen ? PathOf(chosen) : "";

    /// <summary>
    /// Climbs to the root and joins the names on the way back, as in "screen/content/officer". The
    /// root has no slash before it, so a fragment such as "/enter" matches below the root.
    /// </summary>
    private static string PathOf(Vantro.Engine.SceneObject part) => part.Transform.Parent is { } above ? $"{PathOf(above.SceneObject)}/{part.Name}" : part.Name;

    /// <summary>
    /// Waits first, since a section that has just opened may still be moving the focus. The
    /// fragment may stand anywhere in the path, so "/buy" would also be met by a name that merely
    /// begins with it.
    /// </summary>
    private void Await(string part)
    {
        _bench.Pass(2);
        Assert.Contains(part, Focus);
    }
}
