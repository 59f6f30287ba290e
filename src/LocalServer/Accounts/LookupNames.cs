using System.Linq;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.Platform;

namespace Orvex.LocalServer.Accounts;

/// <summary>Names players of any server instance.</summary>
[Route("POST /accounts/v1/account/lookup_names")]
internal sealed class LookupNames(Platform platform, AccountBook accounts) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master) => Record(EntityGroup.Types.Type.PlayerProfiles, new PlatformUserProfileResponse
    {
        PlayerProfiles = { call.Value<string[]>("accounts").Distinct().Select(accounts.Find).OfType<Player>()
            .Select(static player => new PlatformUserProfile { AccountId = player.Id, Name = player.Name }) },
    });
}
