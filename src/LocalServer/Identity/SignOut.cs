using System;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Identity;

/// <summary>Ends a sign-in of the browser. This server's page asks everybody anew, so there is only the way on: to the page, or to a word of farewell.</summary>
[Route("GET /identity/logout")]
internal sealed class SignOut(ServerAddress address) : Handler
{
    public override Reply Answer(Call call)
    {
        var next = call.Query("post_logout_redirect_uri");
        return Reply.Redirect(next.StartsWith(address.Url + "/identity/authorize?", StringComparison.Ordinal) ? next : address.Url + "/pages/signed-out");
    }
}
