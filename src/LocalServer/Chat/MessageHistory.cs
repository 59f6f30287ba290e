using System;
using System.Globalization;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Chat;

[Route("GET /chat/v1/messages/{account}/history/{channel}")]
internal sealed class MessageHistory(Platform platform, AccountBook accounts, ChatRooms rooms) : MemberHandler(platform)
{
    private const int MostAtOnce = 100;

    protected override Reply Handle(Call call, string master)
    {
        var limit = int.TryParse(call.Query("limit"), out var wanted) ? Math.Clamp(wanted, 1, MostAtOnce) : MostAtOnce;
        var until = double.TryParse(call.Query("until"), CultureInfo.InvariantCulture, out var time) && !double.IsNaN(time) ? time : double.MaxValue;
        var player = accounts.Find(call.Path["account"])!;
        var messages = rooms.History(player, call.Path["channel"], limit, until);
        return Success(new JsonObject { ["messages"] = new JsonArray([.. messages.Select(message => message.For(player))]) });
    }
}
