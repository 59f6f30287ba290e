namespace Orvex.LocalServer.Http;

/// <summary>
/// Paths that nobody wrote a handler for yet. The client takes a plain 404 for a broken network and offers nothing but a new start.
/// </summary>
[Route("* /accounts/{path...}")]
[Route("* /chat/{path...}")]
[Route("* /contents/{path...}")]
[Route("* /gateway/{path...}")]
[Route("* /payments/{path...}")]
internal sealed class AnyPlatformPath(Platform platform, ServerLog log) : PlatformHandler(platform)
{
    protected override Reply Handle(Call call)
    {
        log.Note($"nobody answers {call.Path["path"]} yet");
        return Success();
    }
}
