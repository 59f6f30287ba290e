using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Automation;

/// <summary>Stands in for the sign-in pages of other companies: whoever the game has announced is let in.</summary>
[Route("GET /automation/v2.12/dialog/oauth")]
[Route("GET /automation/o/oauth2/v2/auth")]
internal sealed class LetTesterIn(Testers testers, ServerAddress address) : Handler
{
    public override Reply Answer(Call call) => testers.LetIn(call.Query("state"))
        ? Reply.Redirect(address.Url + "/pages/tester")
        : throw Refusal.Malformed("This page is opened by the game.");
}
