using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

[Route("POST /logging")]
internal sealed class PlatformLog(Platform platform) : Sink(platform);
