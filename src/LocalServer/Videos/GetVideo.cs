using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Videos;

[Route("GET /videos/{file}")]
internal sealed class GetVideo(LocalServerOptions options) : ContentFileHandler(options, "videos");
