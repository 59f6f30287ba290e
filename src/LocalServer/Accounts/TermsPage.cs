using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Accounts;

/// <summary>Where the links to terms, privacy and a new version lead.</summary>
[Route("GET /pages/{page}")]
internal sealed class TermsPage : Handler
{
    public override Reply Answer(Call call) => Reply.Text($"<!doctype html><title>Orvex</title><p>{Words(call.Path["page"])}</p>", "text/html; charset=utf-8");

    private static string Words(string page) => page == "update"
        ? "You play on a server of your own. Bring the game's folder up to date and start it again."
        : "You play on a server of your own. What you do stays on this machine.";
}
