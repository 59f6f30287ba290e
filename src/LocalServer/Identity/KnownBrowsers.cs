using System;
using System.Security.Cryptography;
using System.Text;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Identity;

/// <summary>Browsers in which somebody has signed in before. Each keeps a mark that only the server can make, so nothing is stored about them.</summary>
internal sealed class KnownBrowsers(ServerAddress address)
{
    private const int NameLength = 16;
    private const int Year = 365 * 24 * 3600;

    /// <param name="call">What the browser has sent.</param>
    /// <param name="email">Of the person who is to sign in there.</param>
    public Origin OriginOf(Call call, string email)
    {
        var (name, mark) = MarkOf(email);
        return CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(call.Cookie(name)), Encoding.UTF8.GetBytes(mark)) ? Origin.KnownBrowser : Origin.Anywhere;
    }

    public Reply Remember(Person person, Reply reply)
    {
        var (name, mark) = MarkOf(person.Email);
        return reply with { Cookie = $"{name}={mark}; Path=/identity; Max-Age={Year}; HttpOnly; SameSite=Strict" };
    }

    /// <summary>Several people may share a browser: each has a name of their own there.</summary>
    private (string Name, string Mark) MarkOf(string email)
    {
        var mark = Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(address.ControlKey), Encoding.UTF8.GetBytes("browser of " + People.Normal(email))));
        return ("known_" + mark[..NameLength], mark[NameLength..]);
    }
}
