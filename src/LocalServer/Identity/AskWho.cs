using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Identity;

/// <summary>Where the game sends the player's browser.</summary>
[Route("GET /identity/authorize")]
internal sealed class AskWho(SignInPage page) : Handler
{
    public override Reply Answer(Call call) => page.Show(call, Wish.Read(call.Query));
}
