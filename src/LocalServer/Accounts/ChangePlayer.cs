using Orvex.LocalServer.Http;
using Orvex.LocalServer.Push;

namespace Orvex.LocalServer.Accounts;

/// <summary>A new name, a new language, or both.</summary>
[Route("POST /accounts/v1/accounts/{master}/instance_accounts/{account}")]
internal sealed class ChangePlayer(Platform platform, AccountBook accounts, GamePush push) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        var player = accounts.Find(call.Path["account"])!;
        if (call.Form("name") is { Length: > 0 } name)
        {
            accounts.Rename(player, name);
            push.AskToSync(player.Id);
        }

        if (call.Form("language") is { Length: > 0 } language)
        {
            accounts.SetLanguage(player, language);
        }

        return Success();
    }
}
