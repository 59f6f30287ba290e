namespace Orvex.LocalServer.Http;

[Route("* /accounts/{path...}")]
[Route("* /chat/{path...}")]
[Route("* /contents/{path...}")]
[Route("* /gateway/{path...}")]
[Route("* /payments/{path...}")]
internal sealed class AnyPlatformPath(Platform platform) : PlatformHandler(platform)
{
    protected override Reply Handle(Call call) => throw Refusal.Unanswered();
}
