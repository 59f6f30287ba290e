using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.ServerTransfer;
using Orvex.LocalServer.Storage;
using Orvex.LocalServer.Territories;
using Xunit;
using Territory = Orvex.LocalServer.Territories.Territory;

namespace Orvex.Game.Tests.Server;

/// <summary>Alliances fight for territories every week, by the same rules whoever leads them.</summary>
public sealed class TerritoryTests : GameBench
{
    private const int NotNow = 1, TooFar = 2, NoRoom = 3, InItAlready = 4, NotYours = 5, NotAllowed = 6, NoMember = 7, BankIsShort = 16, ForOwners = 19;
    private const string Place = "first_silence";
    private const int PlaceId = 9001;
    private const int Ironvar = 2, Crovanite = 3, BoundaryStones = 457;

    [Fact]
    public async Task TerritoriesChangeHandsWhileNobodyLooks()
    {
        var owners = new HashSet<string>();
        for (var week = 0; week < 6; week++)
        {
            owners.Add(await Owners());
            Pass(TimeSpan.FromDays(7));
        }

        Assert.True(owners.Count > 3, string.Join('\n', owners));

        // After years the galaxy has gone on, and doesn't take long for it.
        Restart(() => Time.Advance(TimeSpan.FromDays(3000).TotalSeconds));
        Assert.DoesNotContain(await Owners(), owners);
        var next = Host.Get<TerritoryMap>().All.Select(territory => Host.Get<TakeoverCalendar>().Next(territory, Now));
        Assert.All(next, takeover => Assert.InRange(takeover.Starts, Now.AddHours(-2), Now.AddDays(7)));
    }

    [Fact]
    public async Task WhoMayFightForATerritoryIsTheServersSay()
    {
        await Enter();
        await Control($"territory {Place} owner nobody");
        Assert.Equal(NoMember, await Join());
        await Found();
        Assert.Equal(NotNow, await Join());
        await Control($"territory {Place} begin 0 3600");
        Pass(TimeSpan.FromSeconds(1));
        Assert.Equal(BankIsShort, await Join());
        Fill();
        await Control("alliance rank 4");
        Assert.Equal(NotAllowed, await Join());
        await Control("alliance rank 0");
        Assert.Equal(0, await Join());
        Assert.Equal(InItAlready, await Join());

        // One emissary is all that a new alliance has, and it has to go on from where it is.
        await Control("territory sleepers_bay begin 0 3600");
        Assert.Equal(NoRoom, await Join(PlaceId + 1));
        await Control($"territory {Place} owner OWLS");
        await Control("territory edge_lamp begin 0 3600");
        Assert.Equal(TooFar, await Join(PlaceId + 16));

        // Nobody gives up what others have.
        Assert.Equal(NotYours, await Ask("abandon_territory", ("territory_id", PlaceId + 16)));
    }

    [Fact]
    public async Task AFleetAtARelayEarnsTheTerritoryAndOnlyWhileItIsThere()
    {
        var player = await Enter();
        await Found();
        await Control($"territory {Place} owner nobody");
        await Control($"territory {Place} begin 60 3600");
        var (relay, fleet) = Dock(player);
        Pass(TimeSpan.FromSeconds(61));
        await Control($"territory {Place} join");

        // Two points a minute, and twice that in the last third. What came before doesn't count.
        Pass(TimeSpan.FromMinutes(20));
        Assert.Equal(40, Score());
        Host.Get<Database>().InTransaction(() => Host.Get<Miners>().Leave(fleet, Now));
        Pass(TimeSpan.FromMinutes(20));
        Assert.Equal(40, Score());
        Assert.Equal(40, Host.Get<ResourceStock>().Of(player)[BoundaryStones]);
        Host.Get<Database>().InTransaction(() => Host.Get<Miners>().Dock(fleet, Host.Get<DockingPoints>().Find(1, relay), Now));
        Restart();
        Pass(TimeSpan.FromMinutes(10));
        Assert.Equal(80, Score());

        // A fight counts twice by now, too, for the alliance and for whoever has won it.
        var stones = Host.Get<ResourceStock>().Of(player)[BoundaryStones];
        Host.Get<Database>().InTransaction(() => Host.Get<Takeovers>().Earn(player, fleet.System, 5, Now));
        Assert.Equal((90, stones + 10), (Score(), Host.Get<ResourceStock>().Of(player)[BoundaryStones]));
        await Control($"territory {Place} points 5000");
        Pass(TimeSpan.FromMinutes(10));
        Assert.Equal(Own, Host.Get<Takeovers>().OwnerOf(1, Territory));

        // With its last member the alliance is gone, and all that it had.
        await Game("POST alliance/leave_alliance", "{}");
        Assert.Equal(0, Host.Get<Takeovers>().OwnerOf(1, Territory));
    }

    [Fact]
    public async Task WhatAMembersFleetHasHeldCountsForBothWhenHeLeaves()
    {
        await Enter();
        await Found();
        await Control($"territory {Place} owner nobody");
        await Control($"territory {Place} begin 0 3600");
        Pass(TimeSpan.FromSeconds(1));
        await Control($"territory {Place} join");
        var friend = await Enter();
        await Game("POST alliance/join_alliance", Body(("alliance_id", Own)));
        Dock(friend);
        Pass(TimeSpan.FromMinutes(20));
        await Game("POST alliance/leave_alliance", "{}");
        Pass(TimeSpan.FromMinutes(5));
        Assert.Equal((40, 40), (Score(), Host.Get<ResourceStock>().Of(friend)[BoundaryStones]));
    }

    /// <summary>Whether it is there when the fight begins, or comes a little later.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public async Task AFleetThatStaysAtARelayEarnsItsShareWhileTheGameIsClosed(bool isThere)
    {
        var player = await Enter();
        await Found();
        await Control($"territory {Place} owner OWLS");
        await Control($"territory {Place} begin 2 3600");
        var (relay, fleet) = Dock(player);
        if (isThere)
        {
            Restart(() => Time.Advance(1802));
            Assert.Equal(60, Score());
        }
        else
        {
            Host.Get<Database>().InTransaction(() =>
            {
                Host.Get<Miners>().Leave(fleet, Now);
                fleet.Position = default;
                Host.Get<DeployedFleets>().Save(fleet);
            });
            Assert.Equal(0, await Send(fleet.Id, Host.Get<DockingPoints>().Find(1, relay)));
        }

        Restart(() => Time.Advance(7200));
        Assert.InRange(Host.Get<ResourceStock>().Of(player).GetValueOrDefault(BoundaryStones), 150, 160);
    }

    /// <summary>Of the time in between only the last weeks are made up for.</summary>
    [Fact]
    public async Task AFightThatWasOnIsDecidedThoughTheGameIsClosedForMonths()
    {
        var player = await Enter();
        await Found();
        await Control($"territory {Place} owner nobody");
        await Control($"territory {Place} begin 0 3600");
        Pass(TimeSpan.FromSeconds(1));
        await Control($"territory {Place} join");
        Dock(player);
        Restart(() => Time.Advance(TimeSpan.FromDays(200).TotalSeconds));
        Assert.True(Host.Get<ResourceStock>().Of(player).GetValueOrDefault(BoundaryStones) >= 150);
    }

    /// <summary>The fights stop with it, and the next start tries to begin them anew.</summary>
    [Fact]
    public async Task AWrongLetterAtARelayKeepsNobodyFromTheGame()
    {
        var player = await Enter();
        await Control($"territory {Place} begin 2 3600");
        var (relay, fleet) = Dock(player);
        Host.Get<Database>().InTransaction(() =>
        {
            Host.Get<Miners>().Leave(fleet, Now);
            Host.Get<DeployedFleets>().Save(fleet);
            Host.Get<Database>().Run($"update docking_point set changed = replace(changed, '-', '!') where id = {relay}");
        });
        Pass(TimeSpan.FromHours(2));
        Restart();
        Assert.Null(Host.News);
    }

    /// <summary>It stays with the alliance for which it was dug, and is paid for once.</summary>
    [Fact]
    public async Task WhatAMemberHasMinedCountsForBothWhenHeLeaves()
    {
        await Enter();
        await Found();
        await Control($"territory {Place} owner OWLS");
        await Control($"territory {Place} begin 0 3600");
        var friend = await Enter();
        await Game("POST alliance/join_alliance", Body(("alliance_id", Own)));
        var (_, fleet) = Dock(friend, static (places, system) => places.FreeMinesIn(1, system));
        Pass(TimeSpan.FromMinutes(20));
        await Game("POST alliance/leave_alliance", "{}");
        var paid = Host.Get<ResourceStock>().Of(friend).GetValueOrDefault(BoundaryStones);
        Assert.InRange(paid, 1, 1000);
        Assert.InRange(Score(), paid - 1, paid + 1);
        await Game("POST alliance/join_alliance", Body(("alliance_id", Own)));
        Host.Get<Database>().InTransaction(() => Host.Get<Miners>().Leave(fleet, Now));
        Assert.Equal(paid, Host.Get<ResourceStock>().Of(friend)[BoundaryStones]);
    }

    [Fact]
    public async Task WhoMinesUntilTheFightIsOverHasWorkedForIt()
    {
        var player = await Enter();
        await Found();
        await Control($"territory {Place} owner OWLS");
        await Control($"territory {Place} begin 2 3600");
        Dock(player, static (places, system) => places.FreeMinesIn(1, system));
        Pass(TimeSpan.FromSeconds(3500));
        Assert.Equal(0, Host.Get<ResourceStock>().Of(player).GetValueOrDefault(BoundaryStones));
        Pass(TimeSpan.FromSeconds(200));
        Assert.InRange(Host.Get<ResourceStock>().Of(player).GetValueOrDefault(BoundaryStones), 1, 1000);
    }

    /// <summary>The hold was full long before the second fight, and what lay in it had been paid for after the first.</summary>
    [Fact]
    public async Task FreightIsPaidForOnceThoughTheMinerStaysUntilALaterFight()
    {
        var player = await Enter();
        await Found();
        await Control($"territory {Place} owner OWLS");
        await Control($"territory {Place} begin 2 3600");
        var (_, fleet) = Dock(player, static (places, system) => places.FreeMinesIn(1, system));
        Pass(TimeSpan.FromSeconds(3700));
        var paid = Host.Get<ResourceStock>().Of(player)[BoundaryStones];
        await Control($"territory {Place} owner OWLS");
        await Control($"territory {Place} begin 2 3600");
        Pass(TimeSpan.FromSeconds(60));
        Host.Get<Database>().InTransaction(() => Host.Get<Miners>().Leave(fleet, Now));
        Assert.Equal(paid, Host.Get<ResourceStock>().Of(player)[BoundaryStones]);
    }

    [Fact]
    public async Task ABoostMakesThingsCheaperUntilTheNextFightIsOver()
    {
        var player = await Enter();
        await Found();
        Fill();
        await Control($"territory {Place} owner OWLS");
        var services = Host.Get<TerritoryServices>();
        var territory = Territory;
        var offered = services.Slots(territory).ConvertAll(slot => slot.Now);
        var buff = Host.Get<TerritoryMap>().Services[offered[0]].Buff;
        var kind = (ClientModifierType)Host.Get<StaticTables>().Get<StaticSyncConsumableBuffsSpecsResponse>().ConsumableBuffsSpecs[buff].ModifierCode;
        var before = Host.Get<ActiveBuffs>().More(player, kind);
        Assert.Equal(0, await Ask("activate_service", ("territory_id", PlaceId), ("service_id", offered[0])));
        Assert.Equal(new[] { offered[0] }, services.Active(1, territory));
        Assert.True(Host.Get<ActiveBuffs>().More(player, kind) > before);

        // One from last week still stands there for those who have paid it.
        var old = Host.Get<TerritoryMap>().Services.Keys.First(service => !offered.Contains(service));
        Host.Get<Database>().InTransaction(() => Host.Get<Database>().Run($"insert into territory_service (instance, territory, service) values (1, {PlaceId}, {old})"));
        Assert.Contains(old, services.SlotsFor(player, territory).ConvertAll(slot => slot.Now));

        // Whoever leaves has nothing of it, and the next fight ends it for all.
        var friend = await Enter();
        await Game("POST alliance/join_alliance", Body(("alliance_id", Own)));
        Assert.Contains(services.BuffsOf(friend), active => active.BuffId == buff);
        await Game("POST alliance/leave_alliance", "{}");
        Assert.Empty(services.BuffsOf(friend));
        await Control($"territory {Place} begin 0 60");
        Pass(TimeSpan.FromSeconds(61));
        Assert.Equal(before, Host.Get<ActiveBuffs>().More(player, kind));
        Assert.Equal(NotYours, await Ask("activate_service", ("territory_id", PlaceId), ("service_id", offered[0])));
    }

    /// <summary>Players read that the others come next week.</summary>
    [Fact]
    public void WhatIsOnOfferChangesOnMondays()
    {
        for (var day = 0; day < 8; day++)
        {
            var before = Host.Get<TerritoryServices>().Slots(Territory);
            Pass(TimeSpan.FromDays(1));
            var offered = Host.Get<TerritoryServices>().Slots(Territory).Select(static slot => slot.Now);
            Assert.Equal(before.Select(slot => Now.DayOfWeek == DayOfWeek.Monday ? slot.Next : slot.Now), offered);
        }
    }

    [Fact]
    public async Task OnAnotherServerTheSameTerritoryBelongsToOthers()
    {
        var player = await Enter();
        await Found();
        Fill();
        await Control($"territory {Place} owner OWLS");
        var services = Host.Get<TerritoryServices>();
        var offered = services.Slots(Territory)[0].Now;
        var rivals = 0L;
        Host.Get<Database>().InTransaction(() =>
        {
            Host.Get<Moves>().Visit(player, 2);
            Host.Get<Moves>().End(player.Id);
            rivals = Host.Get<AllianceBook>().All(2)[0].Id;
            Host.Get<Takeovers>().SetOwner(2, Territory, rivals);
            Host.Get<Database>().Run($"insert into territory_service (instance, territory, service) values (2, {PlaceId}, {offered})");
        });
        var guest = Host.Get<AccountBook>().Find(player.Id)!;
        var bank = Host.Get<Bank>().Of(Own).Select(static item => item.Count).ToList();

        // A guest doesn't pay for services either, nor take them away.
        Refuse(() => services.Activate(guest, Territory, services.Slots(Territory)[1].Now));
        Refuse(() => Host.Get<Takeovers>().Abandon(guest, Territory, () => services.End(guest.Instance, Territory)));
        await Control($"territory {Place} begin 0 3600");
        Pass(TimeSpan.FromSeconds(1));
        Refuse(() => Host.Get<Takeovers>().Join(guest, Territory));
        Assert.Equal(bank, Host.Get<Bank>().Of(Own).Select(static item => item.Count));
        Assert.Equal([offered], services.Active(2, Territory));
        Assert.Equal((Own, rivals), (Host.Get<Takeovers>().OwnerOf(1, Territory), Host.Get<Takeovers>().OwnerOf(2, Territory)));

        // Nor does he win anything at a relay there, where his alliance doesn't fight.
        var (_, fleet) = Dock(guest);
        Pass(TimeSpan.FromMinutes(20));
        Host.Get<Database>().InTransaction(() => Host.Get<Miners>().Leave(fleet, Now));
        Assert.Equal(0, Host.Get<ResourceStock>().Of(guest).GetValueOrDefault(BoundaryStones));

        void Refuse(Action wish) => Assert.Throws<Refusal>(() => Host.Get<Database>().InTransaction(wish));
    }

    [Fact]
    public async Task WhoWinsMoreThanHeCanHoldGivesTheLeastOfItUp()
    {
        await Enter();
        await Found();
        Fill();
        await Control($"territory {Place} owner OWLS");
        var services = Host.Get<TerritoryServices>();
        Assert.Equal(0, await Ask("activate_service", ("territory_id", PlaceId), ("service_id", services.Slots(Territory)[0].Now)));
        await Control("territory sleepers_bay begin 0 60");
        Pass(TimeSpan.FromSeconds(1));
        await Control("territory sleepers_bay join");
        await Control("territory sleepers_bay points 100000");
        Pass(TimeSpan.FromMinutes(2));
        Assert.Equal(PlaceId + 1, Assert.Single(Host.Get<Takeovers>().Owned(Host.Get<AllianceBook>().Find(Own)!)).Id);
        Assert.Empty(services.Active(1, Territory));
    }

    [Fact]
    public async Task SomeMinesAreForTheOwnersOfTheTerritoryAlone()
    {
        var player = await Enter();
        await Found();
        await Control($"territory {Place} owner nobody");
        var (star, mine) = Host.Get<StarMap>().FindBody(Territory.Systems.SelectMany(system => Host.Get<StarMap>().Find(system)!.Bodies).First(static body => body.IsForOwners).Id);
        var fleet = Host.Get<Database>().InTransaction(() =>
        {
            var launched = Host.Get<FleetOrders>().Launch(player, Host.Get<Ships>().FleetsOf(player).First());
            launched.System = star!.Id;
            Host.Get<DeployedFleets>().Save(launched);
            return launched.Id;
        });
        Assert.Equal(ForOwners, await Send(fleet, Point()));
        await Control($"territory {Place} owner OWLS");
        Assert.Equal(0, await Send(fleet, Point()));

        // The territory is lost before the fleet comes, and won again before the next try.
        await Control($"territory {Place} owner nobody");
        Pass(TimeSpan.FromMinutes(5));
        Assert.True(Point().IsFree);
        await Control($"territory {Place} owner OWLS");
        Assert.Equal(0, await Send(fleet, Point()));
        Pass(TimeSpan.FromMinutes(5));
        Assert.Equal(fleet, Point().Fleet);

        DockingPoint Point() => Host.Get<DockingPoints>().At(1, star!, mine!).Single();
    }

    /// <summary>Others need a fleet there, as everywhere in deep space.</summary>
    [Fact]
    public async Task TheOwnersLookIntoTheDeepSpaceOfTheirTerritory()
    {
        const long Grauwald = 1352, Elsewhere = 7;
        var player = await Enter();
        await Control("alliance join AMBER");
        await Control("territory ferrymens_run owner AMBER");
        Assert.Equal(Elsewhere, await Look());
        Host.Get<Database>().InTransaction(() => Host.Get<VisitedSystems>().Visit(player, Grauwald));
        Assert.Equal(0, await Look());
        await Control("territory ferrymens_run owner nobody");
        Assert.Equal(Elsewhere, await Look());

        async Task<int> Look() => (await Game("POST game_world/system", Body(("system_id", Grauwald)))).Error?.Code ?? 0;
    }

    private Territory Territory => Host.Get<TerritoryMap>().Find(PlaceId)!;

    private long Own => Host.Get<AllianceBook>().All(1).Find(alliance => alliance.Tag == "OWLS")!.Id;

    private int Score() => Host.Get<Takeovers>().Scores(1, Host.Get<TakeoverCalendar>().Next(Territory, Now))[Own];

    private void Pass(TimeSpan time) => Time.Advance(time.TotalSeconds);

    private async Task<string> Owners() => string.Join(' ', (await Control("territory")).Split('\n').Select(line => line.Split(':', ',')[1].Trim()));

    private async Task<Player> Enter()
    {
        await SignIn();
        await Game("POST sync");
        return Host.Get<AccountBook>().Find((string)Account["instance_account"]!["account_id"]!)!;
    }

    private async Task Found()
    {
        await Control("give level 20");
        foreach (var resource in new[] { 1, Ironvar, Crovanite, 4 })
        {
            await Control($"give resource {resource} 100000");
        }

        var reply = await Game("POST alliance/create_alliance",
            Body(("alliance_params", new JsonObject { ["name"] = "Owls of Weir", ["tag"] = "OWLS", ["slogan"] = "Hoot", ["public"] = true, ["emblem"] = 3 })));
        Assert.True(reply.Error == null, reply.Error?.Error_);
    }

    private void Fill() => Host.Get<Database>().InTransaction(() =>
        Host.Get<Bank>().Put(Host.Get<AllianceBook>().Find(Own)!, new Dictionary<long, long> { [Ironvar] = 100000, [Crovanite] = 100000, [4] = 100000 }));

    private (long Relay, FleetInSpace Fleet) Dock(Player player) => Dock(player, static (places, system) => places.RelaysIn(1, system));

    private (long Place, FleetInSpace Fleet) Dock(Player player, Func<DockingPoints, StarSystem, IEnumerable<DockingPoint>> find) => Host.Get<Database>().InTransaction(() =>
    {
        var place = Territory.Systems.SelectMany(system => find(Host.Get<DockingPoints>(), Host.Get<StarMap>().Find(system)!)).First();
        var fleet = Host.Get<FleetOrders>().Launch(player, Host.Get<Ships>().FleetsOf(player).First());
        fleet.System = place.System;
        Host.Get<Miners>().Dock(fleet, place, Now);
        return (place.Id, fleet);
    });

    private async Task<int> Send(long fleet, DockingPoint place) => (await Game("POST courses/set_fleet_warp_course", Body(("fleet_id", fleet), ("target_node", place.System),
        ("target_x", place.Place.X), ("target_y", place.Place.Y), ("target_action", (int)TargetAction.Dock), ("client_warp_path", new JsonArray(place.System)),
        ("client_warp_cost", new JsonObject()), ("is_instant_warp", false), ("target_action_id", place.Id)))).Error?.Code ?? 0;

    private Task<int> Join(int territory = PlaceId) => Ask("join_takeover", ("territory_id", territory));

    private async Task<int> Ask(string what, params (string Name, JsonNode Value)[] body) => (await Game("POST territory/" + what, Body(body))).Error?.Code ?? 0;

    private static string Body(params (string Name, JsonNode Value)[] members) => new JsonObject(members.Select(member => KeyValuePair.Create(member.Name, (JsonNode?)member.Value))).ToJsonString();
}
