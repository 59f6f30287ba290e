/*
 * Passes a player's line of chat from the request to the rooms and replies with the id and text of
 * the message that they made of it.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Chat;

[Route("POST /chat/v1/messages/{account}/send")]
internal sealed class SendMessage(Platform platform, AccountBook accounts, ChatRooms rooms) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        var message = rooms.Say(accounts.Find(call.Path["account"])!, call.Value<string>("chn"), call.Value<string>("txt"), call.Value<int>("cno"));
        // The text comes from the stored message and not from the request, so the sender sees what
        // the rooms made of it.
        return Success(new JsonObject
        {
            ["message_id"] = message.Id.ToString(CultureInfo.InvariantCulture),
            ["message_filtered"] = message.Text,
        });
    }
}
