using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Chat;

/// <summary>Delivers the chat lines that a player missed while the socket was down. They come over the socket, not in the reply.</summary>
[Route("GET /chat/v1/messages/{account}/sync")]
internal sealed class MissedMessages(Platform platform, AccountBook accounts, ChatRooms rooms) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        if (double.TryParse(call.Query("last_sync"), CultureInfo.InvariantCulture, out var last))
        {
            rooms.DeliverMissed(accounts.Find(call.Path["account"])!, last);
        }

        return Success();
    }
}
