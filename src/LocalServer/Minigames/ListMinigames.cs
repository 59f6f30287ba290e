using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.Platform;

namespace Orvex.LocalServer.Minigames;

[Route("GET /contents/v1/mg/{home}/{account}/list")]
internal sealed class ListMinigames(Platform platform, AccountBook accounts, StageBook stages) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master) => Record(EntityGroup.Types.Type.MinigamesList, stages.Describe(accounts.Find(call.Path["account"])!));
}
