using System.Collections.Generic;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Interstitials;

/// <summary>The publisher's messaging service. Players hear nothing in their first hour. Later it says all that there is to say; the client decides by rules, caps and places what they see. What happened to a player is told to nobody else.</summary>
[Route("POST /messaging/v1/apps/{app}/users/{user}/client/messages")]
[Route("POST /messaging/v1/apps/{app}/users/{user}/{locale}/client/messages")]
internal sealed class ListBulletins(BulletinBook book, BulletinWriter writer, AccountBook accounts, Sessions sessions, ServerAddress address) : Handler
{
    private const int LettersOfLanguage = 2;

    public override Reply Answer(Call call)
    {
        if (!CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(call.Header("Authorization")), Encoding.UTF8.GetBytes("Bearer " + address.ApiKey)))
        {
            return new Reply(401, null, default);
        }

        if (accounts.Find(call.Path["user"]) is not { } player)
        {
            return Reply.NotFound;
        }

        var locale = call.Path.GetValueOrDefault("locale", player.Language).ToLowerInvariant();
        var (language, isPlayer) = (locale.Length > LettersOfLanguage ? locale[..LettersOfLanguage] : locale, sessions.IsOf(call.Session, player.Id));
        // A game on another device, or with new settings, may speak another one than the account was made in. Everybody else writes to the player in it, too.
        if (isPlayer && language != player.Language)
        {
            accounts.SetLanguage(player, language);
        }

        var known = call.Read(_ => call.JsonBody["supportedMessageTypes"]?.AsArray().Select(static type => type!.GetValue<string>()).ToHashSet());
        var messages = book.For(player, isPlayer).Select(bulletin => writer.Write(bulletin, language))
            .Where(message => known == null || known.Contains(message["type"]!.GetValue<string>()));
        return Reply.Json(new JsonObject { ["messages"] = new JsonArray([.. messages]) });
    }
}
