using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

[Route("POST /accounts/v1/events")]
internal sealed class PlayerEvents(Platform platform) : Sink(platform);
