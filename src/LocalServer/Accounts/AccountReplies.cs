using System.Text.Json.Nodes;

namespace Orvex.LocalServer.Accounts;

/// <summary>Accounts and sign-ins in the form the client reads.</summary>
internal sealed class AccountReplies(Sessions sessions, Terms terms)
{
    public static JsonObject Account(Player player) => new()
    {
        ["instance_id"] = player.Home,
        ["instance_id_current"] = player.Instance,
        ["status"] = 1,
        ["account_id"] = player.Id,
        ["created"] = player.Created,
        ["master_id"] = player.Master,
        ["name"] = player.Name,
        ["country_code"] = Player.Country,
    };

    /// <summary>
    /// Signs the player in. The device's name and password go along every time: a client that gets none forgets the ones it has.
    /// </summary>
    public JsonObject SignedIn(Player player, (string Name, string Password) device)
    {
        var reply = new JsonObject
        {
            ["instance_account"] = Account(player),
            ["session_id"] = sessions.Open(player.Master),
            ["instance_session_id"] = sessions.Open(player.Id),
            ["ad_hoc_username"] = device.Name,
            ["ad_hoc_password"] = device.Password,
            ["country_code"] = Player.Country,
        };
        if (terms.For(player) is { } links)
        {
            reply["tos"] = links;
        }

        return reply;
    }
}
