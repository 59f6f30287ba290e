/*
 * Checks how CourseData turns a path through the galaxy into sections, progress and remaining
 * time, and how DeploymentService places and turns a fleet by it. StaticSync comes first in each
 * test, because the galaxy can't be read before. Most tests then look for a path with FindWay and
 * get a course in one of two ways: Plan makes one that isn't ordered yet, FleetOnItsWay one that
 * the server reports as begun some seconds ago. Step moves the time on, and UpdateProgress has to
 * follow before a course is read. One test goes through the running server instead.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Text.Json.Nodes;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Fleets on their way through the galaxy that the server ships.</summary>
public sealed class CourseTests : ClientBench
{
    /// <summary>
    /// Both speeds go into the planned fleet and into the reported one, so their durations can be
    /// compared. With a warp speed of 1 a lane takes as many seconds as it is long.
    /// </summary>
    private const float ImpulseSpeed = 10;
    private const float WarpSpeed = 1;

    /// <summary>
    /// Systems are flat: the server's y is Z here, and Y stays 0.
    /// </summary>
    private static readonly Vector3 Target = new(120, 0, -40);

    [Fact]
    public void APlanLeadsThroughEachLaneToItsPoint()
    {
        StaticSync();
        var way = FindWay(3);
        var course = Plan(way);

        // Three systems make four sections: one in the first system, two lanes and one in the last
        // system.
        Assert.Equal([NodeDepth.SolarSystem, NodeDepth.Galaxy, NodeDepth.Galaxy, NodeDepth.SolarSystem], course.Sections.Select(section => section.Depth));
        Assert.Equal(Distance(way[0], way[1]) + Distance(way[1], way[2]), course.TotalWarpDistance);
        Assert.Equal(Target, course.TargetNode!.SystemPosition);

        // The last leg begins on the edge of the system, on the side of the system before.
        var entry = course.Sections[^1].StartNode.SystemPosition;
        Assert.Equal(Service<GameWorldService>().GetSystemRadius(way[2]), entry.Length(), 1f);
        Assert.True(Vector3.Dot(entry - Target, Node(way[1]).GalaxyPosition - Node(way[2]).GalaxyPosition) > 0);
        // The section in the first system adds no time, as the fleet warps from where it is. Only
        // the lanes and the last leg count.
        Assert.Equal(course.TotalWarpDistance / WarpSpeed + (Target - entry).Length() / ImpulseSpeed, course.TotalDuration, 0.01f);

        // An instant warp takes the lanes out of the duration and leaves the flight inside the
        // last system.
        course.IsInstantWarp = true;
        Assert.Equal((Target - entry).Length() / ImpulseSpeed, course.TotalDuration, 0.01f);
    }

    [Theory]
    [InlineData(-5, 1, 0)]
    [InlineData(0.25, 1, 0.5)]
    [InlineData(0.75, 2, 0.5)]
    public void AFleetIsWhereItShouldBeAfterARestartInTheMiddleOfAWarp(float flown, int leg, float progress)
    {
        StaticSync();
        var way = FindWay(3);
        var first = Distance(way[0], way[1]) / WarpSpeed;
        var second = Distance(way[1], way[2]) / WarpSpeed;

        // In seconds while it charges, then in shares of both lanes.
        var elapsed = flown < 0 ? flown : flown < 0.5f ? flown * 2 * first : first + (flown * 2 - 1) * second;
        // A flown share of 0.25 gives half of the first lane's time, so leg 1 at 0.5. 0.75 gives
        // the whole first lane and half of the second, so leg 2 at 0.5. With -5 the start lies 5
        // seconds ahead, so the fleet still charges at the beginning of leg 1.
        var fleet = FleetOnItsWay(way, elapsed, flown < 0 ? DeployedFleetState.Idle : DeployedFleetState.Warping);
        var course = new CourseData(Service<GameWorldService>(), Service<ResourcesService>(), fleet.DeployedFleet.CurrentCourse!, fleet);
        course.UpdateProgress();

        // Section 0 lies in the first system, so section number leg runs from way[leg - 1] to
        // way[leg].
        Assert.Same(course.Sections[leg], course.CurrentSection);
        Assert.Equal(progress, course.CurrentSection!.Progress, 0.01f);
        var expected = Vector3.Lerp(Node(way[leg - 1]).GalaxyPosition, Node(way[leg]).GalaxyPosition, progress);
        Assert.True((expected - course.CurrentSection.GetInterpolatedGalaxyPosition()).Length() < 1);
        Assert.Equal(flown < 0, course.IsWarpCharging);

        // And it goes on without a word from the server.
        Step(1);
        course.UpdateProgress();
        // After one second the charge of 5 seconds isn't over, so that fleet must still be at 0
        // while the others have moved on.
        Assert.Equal(flown > 0, course.CurrentSection.Progress > progress + 0.001f);
    }

    [Fact]
    public void AFleetFliesOnInTheLastSystemWhileTheServerIsSilent()
    {
        StaticSync();
        var way = FindWay(2);
        var course = Plan(way);
        // The plan only serves to tell how long each part takes. The fleet is then reported as
        // halfway through the last leg.
        var impulse = course.Sections[^1].Duration;

        var fleet = FleetOnItsWay(way, course.GalaxyDuration + impulse / 2, DeployedFleetState.Warping);
        course = new CourseData(Service<GameWorldService>(), Service<ResourcesService>(), fleet.DeployedFleet.CurrentCourse!, fleet);
        course.UpdateProgress();

        Assert.Same(course.Sections[^1], course.CurrentSection);
        Assert.Equal(0.5f, course.CurrentSection!.Progress, 0.02f);
        Assert.False(course.IsDone);
        // Half of the leg is left, and one step more than that is enough. A leg of 13 seconds has
        // 6.5 to go and gets 15 steps of half a second, which are 7.5.
        Step(0.5f, (int)impulse + 2);
        course.UpdateProgress();
        Assert.True(course.IsDone);
        Assert.Equal(TimeSpan.Zero, course.RemainingTime);
    }

    /// <summary>After a fight both sides have a moment, so the server lets a fleet arrive later than its speed says. Its counter stood at 0 for that long.</summary>
    [Fact]
    public void AFleetIsDueWhenTheServerLetsItArrive()
    {
        const float Seconds = 500;
        StaticSync();
        var way = FindWay(2);
        var fleet = FleetOnItsWay(way, 0, DeployedFleetState.Moving);
        // The reported course is cut down to a flight inside the first system, with a duration
        // that the server sets.
        var answer = fleet.DeployedFleet.CurrentCourse!;
        (answer.Systems, answer.TargetNode, answer.Duration) = ([way[0]], way[0], Seconds);
        var course = new CourseData(Service<GameWorldService>(), Service<ResourcesService>(), answer, fleet);
        // From (10, 0, 0) to the target it is about 117, which takes about 12 seconds at a speed
        // of 10. The 500 of the server must still win in the remaining time.
        Assert.InRange(course.TotalDuration, 0.1, Seconds / 2);
        course.UpdateProgress();
        Assert.Equal(Seconds, course.RemainingTime.TotalSeconds, 1d);
    }

    [Fact]
    public void AnOrderChargesBeforeItWarpsAndMeetsItsAnswer()
    {
        StaticSync();
        var way = FindWay(2);
        var course = Plan(way);
        // The value is static, and MaxValue below shows it as the length of the charge.
        CourseData.ChargeWarpTime = 4;
        var fleet = FleetOnItsWay(way, 0, DeployedFleetState.Idle);

        course.Engage(fleet, TargetAction.Orbit);
        course.UpdateProgress();
        Assert.True(course is { Type: CourseType.Engaged, IsWarpCharging: true, MaxValue: 4 });
        // The value counts down while the fleet charges, so it has to be just under 4 right after
        // the order.
        Assert.InRange(course.CurrentValue, 3.5, 4);

        var news = 0;
        fleet.OnGameDataUpdated += () => news++;
        // Ten steps of half a second are 5 seconds, which is past the charge. The second update
        // proves that its end is told only once.
        Step(0.5f, 10);
        course.UpdateProgress();
        course.UpdateProgress();
        Assert.False(course.IsWarpCharging);
        Assert.Equal(1, news);

        var answer = fleet.DeployedFleet.CurrentCourse;
        // The report was made from the same path and target as the plan, so the order must
        // recognise it. A target shifted by 2 is already another course.
        Assert.True(course.IsSameAsEngagedCourse(answer));
        answer!.targetX += 2;
        Assert.False(course.IsSameAsEngagedCourse(answer));
    }

    /// <summary>It kept the heading of its last flight, across its lane.</summary>
    [Fact]
    public void AFleetThatAnotherDeviceSendsLooksAlongItsLaneAlsoAfterAnEarlierFlight()
    {
        StaticSync();
        var way = FindWay(3);
        var service = Service<DeploymentService>();
        // Leaves an earlier flight behind for fleet 7. The fake target below has the same id, so a
        // heading kept from that flight would show up.
        service.SetupTween(7, Plan(way));
        service.KillTween(7);

        var fleet = FleetOnItsWay(way, 1, DeployedFleetState.Warping);
        var course = new CourseData(Service<GameWorldService>(), Service<ResourcesService>(), fleet.DeployedFleet.CurrentCourse!, fleet);
        course.UpdateProgress();
        var target = Fake.Of<ICourseTarget>(new() { ["get_ID"] = _ => 7L, ["get_ActiveCourse"] = _ => course, ["get_GalaxyPosition"] = _ => Vector3.Zero });
        service.UpdateVisibleGalaxyFleetEntity(target, out _, out var heading, out _);
        // Turning UnitZ by the heading gives the direction in which the fleet looks.
        Assert.InRange(Vector3.Distance(Vector3.Transform(Vector3.UnitZ, heading), course.CurrentSection!.Forward), 0, 0.01f);
    }

    [Fact]
    public void ManyFleetsOnTheirWayMakeNoGarbage()
    {
        StaticSync();
        var way = FindWay(3);
        var fleet = FleetOnItsWay(way, 1, DeployedFleetState.Warping);
        var course = new CourseData(Service<GameWorldService>(), Service<ResourcesService>(), fleet.DeployedFleet.CurrentCourse!, fleet);
        // The first update stays out of the count, because whatever it sets up once isn't garbage
        // of each frame.
        course.UpdateProgress();

        // This counter covers the current thread only, so work on other threads can't disturb the
        // result.
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 1000; i++)
            course.UpdateProgress();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void AGameThatStartsInTheMiddleOfAWarpShowsTheFleetWhereTheServerHasIt()
    {
        StaticSync();
        var player = Json(Game("POST sync").Result);
        // The fleets are keyed by id in the answer, so the name of the first property is the id of
        // a fleet.
        var (home, id) = ((long)player["starbase"]!["location"]!["system"]!, long.Parse(player["fleets"]!.AsObject().First().Key));
        var way = FindWayFrom(home);
        var order = new JsonObject
        {
            ["fleet_id"] = id, ["target_node"] = way[^1], ["target_x"] = Target.X, ["target_y"] = Target.Z, ["target_action"] = (int)TargetAction.Null,
            ["client_warp_path"] = new JsonArray([.. way]), ["client_warp_cost"] = new JsonObject(), ["is_instant_warp"] = false, ["target_action_id"] = 0
        };
        var course = Json(Game("POST courses/set_fleet_warp_course", order.ToJsonString()).Result)["my_deployed_fleets"]![$"{id}"]!["current_course"]!;
        // The warp lasts from source_start_time, when the fleet leaves, to start_time, when it
        // enters the last system.
        var (departs, enters) = (Date("source_start_time"), Date("start_time"));
        // Lets three quarters of the warp go by before the first sync of the client, so that it
        // can't have seen the fleet leave.
        while (DateTimeUtils.UtcNow < departs + (enters - departs) * 0.75)
            Step(1);

        // Only now the client hears of the player.
        StepUntil(Sync(SyncLevel.Full));
        var fleet = Service<DeploymentService>().GetDeployedFleet(id);
        Step(0.02f);
        // The share of time gone by is turned into a distance along both lanes. With two lanes of
        // 20 a share of 0.75 is 30, which is 10 into the second lane or half of it.
        var flown = (float)((DateTimeUtils.UtcNow - departs) / (enters - departs)) * (Distance(way[0], way[1]) + Distance(way[1], way[2]));
        var expected = Vector3.Lerp(Node(way[1]).GalaxyPosition, Node(way[2]).GalaxyPosition, (flown - Distance(way[0], way[1])) / Distance(way[1], way[2]));
        Assert.InRange((fleet!.GalaxyPosition - expected).Length(), 0, 1);
        Assert.Equal(NodeDepth.Galaxy, fleet.Address.NodeDepth);
        Service<DeploymentService>().UpdateVisibleGalaxyFleetEntity(fleet, out _, out var heading, out _);
        Assert.True(Vector3.Dot(Vector3.Transform(Vector3.UnitZ, heading), Vector3.Normalize(Node(way[2]).GalaxyPosition - Node(way[1]).GalaxyPosition)) > 0.99f, "It looks along its lane.");

        // In the last system it is where the server says, too, and without a jump on the way there.
        var last = fleet.GalaxyPosition;
        // Goes in small frames to 2 seconds after the entry, so that a jump at the change from the
        // lane to the system would be caught.
        for (; DateTimeUtils.UtcNow < enters.AddSeconds(2); Step(0.05f))
        {
            Assert.InRange((fleet.GalaxyPosition - last).Length(), 0, 5);
            last = fleet.GalaxyPosition;
        }

        var coords = Json(Game("POST sync").Result)["my_deployed_fleets"]![$"{id}"]!["current_coords"]!;
        var leg = fleet.ActiveCourse!.CurrentSection;
        // Client and server may differ by what the fleet flies in one frame of 0.05 seconds, and
        // by no more.
        var travelOfAFrame = leg!.Distance / leg.Duration * 0.05f;
        Assert.InRange((fleet.SystemPosition - new Vector3((float)coords["x"]!, 0, (float)coords["y"]!)).Length(), 0, travelOfAFrame);

        StepUntil(Sync(SyncLevel.Regular));
        Step();
        Assert.True(fleet.Address.InSameSystem(way[2]));
        // The sync must leave the course as it is: a section made anew would mean that the flight
        // had been started over.
        Assert.Same(leg, fleet.ActiveCourse.CurrentSection);

        // A time without a zone is read as UTC, and one with a zone is converted, so the results
        // can be compared with UtcNow.
        DateTime Date(string key) => DateTime.Parse((string)course[key]!, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal);
    }

    /// <summary>Two lanes that the first ship can fly for nothing.</summary>
    private static List<long> FindWayFrom(long home) =>
        (from first in Lanes(home) from second in Lanes(first) where second != home select new List<long> { home, first, second }).First();

    /// <summary>
    /// Leaves out lanes that are longer than 34 or have to be unlocked, so that the server accepts
    /// the order without a cost.
    /// </summary>
    private static IEnumerable<long> Lanes(long system)
    {
        var lanes = new GalaxyNodeConnection[GalaxyNode.Galaxy.MaxConnectionCount];
        var count = Node(system).GetConnections(ref lanes);
        // The array has room for the largest number of lanes, and only the first count entries
        // belong to this system.
        return lanes.Take(count).Where(lane => lane.Distance <= 34 && lane.UnlockRequirementCount == 0).Select(lane => lane.DestinationNodeId).ToList();
    }

    /// <summary>Neighbours, none of them twice.</summary>
    private List<long> FindWay(int systems)
    {
        var connections = new GalaxyNodeConnection[GalaxyNode.Galaxy.MaxConnectionCount];
        var way = new List<long>();
        // Tries one start after another until a path is long enough. A failed start has taken its
        // own systems out again, so the list is empty for the next.
        Assert.True(Enumerable.Range(0, GalaxyNode.Galaxy.NodesCount).Any(start => Extend(new GalaxyNode(start).ID)));
        return way;

        // Searches in depth: adds the system, tries each neighbour that isn't on the path yet, and
        // takes the system out again at a dead end.
        bool Extend(long system)
        {
            way.Add(system);
            if (way.Count == systems)
                return true;
            var count = Node(system).GetConnections(ref connections);
            // The list has to be copied before going deeper, because the calls below write their
            // own lanes into the same array.
            foreach (var next in connections.Take(count).Select(lane => lane.DestinationNodeId).ToList())
            {
                if (!way.Contains(next) && Extend(next))
                    return true;
            }

            way.Remove(system);
            return false;
        }
    }

    private static GalaxyNode Node(long id) => GalaxyNode.Galaxy.GetGalaxyNodeWithId(id);

    private static float Distance(long from, long to) => Node(from).GetDistanceToConnection(to);

    private CourseData Plan(List<long> way)
    {
        var start = Node(way[0]);
        // The fake starts at (10, 0, 0), which matches startX in FleetOnItsWay, so a plan and a
        // report describe the same flight.
        var fleet = Fake.Of<ICourseTarget>(new()
        {
            ["get_MaxImpulseSpeed"] = _ => ImpulseSpeed,
            ["get_MaxWarpSpeed"] = _ => WarpSpeed,
            ["get_GalaxyPosition"] = _ => start.GalaxyPosition,
            ["get_SystemPosition"] = _ => new Vector3(10, 0, 0)
        });
        return new CourseData(Service<GameWorldService>(), Service<ResourcesService>(), fleet, null, Target,
            new PathFinderResultData { Result = PathFindResult.Ok, Nodes = [.. way] });
    }

    /// <summary>As the server tells of somebody's fleet.</summary>
    private FleetDeployedData FleetOnItsWay(List<long> way, double secondsSinceTheStart, DeployedFleetState state)
    {
        // The modifiers are static, so they are set to 1 here and the speeds in Stats apply
        // unchanged.
        FleetDeployedData.UpdateSpeedModifiers(1, 1);
        // A negative number puts the start into the future, which is how a fleet that still
        // charges is made.
        var start = DateTimeUtils.UtcNow.AddSeconds(-secondsSinceTheStart);
        // Duration covers only the first lane. What comes after it has to follow from the
        // distances and the speeds in Stats.
        var record = new DeployedFleetJSON
        {
            FleetId = 7, State = state, FleetType = DeployedFleetType.Player, Uid = "somebody",
            ShipIds = [], HullIds = [], Attributes = [], ActiveBuffs = [],
            Stats = new() { [(int)ClientModifierType.ModImpulseSpeed] = ImpulseSpeed, [(int)ClientModifierType.ModWarpSpeed] = WarpSpeed },
            JSONAddress = new NodeAddressJSON(0, way[0], -1),
            CurrentCourse = new Course
            {
                FleetId = 7, Systems = way, TargetNode = way[^1], targetX = Target.X, targetY = Target.Z, startX = 10,
                SourceStartTime = start, StartTime = start, Duration = Distance(way[0], way[1]) / WarpSpeed
            }
        };
        var fleet = new FleetDeployedData(Service<GameWorldService>(), Service<SpecService>(), null!, Service<ResourcesService>(), false, null, [], record, null);
        return fleet;
    }
}
