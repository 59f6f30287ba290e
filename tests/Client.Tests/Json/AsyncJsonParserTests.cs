/*
 * Checks that AsyncJsonParser, started with its worker switch on, parses away from the caller and
 * hands the results over in a later frame on the caller's own thread. The callbacks note the
 * record and the thread they ran on, and the test compares both after stepping the engine.
 */
using System.Collections.Generic;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.JsonDeserialization;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Client.Tests.Json;

public class AsyncJsonParserTests : EngineTest
{
    public AsyncJsonParserTests()
    {
        // The table of readers is static and may have been filled by another test class, so it is
        // filled only while empty.
        if (CodeGenJSONDeserializer.TypeToDeserializer.Count == 0)
            GeneratedJSONDeserializer.Init();
    }

    [Fact]
    public void A_push_is_read_on_a_worker_and_arrives_in_a_later_frame()
    {
        var parser = new AsyncJsonParser(new SceneObject("host").AddComponent<HubCoroutine>(), true);
        var arrived = new List<(object? Record, int Thread)>();
        parser.Parse<DeployedFleetJSON>("""{"fleet_id":7}""", fleet => arrived.Add((fleet!.FleetId, System.Environment.CurrentManagedThreadId)));
        parser.Parse<SystemService.SystemRequest>("""{"system_id":8}""", request => arrived.Add((request.SystemId, System.Environment.CurrentManagedThreadId)));
        parser.Parse<DeployedFleetJSON>("""{"fleet_id":""", fleet => arrived.Add((fleet, System.Environment.CurrentManagedThreadId)));
        Assert.Empty(arrived);

        // The parsing has to be finished before the frames are stepped, because the callbacks run
        // in those frames.
        Jobs.Await();
        Step(3);

        int here = System.Environment.CurrentManagedThreadId;
        // The cut-off third document still calls back, with null, and leaves the single log line.
        Assert.Equal(new (object?, int)[] { (7L, here), (8L, here), (null, here) }, arrived);
        Assert.Contains("Error parsing JSON", Assert.Single(Log.Lines));
    }
}
