using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Pictures;

[Route("GET /videos/{file}")]
internal sealed class GetVideo(LocalServerOptions options) : PictureHandler(options, "videos");
