using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.Platform;

namespace Orvex.LocalServer.Minigames;

[Route("GET /contents/v1/mg/{home}/{account}/list")]
internal sealed class ListMinigames(Platform platform) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master) => Record(EntityGroup.Types.Type.MinigamesList, new MinigameHolder());
}
