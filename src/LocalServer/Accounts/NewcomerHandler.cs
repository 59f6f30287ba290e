using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.ServerTransfer;

namespace Orvex.LocalServer.Accounts;

/// <summary>Makes a new person, a player and a password for this device. Other ways to sign in are kept beside it.</summary>
/// <param name="nameField">Where the form has the name of the player.</param>
internal abstract class NewcomerHandler(Platform platform, AccountBook accounts, Worlds worlds, Credentials credentials, NewcomerPace pace, string nameField)
    : PlatformHandler(platform), IPreparing
{
    /// <summary>A larger one would take a turn from others while it waits.</summary>
    public override int LargestBody => 16 * 1024;

    public async Task Prepare(Call call)
    {
        // Before the slow hash of a password.
        await pace.Take(call);
        await credentials.PrepareNew(call, Given(call));
    }

    /// <summary>Whoever got no reply asks for the same account at his next start, maybe in another language.</summary>
    public override string ProofOf(Call call) => Secret.Fingerprint(call.Form("auth_token") + " " + call.Form("password"));

    protected sealed override Reply Handle(Call call)
    {
        var master = accounts.NewId();
        if (Given(call) is { } given)
        {
            credentials.Add(call, master, given);
        }

        var player = accounts.NewPlayer(master, worlds.Chosen(call.Form("instance_id"), level: 1), call.Form(nameField), call.Form("language"));
        return Success(Welcome(call, player, accounts.NewDevice(master)));
    }

    /// <summary>With what the newcomer wants to sign in from other devices; null for nothing.</summary>
    protected abstract (string Source, string Name, string Secret)? Given(Call call);

    protected abstract JsonObject Welcome(Call call, Player player, (string Name, string Password) device);
}
