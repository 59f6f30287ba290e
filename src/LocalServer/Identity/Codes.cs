using System;
using System.Buffers.Text;
using System.Collections.Generic;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Identity;

/// <summary>Codes that the browser carries to the program that asked. Each is good once, for a few minutes, and for that program only.</summary>
internal sealed class Codes(ServerClock clock)
{
    private static readonly TimeSpan s_life = TimeSpan.FromMinutes(5);

    private readonly Dictionary<string, (Person Person, Wish Wish, DateTimeOffset End)> _open = [];

    public string Issue(Person person, Wish wish)
    {
        foreach (var old in _open.Where(entry => entry.Value.End < clock.GetUtcNow()).Select(entry => entry.Key).ToList())
        {
            _open.Remove(old);
        }

        var code = Secret.New();
        _open[code] = (person, wish, clock.GetUtcNow() + s_life);
        return code;
    }

    /// <param name="code">Spent by this, whether it is right or not.</param>
    /// <param name="redirectUri">Where it was sent.</param>
    /// <param name="verifier">What the challenge was made of.</param>
    public Person? Take(string code, string redirectUri, string verifier) =>
        _open.Remove(code, out var issued) && issued.End >= clock.GetUtcNow() && issued.Wish.RedirectUri == redirectUri
        && CryptographicOperations.FixedTimeEquals(
            Encoding.ASCII.GetBytes(issued.Wish.Challenge), Encoding.ASCII.GetBytes(Base64Url.EncodeToString(SHA256.HashData(Encoding.ASCII.GetBytes(verifier)))))
            ? issued.Person
            : null;
}
