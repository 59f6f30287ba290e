/*
 * Plays a game client against the local server and checks what becomes of fleet orders, both in
 * the replies and in the news pushed to web sockets, while the test moves the server's clock.
 * Apart from the test with two devices, the tests begin with Enter, which signs in and fills
 * _home, _fleet and _galaxy; Way, TolledWay and Find read these, so they can't come earlier. A
 * test then gives an order, advances Time and reads the outcome from a new sync through Fleet and
 * Amount. Session decides who sends the next request, and tests with two players swap it. Gifts
 * and damaged rows come from Control or straight from the database.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Net.WebSockets;
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.LocalServer;
using Orvex.LocalServer.Abilities;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Storage;
using Xunit;
using Starbases = Orvex.LocalServer.Starbase.Starbases;

namespace Orvex.Game.Tests.Server;

/// <summary>Fleets under way on the server's own clock, whatever the client believes.</summary>
public sealed class FleetTests : GameBench
{
    /// <summary>
    /// Actions that an order can carry for its end. Null goes with subject 0 and asks for nothing
    /// beyond the flight, while Attack and Capture need the id of a subject.
    /// </summary>
    private const int Null = -1;
    private const int Attack = 2;
    private const int Capture = 4;
    /// <summary>
    /// States of a deployed fleet as a sync shows them. A new order leaves the fleet Idle at its
    /// star while it charges; Warping follows in the lanes, then Moving inside the target system,
    /// and Idle again at the target point.
    /// </summary>
    private const int Idle = 0;
    private const int Moving = 1;
    private const int Warping = 2;
    private const int Docked = 5;

    private OptimisedGalaxy _galaxy = new();
    private long _home;
    private long _fleet;

    [Fact]
    public async Task AFleetWarpsAcrossTheStarsAlsoWhileTheServerIsDown()
    {
        await Enter();
        var way = Way(3);
        var fleet = await Order(way, Null);
        var course = fleet["current_course"]!;
        // The charge ends at source_start_time, and the fleet enters the target system at
        // start_time, so the difference is the time spent in the lanes.
        var (departs, enters) = (DateTime.Parse((string)course["source_start_time"]!), DateTime.Parse((string)course["start_time"]!));
        Assert.Equal((Idle, _home, way[^1]), ((int)fleet["state"]!, (long)fleet["node_id"]!, (long)course["target_node"]!));

        Time.Advance(6);
        Assert.Equal(Warping, (int)(await Fleet())!["state"]!);

        // The lanes' lengths by the ship's speed: what the client shows.
        var lanes = way.Zip(way.Skip(1), Distance).Sum();
        Assert.Equal(lanes / 1.3, (enters - departs).TotalSeconds, 1);
        // The clock moves while the server is down, so the arrival has to follow from the stored
        // course and the time, not from a timer that kept running.
        Restart(() => Time.Advance((enters - departs).TotalSeconds));
        var arrived = (await Fleet())!;
        // The current node is the one field of the course that may have changed. WithNode sets it
        // back to the start, so that the rest can be compared as text.
        Assert.Equal((Moving, way[^1], course.ToJsonString()), ((int)arrived["state"]!, (long)arrived["node_id"]!, WithNode(arrived["current_course"]!, _home)));

        var (x, y) = (100 - (float)arrived["current_coords"]!["x"]!, 200 - (float)arrived["current_coords"]!["y"]!);

        Time.Advance(60);
        arrived = (await Fleet())!;
        // The expected vector is the rest of the way to (100, 200), the point that Body asks for,
        // cut to length 1: a rest of (30, 40) would give (0.6, 0.8).
        Assert.Equal(new Spot(x, y) * (1 / new Spot(x, y).Length), new Spot((float)arrived["latest_course_vector_x"]!, (float)arrived["latest_course_vector_y"]!), static (a, b) => (a - b).Length < 0.01f);
        Assert.Equal((Idle, 100f, 200f, false), ((int)arrived["state"]!, (float)arrived["current_coords"]!["x"]!, (float)arrived["current_coords"]!["y"]!, arrived.ContainsKey("current_course")));
        // The list of visited systems goes by a star's position in NodeIds, not by its id.
        Assert.True((bool)Json(await Game("POST sync"))["visited_systems"]![_galaxy.NodeIds.IndexOf(way[^1])]!);
    }

    [Fact]
    public async Task AnOrderThatCantBeFollowedIsRefusedWithItsReason()
    {
        await Enter();
        var near = Way(2);
        var far = _galaxy.NodeIds[_galaxy.Levels.IndexOf(_galaxy.Levels.Max())];
        var (from, to) = _galaxy.SourceIds.Zip(_galaxy.DestIds).First(lane => Distance(lane.First, lane.Second) > 40);
        // Code 1 stands for a fleet that the player doesn't have, 2 for a way that can't be flown
        // and 8 for a subject that isn't there. The three bad ways are a straight jump to a star
        // of the highest level, a way that leaves out the star where the fleet is, and a lane
        // longer than 40.
        foreach (var (fleet, way, action, subject, code) in new (long, long[], int, long, int)[]
        {
            (_fleet + 1000, near, Null, 0, 1),
            (_fleet, [_home, far], Null, 0, 2),
            (_fleet, near[1..], Null, 0, 2),
            (_fleet, [from, to], Null, 0, 2),
            (_fleet, near, Attack, 12345, 8),
            (_fleet, near, Capture, 12345, 8),
        })
        {
            var refused = (await Game("POST courses/set_fleet_warp_course", Body(fleet, way, action, subject))).Error;
            Assert.Equal((code, "fleet_orders"), (refused.Code, refused.Type));
        }

        // A refused order must leave nothing behind, and a fleet that isn't deployed is missing
        // from the sync.
        Assert.Null(await Fleet());
        await Order(near, Null);
        Time.Advance(10);
        // After 10 s the charge is over, and a fleet under way takes no new course.
        Assert.Equal(6, (await Game("POST courses/set_fleet_warp_course", Body(_fleet, near, Null, 0))).Error.Code);

        // What belongs to somebody else stays where it is.
        await SignIn();
        Assert.Equal(1, (await Game("POST courses/recall_fleet_warp", $"{{\"fleet_id\":{_fleet},\"client_warp_path\":[],\"is_instant_warp\":false}}")).Error.Code);
    }

    [Fact]
    public async Task AMineFillsTheHoldAndTheCargoComesHome()
    {
        await Enter();
        var mines = Json(await Game("POST game_world/system/dynamic_nodes", $"{{\"system_id\":{_home}}}"))["docking_points"]!.AsObject();
        var point = mines.First().Value![0]!;
        var resource = point["point_data"]!["res"]!.ToString();
        // The warehouse is full to the brim from now on.
        await Control($"give resource {resource} 10000");
        var before = await Amount(resource);

        // A way of one star keeps the fleet inside its home system, so it flies to the mine
        // without a warp.
        await Order([_home], Capture, (long)point["id"]!);
        Time.Advance(60);
        var fleet = (await Fleet())!;
        Assert.Equal((Docked, _fleet), ((int)fleet["state"]!, (long)fleet["dock_point_data"]!["fleet_id"]!));

        // Wherever its order said that the mine is.
        var place = Host.Get<StarMap>().FindBody((long)point["parent_id"]!).Body!;
        Assert.Equal((place.X, place.Y), ((float)fleet["current_coords"]!["x"]!, (float)fleet["current_coords"]!["y"]!));
        var collectable = (long)fleet["dock_point_data"]!["metadata"]!["clct"]!;
        // The mine offers just what the hold can take, so this number is also the cargo expected
        // after the two hours below.
        Assert.Equal((long)fleet["fleet_data"]!["cargo_max"]!, collectable);

        Time.Advance(7200);
        await Game("POST courses/recall_fleet_warp", $"{{\"fleet_id\":{_fleet},\"client_warp_path\":[{_home}],\"is_instant_warp\":false}}");
        Assert.Equal(collectable, (long)(await Fleet())!["fleet_data"]!["cargo"]!["resources"]![resource]!);
        Time.Advance(60);
        Assert.Null(await Fleet());
        // The cargo counts in full although the gift had already filled the warehouse: what comes
        // home isn't cut down to the room that is left.
        Assert.Equal(before + collectable, await Amount(resource));
    }

    [Fact]
    public async Task AnotherPlayerSeesTheFleetArriveAndLeave()
    {
        await Enter();
        var first = Session;
        var way = Way(1);
        await SignIn();
        var watcher = await Game("POST sync");
        using var socket = new ClientWebSocket();
        await socket.ConnectAsync(new Uri($"{Host.Address.Url.Replace("http", "ws")}/push/001/ws/{watcher.UserId}?session_id={Session}"), default);
        // The server may take note of the socket a little after ConnectAsync has returned, so the
        // test asks until the status shows a game. News sent before that could be missed.
        while (!(await Control("status")).Contains(" game"))
        {
        }

        // Nobody looks into an unvisited system.
        Assert.Equal(7, (await Look()).Error.Code);
        await Control($"send {way[^1]}");
        Time.Advance(150);
        (var session, Session) = (Session, first);
        // The reversed way starts at the star named in the send command, so the fleet has to be
        // there by now. This order takes it away again, which is why the look below must not show
        // it.
        await Order([.. way.Reverse()], Null);
        Time.Advance(150);
        Session = session;
        // Asking for a star's nodes also makes it the star that this session's socket hears about,
        // so this look is what brings the news awaited below.
        var seen = Json(await Look())["deployed_fleets"]!.AsObject();
        Assert.False(seen.ContainsKey(_fleet.ToString()));
        Assert.NotEmpty(seen);

        Session = first;
        await Order(way, Null);
        Time.Advance(40);
        Assert.Equal(Moving, (int)JsonNode.Parse(await Hear("deployed_fleet:change"))!["state"]!);
        Time.Advance(30);
        await Order([.. way.Reverse()], Null);
        Time.Advance(60);
        Assert.Equal(-1, (int)JsonNode.Parse(await Hear("deployed_fleet:delete"))!["cause_of_destruction"]!);

        Task<ServiceResponse> Look() => Game("POST game_world/system/dynamic_nodes", $"{{\"system_id\":{way[^1]}}}");

        // Others move there too.
        async Task<string> Hear(string key)
        {
            while (true)
            {
                var payload = (await Receive(socket))["rtc_data"]!["payload"]![0]!;
                var data = (string)payload["data"]!;
                // The comma belongs to the search: without it, fleet 12 would also be found in the
                // news of fleet 123.
                if ((string)payload["key"]! == key && data.Contains($"\"fleet_id\":{_fleet},"))
                {
                    return data;
                }
            }
        }
    }

    /// <summary>Somebody may have the game open on two devices.</summary>
    [Fact]
    public async Task EachDeviceHearsOfTheStarThatItShows()
    {
        await SignIn();
        var me = Do(() => Host.Get<AccountBook>().People().Single());
        var home = Do(() => Host.Get<Starbases>().HomeSystem(me));
        var other = Host.Get<StarMap>().Around(home, 1).First(star => star.Id != home && !star.DeepSpace).Id;
        // The server refuses to show a star that the player hasn't visited, so the visit has to
        // come before Watch asks for it.
        Do(() => Host.Get<VisitedSystems>().Visit(me, other));
        using var first = await Watch(home);
        // Watch connects and asks with the Session of the moment, so the second device has to sign
        // in between the two calls.
        await SignInElsewhere();
        using var second = await Watch(other);

        var ships = Do(() => Host.Get<AccountBook>().All().Where(static player => player.IsPlayedByServer).SelectMany(player => Host.Get<Ships>().FleetsOf(player)
            .Select(fleet => new FleetInSpace { Id = fleet, Owner = player.Id, Instance = player.Instance, System = other })).Take(2).ToList());
        ships[1].System = home;
        // The ship at the other star is saved first. If news went to both sockets, the first
        // device would hear of ships[0] before ships[1], and the comparison below would fail.
        foreach (var ship in ships)
        {
            Host.Get<Database>().InTransaction(() => Host.Get<DeployedFleets>().Save(ship));
        }

        Assert.Equal((ships[1].Id, ships[0].Id), (await NextOfThem(first), await NextOfThem(second)));

        T Do<T>(Func<T> deed) => Host.Get<Database>().InTransaction(deed);

        async Task<ClientWebSocket> Watch(long star)
        {
            var socket = new ClientWebSocket();
            await socket.ConnectAsync(new Uri($"{Host.Address.Url.Replace("http", "ws")}/push/001/ws/{me.Id}?session_id={Session}"), default);
            await Game("POST game_world/system/dynamic_nodes", $"{{\"system_id\":{star}}}");
            return socket;
        }

        async Task<long> NextOfThem(ClientWebSocket socket)
        {
            while (true)
            {
                var payload = (await Receive(socket))["rtc_data"]!["payload"]![0]!;
                if ((string)payload["key"]! == "deployed_fleet:change" && (long)JsonNode.Parse((string)payload["data"]!)!["fleet_id"]! is var id && ships.Exists(ship => ship.Id == id))
                {
                    return id;
                }
            }
        }
    }

    [Fact]
    public async Task ATollIsPaidOnceAndGivenBackToWhomStays()
    {
        await Enter();
        var (way, toll) = TolledWay();
        var before = await Amount("2");

        // The way leads to and fro, until only the second half of the money could pay for another: that order takes the place of this one.
        var times = (int)(before / toll);
        // Each crossing of the last lane costs the toll again. With 1000 in hand and a toll of
        // 300, times is 3: a way ending in A, B goes on with A, B, costs 900 and leaves 100. The
        // second order can then be paid only if the first 900 come back before it is charged.
        way = [.. way, .. Enumerable.Range(1, times - 1).Select(time => way[^(1 + time % 2)])];
        await Order(way, Null);
        await Order(way, Null);
        Assert.Equal(before - times * toll, await Amount("2"));
        Assert.Null((await CancelWarp(_fleet)).Error);
        Assert.Equal(before, await Amount("2"));
        Assert.False((await Fleet())!.ContainsKey("current_course"));
    }

    /// <summary>An order takes a moment to arrive, and the player has seen the fleet charge.</summary>
    [Theory]
    [InlineData(0.3, true)]
    [InlineData(1.3, false)]
    public async Task WhoStopsAWarpJustAsItBeginsStaysWithHisToll(double late, bool stays)
    {
        await Enter();
        var (way, toll) = TolledWay();
        var before = await Amount("2");
        await Depart(_fleet, way, late);
        // At 0.3 s after the charge the warp can still be cancelled and the toll comes back. At
        // 1.3 s the request is refused, the course stays and the toll remains paid.
        Assert.Equal(stays, (await CancelWarp(_fleet)).Error == null);
        Assert.Equal((before - (stays ? 0 : toll), !stays), (await Amount("2"), (await Fleet())!.ContainsKey("current_course")));
    }

    /// <summary>It would have its money back, and be at the other star all the same.</summary>
    [Fact]
    public async Task ALeapThatIsOverCantBeStopped()
    {
        await Enter();
        foreach (var gift in new[] { "module 18 1", "ship 7", "resource 6 5000" })
        {
            await Control("give " + gift);
        }

        var leaper = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(fleet => long.Parse(fleet.Key)).Single(fleet => fleet != _fleet);
        // A delay of 0.3 s is short enough to stop an ordinary warp, so a refusal here is due to
        // the leap.
        await Depart(leaper, Way(1), 0.3, leaps: true);
        // Read after the leap was paid for, so an equal amount afterwards means that nothing was
        // given back.
        var paid = await Amount("6");
        Assert.NotNull((await CancelWarp(leaper)).Error);
        Assert.Equal(paid, await Amount("6"));
    }

    /// <param name="late">Seconds after the charge.</param>
    private async Task Depart(long fleet, long[] way, double late, bool leaps = false)
    {
        var reply = await Game("POST courses/set_fleet_warp_course", Body(fleet, way, Null, 0, leaps));
        Assert.Null(reply.Error);
        var departs = DateTimeOffset.Parse((string)Json(reply)["my_deployed_fleets"]![fleet.ToString()]!["current_course"]!["source_start_time"]!, CultureInfo.InvariantCulture);
        // The reply says when the charge ends, so no length of it is assumed here: the clock moves
        // by what is left of the charge, plus late.
        Time.Advance((departs - Time.GetUtcNow()).TotalSeconds + late);
    }

    private Task<ServiceResponse> CancelWarp(long fleet) => Game("POST courses/cancel_warp_charge", $"{{\"fleet_id\":{fleet},\"system_id\":{_home}}}");

    /// <summary>Or it would stay away for good: the client knows no other way than the shortest.</summary>
    [Fact]
    public async Task WhoCantPayTheWholeTollStillCallsHisFleetHome()
    {
        await Enter();
        var (way, toll) = TolledWay();
        await Order(way, Null);
        Time.Advance(600);
        // With a toll of 5 or less, the amount set below would pay for the whole way and the test
        // would show nothing.
        Assert.True(toll > 5);
        Host.Get<Database>().Run($"update resource set amount = 5 where id = 2");
        var back = new JsonArray([.. way.Reverse()]).ToJsonString();
        // Whoever gives the order again gets nothing back for it.
        for (var i = 0; i < 2; i++)
        {
            // The first recall takes the 5 that are left. The second takes its place and must
            // return neither the 5 nor a whole toll, so the amount is 0 both times.
            Assert.Null((await Game("POST courses/recall_fleet_warp", $"{{\"fleet_id\":{_fleet},\"client_warp_path\":{back},\"is_instant_warp\":false}}")).Error);
            Assert.Equal(0, await Amount("2"));
        }

        Time.Advance(1200);
        Assert.Null(await Fleet());
    }

    [Fact]
    public async Task WhoPullsAFleetAcrossATollPaysItToo()
    {
        await Enter();
        await Control("give module 18 1");
        await Control("give ship 7");
        await Control("give resource 6 5000");
        var (way, toll) = TolledWay();
        await Order(way, Null);
        Time.Advance(600);
        var before = await Amount("2");
        var puller = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(fleet => long.Parse(fleet.Key)).Single(fleet => fleet != _fleet);
        var back = new JsonArray([.. way.Reverse()]).ToJsonString();
        // The request names no cost, yet the toll is taken, so the price comes from the server's
        // own reckoning and not from the client.
        Assert.Null((await Game("POST courses/tow_fleet", $"{{\"towing_fleet_id\":{puller},\"towed_fleet_id\":{_fleet},\"client_tow_path\":{back},\"client_tow_cost\":{{}}}}")).Error);
        Assert.Equal(before - toll, await Amount("2"));
    }

    /// <summary>A station follows its fleets, and whoever looks at its place sees it go.</summary>
    [Fact]
    public async Task OthersSeeAStationLeaveForWhereItsFleetIs()
    {
        const int FleetsAway = 15;
        await Enter();
        var first = Session;
        await SignIn();
        var watcher = await Game("POST sync");
        using var socket = new ClientWebSocket();
        await socket.ConnectAsync(new Uri($"{Host.Address.Url.Replace("http", "ws")}/push/001/ws/{watcher.UserId}?session_id={Session}"), default);
        while (!(await Control("status")).Contains(" game"))
        {
        }

        // The watcher has to be looking at the home system, or its socket wouldn't be told that
        // the station leaves.
        await Game("POST game_world/system/dynamic_nodes", $"{{\"system_id\":{_home}}}");
        Session = first;
        Time.Advance(3600);
        // With -1 for the lanes no way matches by its length, so the search can end only at the
        // star whose id is one above home's.
        var way = Find(_home + 1, -1)!;
        await Order(way, Null);
        Time.Advance(10);
        // After 10 s the fleet is still in the lanes, and the station may not move. After another
        // 1200 s it has arrived, and the same request is accepted.
        Assert.Equal(FleetsAway, (await Move()).Error.Code);
        Time.Advance(1200);
        Assert.Null((await Move()).Error);

        JsonNode payload;
        do
        {
            payload = (await Receive(socket))["rtc_data"]!["payload"]![0]!;
        }
        while ((string)payload["key"]! != "player_container:update");

        Assert.Equal("None", (string)JsonNode.Parse((string)payload["data"]!)!["slot_value"]!);

        Task<ServiceResponse> Move() => Game("POST starbase/relocate", $"{{\"node_id\":{way[^1]}}}");
    }

    /// <summary>From home, with a toll in the first resource on its last lane.</summary>
    private (long[] Way, long Toll) TolledWay()
    {
        // UnlockOffset gives the place of a lane's first requirement in the lists of types and
        // quantities, and is read only where the count is above 0. The lane must start at a star
        // that can be reached for nothing, so that its toll is the single one on the way.
        var lane = Enumerable.Range(0, _galaxy.SourceIds.Count).First(lane => _galaxy.Distances[lane] <= 34 && _galaxy.UnlockReqCount[lane] > 0
            && _galaxy.UnlockReqTypes[_galaxy.UnlockOffset[lane]] == GraphNodeConnectionRequirementType.Resource && Find(_galaxy.SourceIds[lane], -1) != null);
        return ([.. Find(_galaxy.SourceIds[lane], -1)!, _galaxy.DestIds[lane]], _galaxy.UnlockReqQuantities[_galaxy.UnlockOffset[lane]]);
    }

    /// <summary>
    /// The way must hold at least one star, since its last one becomes the target. The costs stay
    /// empty, and the target point is (100, 200) in each order.
    /// </summary>
    private static string Body(long fleet, long[] way, int action, long subject, bool leaps = false) => new JsonObject
    {
        ["fleet_id"] = fleet, ["target_node"] = way[^1], ["target_x"] = 100, ["target_y"] = 200, ["target_action"] = action, ["client_warp_path"] = new JsonArray([.. way]),
        ["client_warp_cost"] = new JsonObject(), ["is_instant_warp"] = leaps, ["target_action_id"] = subject,
    }.ToJsonString();

    [Fact]
    public async Task AWarpCanBeStoppedAtTheNextStarAndAStrongShipPullsTheFleetHome()
    {
        await Enter();
        var way = Way(3);
        await Order(way, Null);
        Time.Advance(7);
        // At 7 s the fleet is in the first of three lanes, so stopping brings it out at way[1] and
        // not at way[3].
        Assert.Null((await Game("POST courses/emergency_stop_warp", $"{{\"fleet_id\":{_fleet}}}")).Error);
        Time.Advance(90);
        var stopped = (await Fleet())!;
        Assert.Equal((Idle, way[1]), ((int)stopped["state"]!, (long)stopped["node_id"]!));

        foreach (var gift in new[] { "module 18 1", "ship 7", "resource 6 500" })
        {
            await Control("give " + gift);
        }

        var puller = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(fleet => long.Parse(fleet.Key)).Single(fleet => fleet != _fleet);
        var tow = $"{{\"towing_fleet_id\":{puller},\"towed_fleet_id\":{_fleet},\"client_tow_path\":[{way[1]},{_home}],\"client_tow_cost\":{{}}}}";
        // Swaps the two fleets by way of 0, as a direct replacement would leave the same id in
        // both places. With puller 9 and fleet 7, the pair 9, 7 becomes 0, 7, then 0, 9, then 7,
        // 9. The first ship is too weak to pull, hence code 11.
        Assert.Equal(11, (await Game("POST courses/tow_fleet", tow.Replace($":{puller}", ":0").Replace($":{_fleet}", $":{puller}").Replace(":0", $":{_fleet}"))).Error.Code);

        // A fleet that only moves about in its system can pull, also with a disrupted drive.
        Host.Get<Database>().InTransaction(() => Host.Get<StatusEffects>().Put(_fleet, StatusEffectType.Debuffed, Host.Get<ServerClock>().Now.AddMinutes(10)));
        Assert.Null((await Game("POST courses/set_fleet_warp_course", Body(puller, [_home], Null, 0))).Error);
        Assert.Null((await Game("POST courses/tow_fleet", tow)).Error);
        Time.Advance(30);
        Assert.Equal((Idle, _home), ((int)(await Fleet())!["state"]!, (long)(await Fleet())!["node_id"]!));
    }

    /// <summary>The client deletes what a sync doesn't name.</summary>
    [Theory]
    [InlineData("hull = 4101", false)]
    [InlineData("tier = 65")]
    [InlineData("level = -3")]
    [InlineData("level = 1000000")]
    [InlineData("damage = -1e300")]
    [InlineData("changed = replace(changed, '-', '!')")]
    [InlineData("looks = '{{\"1!:5}}'")]
    [InlineData("parts = '1! 2'")]
    public async Task AWrongLetterInAShipCostsNoOther(string letter, bool isSeen = true)
    {
        await Enter();
        await Control("give ship 5");
        var player = (string)Account["instance_account"]!["account_id"]!;
        var (database, book) = (Host.Get<Database>(), Host.Get<Ships>());
        var all = database.InTransaction(() => book.AllOf(Host.Get<AccountBook>().Find(player)!));
        Assert.Equal(2, all.Count);
        await Order(Way(2), Null);
        // The letter has to become part of the statement itself, so the finished text is wrapped
        // without arguments. It is still read as a format, which is why the braces in the looks
        // row are doubled: {{ stands for a single one.
        database.InTransaction(() => database.Run(FormattableStringFactory.Create($"update ship set {letter} where id = {all[0]}")));

        // Once while it is out, and once at home.
        for (var times = 0; times < 2; times++)
        {
            var state = Json(await Game("POST sync"));
            // Of the rows, just the one with the hull hides its ship, and the other ship has to
            // show all the same. The remaining rows must leave both in the sync.
            Assert.Equal(isSeen ? all : all[1..], state["ships"]!.AsObject().Select(static ship => long.Parse(ship.Key)).Order());
            Assert.Equal(isSeen && times == 0, state["my_deployed_fleets"]!.AsObject().ContainsKey($"{_fleet}"));
            // Deleting the row ends the deployment without a flight, so the second round finds the
            // same ship at home.
            database.InTransaction(() => database.Run($"delete from deployed_fleet where id = {_fleet}"));
        }

        Assert.DoesNotContain("ERROR", Log);
        Assert.Equal(2, database.InTransaction(() => book.AllOf(Host.Get<AccountBook>().Find(player)!)).Count);
    }

    [Fact]
    public async Task AWrongLetterInAHostileHidesNoOther()
    {
        await Enter();
        var before = await Seen();
        // With a single hostile, the list expected below would be empty and couldn't show that
        // others stay visible.
        Assert.True(before.Count > 1);
        Host.Get<Database>().InTransaction(() => Host.Get<Database>().Run($"update ship set hull = 4101 where fleet = {before[0]}"));
        Assert.Equal(before[1..], await Seen());

        async Task<List<long>> Seen() => [.. Json(await Game("POST game_world/system/dynamic_nodes", $"{{\"system_id\":{_home}}}"))["deployed_fleets"]!.AsObject()
            .Where(static fleet => (int)fleet.Value!["type"]! == (int)DeployedFleetType.Marauder).Select(static fleet => long.Parse(fleet.Key)).Order()];
    }

    private static string WithNode(JsonNode course, long node)
    {
        course["current_node"] = node;
        return course.ToJsonString();
    }

    /// <summary>
    /// Signs in a new player and keeps the home system, the first fleet and the galaxy. It must run
    /// before a way is sought or an order given. A later SignIn changes the player but not these
    /// fields, so they go on describing the first one.
    /// </summary>
    private async Task Enter()
    {
        await SignIn();
        var state = Json(await Game("POST sync"));
        (_home, _fleet) = ((long)state["starbase"]!["location"]!["system"]!, long.Parse(state["fleets"]!.AsObject().First().Key));
        _galaxy = OptimisedGalaxyResponse.Parser.ParseFrom((await Game("GET game_world/galaxy_nodes_optimised")).EntityGroups.Single().Group).OptimisedGalaxy;
    }

    /// <summary>
    /// Takes the fleet from the reply to the order itself, so the caller sees it as it was at that
    /// moment. An order that is refused fails the test here.
    /// </summary>
    private async Task<JsonObject> Order(long[] way, int action, long subject = 0)
    {
        var reply = await Game("POST courses/set_fleet_warp_course", Body(_fleet, way, action, subject));
        Assert.Null(reply.Error);
        return Json(reply)["my_deployed_fleets"]![_fleet.ToString()]!.AsObject();
    }

    /// <summary>
    /// Null means that the fleet isn't deployed, as after a recall has brought it home. A fleet
    /// that is merely Idle in its home system is still listed.
    /// </summary>
    private async Task<JsonObject?> Fleet() => Json(await Game("POST sync"))["my_deployed_fleets"]![_fleet.ToString()]?.AsObject();

    private async Task<long> Amount(string resource) => (long)Json(await Game("POST sync"))["resources"]![resource]!["current_amount"]!;

    /// <summary>
    /// Lanes have a direction, so from and to can't be swapped freely. Min throws if no lane joins
    /// the two stars.
    /// </summary>
    private int Distance(long from, long to) => Enumerable.Range(0, _galaxy.SourceIds.Count)
        .Where(lane => _galaxy.SourceIds[lane] == from && _galaxy.DestIds[lane] == to)
        .Min(lane => _galaxy.Distances[lane]);

    /// <summary>A way from home to a star that is so many lanes away.</summary>
    private long[] Way(int lanes) => Find(-1, lanes)!;

    // Along lanes that the first ship can fly for nothing, to a star or to some distance.
    private long[]? Find(long to, int lanes)
    {
        var seen = new HashSet<long> { _home };
        var open = new Queue<long[]>([[_home]]);
        while (open.TryDequeue(out var way))
        {
            // Shorter ways leave the queue first, so the first match has the fewest lanes. Callers
            // switch off one of the two goals with -1: no star has that id, and no way has length
            // 0.
            if (way[^1] == to || way.Length == lanes + 1)
            {
                return way;
            }

            // A star is marked as seen by the last condition, so it counts only once a lane that
            // can be flown has reached it. If the mark came first, a lane that is too long or has
            // a toll would shut the star off from other ways.
            foreach (var lane in Enumerable.Range(0, _galaxy.SourceIds.Count)
                .Where(lane => _galaxy.SourceIds[lane] == way[^1] && _galaxy.Distances[lane] <= 34 && _galaxy.UnlockReqCount[lane] == 0 && seen.Add(_galaxy.DestIds[lane])))
            {
                open.Enqueue([.. way, _galaxy.DestIds[lane]]);
            }
        }

        return null;
    }
}
