using System.Text.Json.Nodes;

namespace Orvex.LocalServer.Accounts;

/// <summary>Terms that a player has to accept. A game of one's own has none, unless somebody wants to see the question.</summary>
internal sealed class Terms(ServerAddress address)
{
    public bool Asked { get; set; }

    public JsonObject? For(Player player) =>
        Asked && !player.AcceptedTerms ? new JsonObject { ["tos"] = address.Url + "/pages/terms", ["pp"] = address.Url + "/pages/privacy" } : null;
}
