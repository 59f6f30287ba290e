using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Alliances;

/// <summary>Where the members live: the map marks these stars.</summary>
[Route("POST /game/{instance}/alliance/get_alliance_members_starbases_locations")]
internal sealed class GetMembersStations(World world, Membership members, AllianceBook book, AccountBook accounts, Starbases starbases) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var locations = new AllianceMembersStarbasesLocations();
        foreach (var member in book.Members(members.Own(player).Alliance.Id).Select(member => accounts.Find(member.Player)).OfType<Player>())
        {
            if (starbases.AddressOf(member) is { } address)
            {
                locations.AllianceMembersStarbasesLocations_.Add(member.Id, address);
            }
        }

        reply.Add(EntityGroup.Types.Type.AllianceMembersStarbasesLocations, new AllianceMembersStarbasesLocationsResponse { AllianceMembersStarbasesLocations = locations });
    }
}
