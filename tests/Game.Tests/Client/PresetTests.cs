using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Networking.Core;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.OfficerAssignment;
using Vantro.Orvex.OfficerPresets;
using Vantro.Orvex.Officers;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Crews that the player saves and takes aboard again.</summary>
[Collection("one client")]
public sealed class PresetTests : IDisposable
{
    private const long Osei = 918273645, Pike = 203948576;

    private readonly PlayBench _bench = new("MasterScene");

    private static FleetPlayerData Fleet => FleetsManager.Instance.GetAllPlayerFleets()[0];

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void ASeatTellsOfWhoSitsThereAndAnEmptyOneOfNobody()
    {
        _bench.ArriveAtHome();
        OpenCrew();
        OpenPresets();
        _bench.Click("now/crew/bridge/first");
        _bench.Pass(0.5f);
        Assert.False(_bench.Shows("first/info"));
        _bench.Click("now/crew/bridge/captain");
        _bench.Click("captain/info");
        _bench.Click("answers/train");
        _bench.Await(SectionID.OfficerShowcase);
    }

    [Fact]
    public void ACrewIsSavedNamedAndTakenAboardAndARefusalChangesNoRow()
    {
        _bench.ArriveAtHome();
        OpenCrew();
        OpenPresets();
        Assert.Equal("0 of 5 in use", _bench.TextOf("right/count"));
        Click(0, "crew/orders/save");
        _bench.StepUntil(() => _bench.TextOf("right/count") == "1 of 5 in use");
        // Whoever has nobody below deck doesn't see this button.
        Widget(0).SceneObject.Find("crew/below")!.SetActive(true);
        Widget(0).SceneObject.Find("crew/below/open")!.SetActive(true);
        _bench.Pass(0.5f);
        Click(0, "crew/below/open");
        _bench.StepUntil(() => _bench.Shows("everybody/close"), 2);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        Assert.Equal((SectionID.Officer_Presets, false), (Hub.SectionManager.CurrentSection, _bench.Shows("everybody/close")));
        Rename("+1");
        Assert.Contains("+1", _bench.Texts);
        Rename("Night <b>Watch");
        Assert.Equal("Night <b>Watch", Row(0).PresetName);

        // The server says no: neither the name nor the other place is any different, also later.
        _bench.Control("refuse officer_presets/assign_preset 9 home");
        Rename("Nobody");
        Assert.Equal("Night <b>Watch", Row(0).PresetName);
        Dismiss();
        Click(1, "crew/orders/save");
        _bench.Pass(2);
        Dismiss();
        Assert.False(Row(1).IsOccupied);
        _bench.Control("heal");
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Officer_Assignment);
        OpenPresets();
        Assert.Equal(("Night <b>Watch", Osei, false), (Row(0).PresetName, Row(0).Officers![0]!.Id, Row(1).IsOccupied));
        Assert.Equal(5, _bench.Asked("officer_presets/assign_preset"));
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Officer_Assignment);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection != SectionID.Officer_Assignment);

        // Somebody else commands now. The saved captain takes the seat, and nothing is sent yet.
        var isSeated = false;
        OfficerManager.Instance.AssignFleetOfficers(Fleet.ID, [Pike, .. Enumerable.Repeat(-1L, 9)], new CallbackContainer<long>(_ => isSeated = true, null));
        _bench.StepUntil(() => isSeated && Fleet.Captain?.Id == Pike);
        OpenCrew();
        OpenPresets();
        Click(0, "crew/orders/apply");
        _bench.Await(SectionID.Officer_Assignment);
        _bench.Pass(1);
        Assert.Equal((Osei, Pike), (Scenes.FindAny<OfficerAssignmentViewController>()!.CurrentCaptain!.Id, Fleet.Captain!.Id));
    }

    [Fact]
    public void WhoSignsInAfterSomebodyElseFindsNoneOfTheirCrews()
    {
        _bench.ArriveAtHome();
        OpenCrew();
        OpenPresets();
        Click(0, "crew/orders/save");
        _bench.StepUntil(() => _bench.TextOf("right/count") == "1 of 5 in use");
        _bench.ChangePlayer();
        OpenCrew();
        OpenPresets();
        Assert.Equal((false, null), (Row(0).IsOccupied, Row(0).Officers?.FirstOrDefault(static officer => officer != null)));
    }

    /// <summary>Or an empty seat would refuse everybody there, and one crew would be saved over the other.</summary>
    [Fact]
    public void WhatOneWindowSavesOrSeatsTheOtherOneShows()
    {
        const long Kolm = 1139027607, Crew = 2101, Seat = 2201;
        _bench.ArriveAtHome();
        _bench.Control("give officer kolm");
        var server = _bench.Server;
        var player = server.Get<AccountBook>().People().Single();
        server.Get<Database>().InTransaction(() =>
        {
            server.Get<CrewPresets>().Save(player, Crew, "Night Watch", [Osei], 0);
            server.Get<PatronSeats>().Seat(player, Seat, Kolm);
        });
        _bench.StepUntil(static () => Shown(Crew, SlotType.OfficerPreset).OfficerPresetSlotParams is { Name: "Night Watch", OfficerIds: [Osei], Order: 0 });
        _bench.StepUntil(static () => Shown(Seat, SlotType.Drevaner) is { SlotItemId: Kolm, DrevanerSlotParams.CooldownExpiration: not null });

        _bench.Control("clock 14500");
        server.Get<Database>().InTransaction(() => server.Get<PatronSeats>().TryClear(player, Seat));
        _bench.StepUntil(static () => Shown(Seat, SlotType.Drevaner).SlotItemId == null);

        static EntitySlot Shown(long id, SlotType type) => OrvexApp.Service<SlotService>().GetEntitySlotOfTypeById(id, type, EntityType.Player)!;
    }

    private void OpenCrew()
    {
        _bench.Pass(1);
        _bench.Go(SectionID.Officer_Assignment, Fleet);
    }

    private static OfficerPresetItemContext Row(int place) => Widget(place).Context!;

    private static OfficerPresetItemWidget Widget(int place) => Scenes.FindAll<OfficerPresetItemWidget>().Single(row => row.Context?.OrderId == place);

    private void Click(int place, string part) => _bench.Click(Widget(place).SceneObject.Find(part)!);

    private void OpenPresets()
    {
        _bench.Pass(1);
        _bench.Click("tools/presets");
        _bench.Await(SectionID.Officer_Presets);
        _bench.Pass(1);
    }

    private void Rename(string name)
    {
        Click(0, "crew/title/edit");
        _bench.StepUntil(() => _bench.Shows("box/input"));
        _bench.Pass(0.5f);
        for (var i = 0; i < 20; i++)
        {
            _bench.Press(Key.Backspace);
        }

        _bench.Type(name);
        _bench.Press(Key.Enter);
        _bench.Pass(2);
    }

    /// <summary>The box that tells what went wrong.</summary>
    private void Dismiss()
    {
        _bench.StepUntil(() => _bench.Shows("box/answers"));
        _bench.Press(Key.Escape);
        _bench.Pass(1);
    }
}
