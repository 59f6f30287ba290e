using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Standard_Assets.Vantro.Shared;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Orvex.Actions;
using Vantro.Orvex.Officers;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class OfficerManagerTests : IDisposable
{
    private const long Osei = 918273645, Pike = 203948576;

    private readonly PlayBench _bench = new("MasterScene");

    private static OfficerManager Manager => OfficerManager.Instance;
    private static Officer FindOfficer(long id) => OrvexApp.Service<OfficerService>().GetOfficerById(id)!;

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void AnOfficerRisesByOneTapAtATime()
    {
        _bench.ArriveAtHome();
        _bench.Control("give resource 411 1000");
        _bench.Control("give resource 412 100");
        _bench.Control("give officer osei 30");
        var officer = FindOfficer(Osei);
        _bench.StepUntil(() => officer.CanAffordActionCosts(ActionType.Upgrade) && officer.CanBePromoted(), 90);

        var total = Manager.GetTotalOfficerLevel();
        Assert.True(Ask(ActionType.Upgrade));
        Assert.False(Ask(ActionType.Upgrade), "A second request went out before the first was answered.");
        _bench.StepUntil(() => officer.Level == 2 && !IsBusy(ActionType.Upgrade));
        Assert.Equal(total + 1, Manager.GetTotalOfficerLevel());

        Assert.True(Ask(ActionType.Promote));
        _bench.StepUntil(() => officer.RankIndex == 2 && !IsBusy(ActionType.Promote), 3);
        Assert.True(Ask(ActionType.UpgradeTrait));
        _bench.StepUntil(() => officer.HasActiveTraits && !IsBusy(ActionType.UpgradeTrait), 3);

        bool Ask(ActionType action) => Manager.RequestAction(officer, action, 0, ActionBehaviour.Default, null);
        bool IsBusy(ActionType action) => SemaphoreManager.IsActive(officer.GetCategoryHash(action), officer.Id);
    }

    /// <summary>From the moment on in which nothing else is missing for the Mess Hall.</summary>
    [Fact]
    public void TheLevelsOfAllOfficersAreCountedForWhatAsksForThem()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.OfficerInventory);
        _bench.Pass(1);
        Assert.False(_bench.Shows("bar/total"));
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.Control("give module 0 4");
        _bench.StepUntil(static () => OrvexApp.Service<StarbaseService>().GetCurrentLevel(0) == 4);
        _bench.Pass(1);
        _bench.Go(SectionID.OfficerInventory);
        _bench.Pass(1);
        Assert.True(_bench.Shows("bar/total"));
    }

    /// <summary>At its highest level the hall needs no more levels of officers.</summary>
    [Fact]
    public void TheMessHallSaysWhoCanAdvanceAndHowMuchItStillNeeds()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 72 1");
        var (isNeeded, before) = Read();
        Assert.True(isNeeded);
        _bench.Control("give resource 411 1000");
        _bench.Control("give officer wen 60");
        _bench.Control("give module 72 5");
        (isNeeded, var after) = Read();
        Assert.False(isNeeded);
        Assert.Equal(before + 1, after);

        (bool IsNeeded, int Advancing) Read()
        {
            _bench.Pass(5);
            _bench.Go(SectionID.Starbase_ModuleDetails, ModuleIDConsts.MessHallBuildingId);
            _bench.Pass(2);
            var seen = (_bench.Shows("panel/crew"), int.Parse(_bench.TextOf("panel/advancing").Split(": ")[1]));
            _bench.Go(SectionID.Starbase_Interior);
            return seen;
        }
    }

    /// <summary>One that the server refuses isn't shown as saved, whatever was asked.</summary>
    [Fact]
    public void CrewsAreKeptInTheirPlaces()
    {
        _bench.ArriveAtHome();
        var places = Rows();
        Assert.Equal([0, 1, 2, 3, 4], places.Select(static row => row.Place));
        Save(places[3].Slot, 3, [Osei, 0, Pike, 0, 0, 0, 0, 0, 0, 0], true);
        Assert.Equal([Osei, 0, Pike], Rows()[3].Crew.Take(3));

        // Nobody sits in two seats.
        Save(places[1].Slot, 1, [Osei, Osei, 0, 0, 0, 0, 0, 0, 0, 0], false);
        Assert.All(Rows()[1].Crew, static id => Assert.Equal(0, id));

        List<(long[] Crew, long Slot, int Place)> Rows() =>
            [.. Manager.GetPresetRows(static (crew, slot, place, name) => System.Tuple.Create(crew.Select(static officer => officer?.Id ?? 0)
                .ToArray(), slot, place))!.Select(static row => row!.ToValueTuple())];

        void Save(long slot, int place, List<long> crew, bool isAllowed)
        {
            bool? isSaved = null;
            if (!isAllowed)
                _bench.ExpectAnyErrors();
            Manager.SaveOfficerPreset("Miners", place, slot, crew, new(_ => isSaved = true, _ => isSaved = false));
            _bench.StepUntil(() => isSaved != null);
            Assert.Equal(isAllowed, isSaved);
        }
    }
}
