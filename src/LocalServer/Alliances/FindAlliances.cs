using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Alliances;

/// <summary>Lists alliances of the player's own server: those whose name or tag holds the words, or without words those that would take the player.</summary>
[Route("POST /accounts/v1/alliances/orvex/{instance}")]
internal sealed class FindAlliances(Platform platform, AccountBook accounts, AllianceBook book, AllianceRules rules) : MemberHandler(platform)
{
    private const int Most = 50;

    protected override Reply Handle(Call call, string master)
    {
        var home = accounts.PlayersOf(master).Find(player => int.TryParse(call.Path["instance"], CultureInfo.InvariantCulture, out var instance) && instance == player.Home)
            ?? throw Refusal.NotYours();
        var all = book.All(home.Home).FindAll(alliance => alliance.IsPublic || call.Form("exclude_private") != "1");
        var found = call.Form("query") is "" ? Suitable(all) : all.Where(Matches(call)).OrderBy(alliance => alliance.Name.Length);
        return Success(new JsonObject { ["alliances"] = new JsonArray([.. found.Take(Most).Select(alliance => JsonValue.Create(alliance.Id.ToString(CultureInfo.InvariantCulture)))]) });
    }

    private static Func<Alliance, bool> Matches(Call call)
    {
        var (name, tag) = call.Read(_ => JsonNode.Parse(call.Form("query"))!.AsObject() is var query ? (Words(query["name"]), Words(query["tag"])) : default);
        return alliance => Holds(alliance.Name, name) || Holds(alliance.Tag, tag);

        static string Words(JsonNode? words) => ((string?)words ?? "").Trim();
        static bool Holds(string text, string words) => words != "" && text.Contains(words, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>Where there is most life first.</summary>
    private IEnumerable<Alliance> Suitable(List<Alliance> all) => all
        .Select(alliance => (Alliance: alliance, Members: book.Count(alliance.Id)))
        .Where(entry => entry.Members < rules.Level(entry.Alliance.Level).MemberCap)
        .OrderByDescending(entry => entry.Alliance.IsPublic).ThenByDescending(entry => entry.Members)
        .Select(entry => entry.Alliance);
}
