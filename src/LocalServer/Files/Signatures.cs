using System;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Files;

/// <summary>
/// Signs links to cloud files, so that the store needs to know no sessions. The key lives as long as the process: after a restart a link
/// counts as expired, and the client asks for new ones.
/// </summary>
internal sealed class Signatures(ServerClock clock)
{
    private readonly byte[] _key = RandomNumberGenerator.GetBytes(32);

    public string Sign(string method, string file, string expires) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(_key, Encoding.UTF8.GetBytes($"{method}\n{file}\n{expires}")));

    public string Expiry(TimeSpan from) => new DateTimeOffset(clock.Now + from).ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture);

    public void Check(string method, string file, string expires, string signature)
    {
        var right = CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(signature), Encoding.ASCII.GetBytes(Sign(method, file, expires)));
        if (!right || long.Parse(expires, CultureInfo.InvariantCulture) < clock.GetUtcNow().ToUnixTimeSeconds())
        {
            throw new Refusal(400, "ExpiredToken", "The provided token has expired.");
        }
    }
}
