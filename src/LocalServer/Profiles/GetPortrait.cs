using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Profiles;

/// <summary>Avatars and frames, as content/portraits.xml has them.</summary>
[Route("GET /portraits/{file}")]
internal sealed class GetPortrait(LocalServerOptions options) : ContentFileHandler(options, "portraits");
