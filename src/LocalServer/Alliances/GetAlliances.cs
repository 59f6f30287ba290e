using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Alliances;

/// <summary>What everybody may know of some alliances.</summary>
[Route("POST /game/{instance}/alliance/get_alliances_public_info")]
internal sealed class GetAlliances(World world, AllianceBook book, AllianceViews views) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var known = call.Value<long[]>("alliance_ids").Distinct().Select(id => (Id: id, Alliance: book.Recall(id))).ToLookup(entry => entry.Alliance != null);
        reply.Add(EntityGroup.Types.Type.AllianceProfiles, new GetAllianceProfilesResponse
        {
            AllianceProfiles = { known[true].Select(entry => views.Profile(entry.Alliance!)) }, MissingAlliances = { known[false].Select(entry => entry.Id) },
        });
    }
}
