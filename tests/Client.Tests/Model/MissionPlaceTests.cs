/*
 * Checks that mission places from successive replies gather in one container until they are read.
 */
using System.Linq;
using Google.Protobuf;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.Model;

public class MissionPlaceTests
{
    /// <summary>One reply still waits for its texts when the next one comes.</summary>
    [Fact]
    public void WhereMissionsBeginIsKnownFromAllRepliesUntilItIsTaken()
    {
        var missions = new MissionsDataContainer();
        foreach (var mission in new[] { 7, 9 })
        {
            var places = new AvailableMissionsResponse { MissionMapping = { [mission] = new MissionLocationContainer() } };
            missions.ParseBinaryObject(new EntityGroup { Type = EntityGroup.Types.Type.AvailableMissions, Group = places.ToByteString() }, false);
        }

        // Reading the property also empties it, so the second read gives null; a caller has to
        // keep what the first one returned.
        Assert.Equal([7L, 9L], missions.VolatileMissionMapping!.Keys.Order());
        Assert.Null(missions.VolatileMissionMapping);
    }
}
