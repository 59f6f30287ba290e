using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Orvex.Dialogue;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The button of a mission leads to where its step is done.</summary>
[Collection("one client")]
public sealed class MissionWayTests : IDisposable
{
    private const int Brock = 5005;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose()
    {
        _bench.Dispose();
        MissionManager.ConsoleDialoguesEnabled = true;
    }

    /// <summary>Stars that nobody has seen yet are shown from outside.</summary>
    [Fact]
    public void GoLeadsToWhereAStepIsDone()
    {
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        (string Step, int Mission, int StepsBefore, string Place)[] table =
        [
            ("reach", 5302, 0, "Navigation_Galaxy 1101 level 1 of -1"),
            ("visit", 5309, 0, "Navigation_Galaxy 1102 level 1 of -1"),
            ("raise", 5101, 0, "Starbase_ModuleDetails"),
            ("hunt", 5305, 0, "Navigation_Galaxy 1005 level 3 of -1"),
            ("beat, elsewhere", 9048, 0, "Navigation_Galaxy 1167 level 6 of -1"),
            ("fight", 9201, 0, "Navigation_Galaxy 1244 level 11 of 1"),
            ("dock", 5301, 0, "Navigation_System 1001"),
            ("mine", 5004, 0, "Navigation_System 1001"),
            ("build", 5003, 2, "ShipConstruction_HullSelection"),
            ("improve", 9174, 0, "ShipManagement_Details"),
            ("recruit", 5308, 0, "OfficerShowcase"),
            ("train", 5303, 0, "OfficerInventory"),
            ("seat", 5006, 0, "Officer_Assignment"),
            ("store", 9204, 0, "Missions_AcceptedList, which tells where it comes from"),
            ("settle", 5307, 0, "Navigation_Galaxy 1001 level 1 of -1"),
            ("beat, at home", 5002, 0, "Navigation_System 1001"),
            ("return, with nobody out", 5002, 1, "Navigation_System 1001"),
        ];
        var found = new List<string>();
        foreach (var (step, mission, before, _) in table)
        {
            _bench.Control($"give mission {mission}");
            for (var i = 0; i < before; i++)
            {
                _bench.Control($"mission {mission}");
            }

            Open(mission);
            _bench.Click("ways/action/go");
            _bench.Pass(3);
            found.Add($"{step}: {Place()}");
            if (_bench.Shows("NonConvertibleResourceViewController/dim"))
            {
                _bench.Press(Key.Escape);
                _bench.Pass(1);
            }
        }

        Assert.Equal(table.Select(static line => $"{line.Step}: {line.Place}"), found);
    }

    [Fact]
    public void GoCallsHomeWhoIsOutAndLetsPeopleAskForGifts()
    {
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Control("send 1001");
        _bench.Control("give mission 5002");
        _bench.Control("mission 5002");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets()[0].IsDeployed);
        Open(5002);
        _bench.Click("ways/action/go");
        _bench.StepUntil(() => _bench.Asked("recall") == 1);

        _bench.Control($"give mission {Brock}");
        _bench.Control($"mission {Brock}");
        _bench.Pass(1);
        MissionManager.ConsoleDialoguesEnabled = true;
        Open(Brock);
        _bench.Click("ways/action/go");
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
    }

    private void Open(int mission)
    {
        _bench.StepUntil(() => MissionManager.Instance.IsMissionActive(mission));
        _bench.Pass(1);
        Hub.SectionManager.TriggerSectionChange(SectionID.Starbase_Exterior, null);
        _bench.Await(SectionID.Starbase_Exterior);
        MissionManager.Instance.TryGetSectionMeta(MissionListView.Accepted, NodeAddress.InvalidAddress, out var meta);
        meta!.SelectedId = mission;
        Hub.SectionManager.TriggerSectionChange(SectionID.Missions_AcceptedList, meta);
        _bench.Await(SectionID.Missions_AcceptedList);
    }

    /// <summary>The section, and on the map the star in the middle of it: its level, and the faction that it belongs to.</summary>
    private string Place()
    {
        var section = Hub.SectionManager.CurrentSection;
        if (section == SectionID.Navigation_System)
        {
            return $"{section} {NavigationSectionManager.Instance.NavigationManager.ViewData.ViewingAddress.System}";
        }

        if (section != SectionID.Navigation_Galaxy)
        {
            return section + (_bench.Shows("NonConvertibleResourceViewController/dim") ? ", which tells where it comes from" : "");
        }

        var (map, middle) = (MapPlay.Map.ViewData.Camera, ScreenManager.GetUiFrameViewport(UIFrame.Main).Center * new Vector2(Screen.Width, Screen.Height));
        var star = Enumerable.Range(0, GalaxyNode.Galaxy.NodesCount).Select(GalaxyNode.Galaxy.GetGalaxyNodeWithIndex).MinBy(node =>
        {
            var place = map.MainCamera.WorldToScreen(map.GameSpaceToWorldSpace(node.GalaxyPosition));
            return Vector2.Distance(new Vector2(place.X, place.Y), middle);
        });
        return $"{section} {star.ID} level {star.Level} of {star.FactionAlignmentID}";
    }
}
