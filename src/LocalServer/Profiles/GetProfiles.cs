using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Profiles;

[Route("POST /game/{instance}/user_profile/profiles")]
internal sealed class GetProfiles(World world, AccountBook accounts, ProfileBook profiles) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => reply.Add(
        EntityGroup.Types.Type.UserProfiles,
        new UserProfilesResponse
        {
            UserProfiles = { call.Value<string[]>("user_ids").Distinct().Select(accounts.Find).OfType<Player>().Select(profiles.Of) },
        });
}
