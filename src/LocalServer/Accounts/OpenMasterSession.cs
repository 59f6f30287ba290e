using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Accounts;

[Route("POST /accounts/v1/sessions")]
internal sealed class OpenMasterSession(Platform platform, AccountBook accounts, Sessions sessions, Credentials credentials) : PlatformHandler(platform), IPreparing
{
    public Task Prepare(Call call) => credentials.Prepare(call, Given(call));

    protected override Reply Handle(Call call)
    {
        var master = credentials.Check(call, Given(call));
        var reply = new JsonObject { ["master_id"] = master, ["session_id"] = sessions.Open(master) };
        if (call.Form("auth_device") is not "")
        {
            var device = accounts.NewDevice(master);
            reply["extra"] = new JsonObject { ["device_username"] = device.Name, ["device_password"] = device.Password };
        }

        return Success(reply);
    }

    private static (string Source, string Name, string Secret) Given(Call call) => (call.Form("method"), call.Form("username"), call.Form("password"));
}
