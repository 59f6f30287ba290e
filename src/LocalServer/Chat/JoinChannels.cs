using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Chat;

[Route("POST /chat/v1/channels/{account}/set")]
internal sealed class JoinChannels(Platform platform, AccountBook accounts, ChatRooms rooms) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        rooms.Join(accounts.Find(call.Path["account"])!, call.Value<string[]>("channels"));
        return Success();
    }
}
