using System.Threading.Tasks;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Accounts;

[Route("POST /accounts/v1/accounts/{master}/auth")]
internal sealed class AddSignIn(Platform platform, Credentials credentials) : MemberHandler(platform), IPreparing
{
    public Task Prepare(Call call) => credentials.PrepareNew(call, Given(call));

    protected override Reply Handle(Call call, string master)
    {
        credentials.Add(call, master, Given(call));
        return Success();
    }

    private static (string Source, string Name, string Secret) Given(Call call) => (call.Form("source"), call.Form("username"), call.Form("password"));
}
