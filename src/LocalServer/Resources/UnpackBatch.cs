using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Resources;

/// <summary>Opens packages that hold another resource.</summary>
[Route("POST /game/{instance}/resources/unpack_resource_batch")]
internal sealed class UnpackBatch(World world, ResourceStock stock, StaticTables tables) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var packages = call.Read(_ => call.Value<Dictionary<string, long>>("resource_dict").ToDictionary(entry => long.Parse(entry.Key, CultureInfo.InvariantCulture), entry => entry.Value));
        var specs = tables.Get<StaticSyncResourceSpecsResponse>().ResourceSpecs;
        if (packages.Any(package => package.Value <= 0 || !specs.TryGetValue(package.Key, out var spec) || spec.BatchParams == null))
        {
            throw HomeRefused.Unknown();
        }

        stock.Pay(player, packages);
        foreach (var (id, count) in packages)
        {
            stock.Give(player, specs[id].BatchParams.ResourceId, specs[id].BatchParams.ResourceAmount * count);
        }
    }
}
