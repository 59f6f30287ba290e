using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.ServerTransfer;
using Orvex.LocalServer.Settings;

namespace Orvex.LocalServer.Accounts;

[Route("POST /accounts/v1/sessions/{session}/instances")]
internal sealed class OpenInstanceSession(Platform platform, AccountBook accounts, Sessions sessions, Terms terms, Maintenance maintenance, Moves moves) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        var player = accounts.Find(call.Form("account_id"));
        if (player?.Master != master)
        {
            throw Refusal.NotYours();
        }

        // Whoever asks how the way to another server goes learns it in any case.
        var isOnTheWay = call.Form("server_transfer") == "1";
        if (!isOnTheWay)
        {
            player = moves.Arrive(player);
            if (maintenance.Closed(player.Instance) is { } closed)
            {
                return Success(closed, 400);
            }
        }

        var reply = new JsonObject { ["account_id"] = player.Id, ["instance_session_id"] = sessions.Open(player.Id) };
        if (terms.For(player) is { } links)
        {
            reply["tos_url"] = links;
        }

        if (isOnTheWay)
        {
            moves.Describe(player, reply);
        }
        else
        {
            moves.TellEnd(player, reply);
        }

        return Success(reply);
    }
}
