using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Networking.RTC;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What an alliance does for a territory, from the client's services to the server's tables and back.</summary>
public sealed class TerritoryServiceTests : ClientBench
{
    private const string Place = "first_silence";
    private const long PlaceId = 9001;
    private const int Ironvar = 2, Crovanite = 3, Vethrium = 4;

    private TerritoryCaptureService Territories => Service<TerritoryCaptureService>();

    private long Own => Service<AllianceServerService>().GetLocalAllianceProfileId();

    [Fact]
    public void ATerritoryIsFoughtForWonAndOfUse()
    {
        FoundAlliance();
        Control($"territory {Place} owner NINE").Wait();
        List<Territory>? territories = null;
        Do<List<Territory>>(Territories.RequestStaticData);
        Assert.True(Territories.TryGetAllTerritories(ref territories));
        Assert.All(territories!, territory => Assert.True(territory.NodeIds.Count > 2 && territory.TakeoverPeriods.Count > 0));
        Do<List<TerritoryOwner>>(Territories.RequestAllTerritoryOwnersData);
        Assert.True(Owner() > 0 && Owner() != Own);

        // Not before it has begun, whatever else is so.
        Do<CanJoinTakeoverData>(done => Territories.RequestCanJoinTakeover(PlaceId, done));
        Service<RealtimeService>().SubscribeToChannel("territory:global");
        StepUntil(() => Service<RealtimeService>().IsSubscribedToChannel("territory:global"), 0.5f);
        Control($"territory {Place} begin 30 600").Wait();
        Assert.Equal(NotNow, Refused<bool>(done => Territories.RequestJoinTakeover(PlaceId, done)));
        Control("clock 31").Wait();
        var winners = new List<long>();
        TerritoryCaptureEvents.TakeoverWinnerEvent += winner => winners.Add(winner.WinnerId);
        Do<bool>(done => Territories.RequestJoinTakeover(PlaceId, done));
        Control($"territory {Place} points 100000").Wait();
        StepUntil(() => Territories.TryGetTerritoryTakeoverData(PlaceId, out var takeover) && takeover.Scores.GetValueOrDefault(Own) >= 100000);
        Control("clock 600").Wait();
        StepUntil(() => Owner() == Own && winners.Count == 1);
        StepUntil(() => Territories.TryGetAllianceTerritorySlots(out var slots)
            && slots.AssignedSlots.Values.Any(static slot => slot.State == AllianceAssignedTerritorySlot.Types.TerritorySlotState.Owned));

        // What the owner switches on makes something cheaper, faster or more for the members.
        Do<List<InventoryItem>>(Service<AllianceServerService>().RequestAllianceInventory);
        Do<int>(done => Territories.RequestServiceSlots(PlaceId, done));
        Assert.True(Territories.TryGetTerritoryServiceListData(PlaceId, out var services));
        var service = services!.First(static service => service.TerritoryServiceStatus == TerritoryServiceStatus.Available);
        Assert.True(service.Costs.Values.All(static cost => cost.CanAfford));
        Do<int>(done => Territories.RequestActivateTerritoryService(PlaceId, service.Id, done));
        StepUntil(() => Service<BuffService>().GetBuffDataById(service.BuffData!.Id) is { Rank: > 0 });

        // Whoever gives it up has nothing of it any more.
        Do<bool>(done => Territories.RequestAbandonTerritory(PlaceId, done));
        StepUntil(() => Owner() == 0);
        Assert.Empty(Errors);
    }

    [Fact]
    public void WhatIsMissedIsAskedForAndWhatIsPaidIsPaidOnce()
    {
        FoundAlliance();
        Do<List<Territory>>(Territories.RequestStaticData);
        Do<List<TerritoryOwner>>(Territories.RequestAllTerritoryOwnersData);
        Control($"territory {Place} owner nobody").Wait();
        Control($"territory {Place} begin 0 600").Wait();
        Control("clock 1").Wait();
        var price = Territories.TryGetTerritory(PlaceId, out var territory) ? territory.TakeoverPeriods[0].JoinCosts[Ironvar] : 0;
        var left = Bank() - price;

        // The answer gets lost, and the question comes again.
        Control("lose territory/join_takeover").Wait();
        for (var asked = 1; asked < 3; asked++)
        {
            Territories.RequestJoinTakeover(PlaceId, new(static _ => { }, error => Errors.Enqueue($"{error}")));
            StepUntil(() => Errors.Count >= asked);
        }

        Control("heal").Wait();
        Errors.Clear();
        Assert.True(price > 0);
        Assert.Equal(left, Bank());
        StepUntil(() => Territories.TryGetAllianceTerritorySlots(out var slots) && slots.IsAssignedToTerritory(PlaceId));

        // Nobody tells the player what happens while the line is cut.
        Control("answer /push/ 503").Wait();
        Control("cut game").Wait();
        Control($"territory {Place} owner OWLS").Wait();
        StepUntil(() => !Service<RealtimeService>().Connected, 0.5f);
        Assert.NotEqual(Own, Owner());
        Control("heal").Wait();
        StepUntil(() => Owner() == Own && Territories.TryGetAllianceTerritorySlots(out var slots) && slots.Owns(PlaceId), 0.5f);
    }

    [Fact]
    public void WhatAllMembersHaveIsntSoldToThemAgainInAnotherTerritory()
    {
        const long secondId = PlaceId + 1;
        FoundAlliance();
        foreach (var territory in new[] { Place, "sleepers_bay" })
            Control($"territory {territory} owner OWLS").Wait();
        Do<List<Territory>>(Territories.RequestStaticData);
        Do<List<TerritoryOwner>>(Territories.RequestAllTerritoryOwnersData);
        var boost = Offers(PlaceId).Intersect(Offers(secondId)).First();
        Do<int>(done => Territories.RequestActivateTerritoryService(PlaceId, boost, done));
        var left = All();
        Assert.NotEqual(0, Refused<int>(done => Territories.RequestActivateTerritoryService(secondId, boost, done)));
        Assert.Equal(left, All());

        // It can be bought there once the first one has ended.
        Control($"territory {Place} owner nobody").Wait();
        Do<int>(done => Territories.RequestActivateTerritoryService(secondId, boost, done));
        Assert.True(All() < left);

        // Each boost has a price of its own kind.
        long All() => Bank() + Service<AllianceServerService>().AllianceInventory!.Where(static item => item.ResourceData?.ID is Crovanite or Vethrium).Sum(static item => item.Count);

        List<long> Offers(long territory)
        {
            Do<int>(done => Territories.RequestServiceSlots(territory, done));
            Assert.True(Territories.TryGetTerritoryServiceListData(territory, out var services));
            return [.. services!.Where(static service => service.TerritoryServiceStatus == TerritoryServiceStatus.Available).Select(static service => service.Id)];
        }
    }

    private const int NotNow = 1;

    private long Bank()
    {
        Do<List<InventoryItem>>(Service<AllianceServerService>().RequestAllianceInventory);
        return Service<AllianceServerService>().AllianceInventory!.First(static item => item.ResourceData?.ID == Ironvar).Count;
    }

    private int Refused<T>(Action<Vantro.Networking.Core.CallbackContainer<T>> order)
    {
        int? code = null;
        order(new(_ => code = 0, error => code = error!.Code));
        StepUntil(() => code != null);
        Errors.Clear();
        return code!.Value;
    }

    private long Owner() => Territories.TryGetTerritoryOwnerData(PlaceId, out var owner) ? owner.OwnerId : -1;

    private void FoundAlliance()
    {
        Enter();
        Game.StartGameRTC();
        StepUntil(() => Service<RealtimeService>().Connected);
        Control("give level 20").Wait();
        foreach (var resource in new[] { Ironvar, Crovanite, Vethrium })
            Control($"give resource {resource} 1000000").Wait();
        Do<AllianceProfile>(done => Service<AllianceServerService>().CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS" }, done));
        StepUntil(() => Own != 0);
        foreach (var (resource, amount) in new[] { (Vethrium, 500), (Ironvar, 5200), (Crovanite, 1300) })
            Do<AllianceProfile>(done => Service<AllianceServerService>().ContributeResource(resource, amount, done));
    }
}
