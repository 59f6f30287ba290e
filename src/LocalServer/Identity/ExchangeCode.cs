using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Identity;

/// <summary>Gives the game tokens for the code that the browser brought it. What the challenge was made of comes as "state".</summary>
[Route("GET /identity/v1/auth/{provider}/authorize")]
internal sealed class ExchangeCode(Codes codes, Tokens tokens) : Handler
{
    public override Reply Answer(Call call) => codes.Take(call.Query("code"), call.Query("redirectUri"), call.Query("state")) is { } person
        ? Reply.Json(new JsonObject
        {
            ["scope"] = "openid email profile",
            ["access_token"] = tokens.Issue(person, Tokens.ForAccounts),
            ["id_token"] = tokens.Issue(person, Wish.Client),
            ["token_type"] = "Bearer",
            ["expires_in"] = (long)Tokens.Life.TotalSeconds,
        })
        : Reply.Json(new JsonObject { ["error"] = "invalid_grant" }, 401);
}
