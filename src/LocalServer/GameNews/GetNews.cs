using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.Platform;

namespace Orvex.LocalServer.GameNews;

[Route("GET /accounts/v1/news/{account}")]
internal sealed class GetNews(Platform platform) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master) => Record(EntityGroup.Types.Type.GameNews, new GameNewsHolder());
}
