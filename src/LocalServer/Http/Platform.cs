using System.Collections.Generic;
using System.Security.Cryptography;
using System.Text;
using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Http;

/// <summary>What every platform handler needs: the key of the client's build, the clock, and who is asking.</summary>
internal sealed class Platform(ServerAddress address, ServerClock clock, Sessions sessions, AccountBook accounts)
{
    public ServerClock Clock => clock;

    public void CheckKey(Call call)
    {
        if (!IsOfThisFolder(call, address))
        {
            CheckKey(call, address.ApiKey);
        }
    }

    public static void CheckKey(Call call, string key)
    {
        if (!HasKey(call, key))
        {
            throw new Refusal(101, "api_key", "Unknown API key.");
        }
    }

    /// <summary>Whether the caller can read the server's folder: its own game, or one that joins by it.</summary>
    public static bool IsOfThisFolder(Call call, ServerAddress address) => HasKey(call, address.OwnKey) || HasKey(call, address.FriendKey);

    public static bool HasKey(Call call, string key) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(call.Header("X-Api-Key")), Encoding.UTF8.GetBytes(key));

    /// <summary>
    /// The master account whose session came with the request. Accounts that the path names have to be its own.
    /// </summary>
    public string Member(Call call)
    {
        var master = sessions.Master(SessionOf(call));
        if (call.Path.TryGetValue("master", out var named) && named != master)
        {
            throw Refusal.NotYours();
        }

        if (call.Path.TryGetValue("account", out var account) && accounts.Find(account)?.Master != master)
        {
            throw Refusal.NotYours();
        }

        return master;
    }

    /// <summary>Each request says it in one of these places. Its own field counts before the header, which holds the account signed in first.</summary>
    public static string SessionOf(Call call)
    {
        string[] places = [call.Path.GetValueOrDefault("session", ""), call.Form("session_id"), call.Form("master_session_id"), call.Query("session_id"), call.Query("master_session_id")];
        return System.Array.Find(places, place => place is not "") ?? call.Session;
    }
}
