using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Accounts;

/// <summary>Where the links to terms and privacy lead.</summary>
[Route("GET /pages/{page}")]
internal sealed class TermsPage : Handler
{
    public override Reply Answer(Call call) => Reply.Text(
        "<!doctype html><title>Orvex</title><p>You play on a server of your own. What you do stays on this machine.</p>", "text/html; charset=utf-8");
}
