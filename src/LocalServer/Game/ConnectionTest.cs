using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Game;

/// <summary>The client asks every ten seconds and looks at the status alone.</summary>
[Route("GET /game/{instance}/crossdomain.xml")]
internal sealed class ConnectionTest : Handler, IWithoutStore
{
    public override Reply Answer(Call call) => Reply.Text("<cross-domain-policy />", "text/xml");
}
