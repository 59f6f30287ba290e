using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Jobs;

/// <summary>What the player was shown, by resource. It only ever lowers the price.</summary>
internal static class ExpectedCost
{
    public static Dictionary<long, long> Of(Call call) => call.Read(_ => (call.JsonBody["expected_cost"]?.AsArray() ?? [])
        .ToDictionary(cost => (long)cost!["Key"]!, cost => (long)cost!["Value"]!));
}
