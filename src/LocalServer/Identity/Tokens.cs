using System;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Orvex.LocalServer.Identity;

/// <summary>Signed tokens (JWT, HS256) that say who somebody is. The key lives as long as the process: after a restart people sign in again.</summary>
internal sealed class Tokens(ServerClock clock)
{
    /// <summary>Opens accounts of the platform.</summary>
    public const string ForAccounts = "accounts";

    public static readonly TimeSpan Life = TimeSpan.FromHours(1);

    private static readonly string s_header = Encode(Encoding.UTF8.GetBytes("""{"alg":"HS256","typ":"JWT"}"""));

    private readonly byte[] _key = RandomNumberGenerator.GetBytes(32);

    public string Issue(Person person, string audience)
    {
        var now = clock.GetUtcNow().ToUnixTimeSeconds();
        var claims = new JsonObject
        {
            ["iss"] = "halvane", ["aud"] = audience, ["sub"] = person.Email, ["name"] = person.Name, ["username"] = person.Name, ["email"] = person.Email,
            ["jti"] = RandomNumberGenerator.GetHexString(16), ["iat"] = now, ["nbf"] = now, ["exp"] = now + (long)Life.TotalSeconds,
        };
        var body = s_header + "." + Encode(JsonSerializer.SerializeToUtf8Bytes(claims));
        return body + "." + Sign(body);
    }

    /// <summary>Whom the token names, or null when it isn't ours, isn't meant for this use, or has expired.</summary>
    public string? Subject(string token, string audience)
    {
        var end = token.LastIndexOf('.');
        if (end < 0 || !CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(token[(end + 1)..]), Encoding.UTF8.GetBytes(Sign(token[..end]))))
        {
            return null;
        }

        // Signed by us, so it can be read.
        var claims = JsonNode.Parse(System.Buffers.Text.Base64Url.DecodeFromChars(token.AsSpan(0, end)[(token.IndexOf('.') + 1)..]))!;
        return (string?)claims["aud"] == audience && (long?)claims["exp"] > clock.GetUtcNow().ToUnixTimeSeconds() ? (string?)claims["sub"] : null;
    }

    private static string Encode(byte[] bytes) => System.Buffers.Text.Base64Url.EncodeToString(bytes);

    private string Sign(string body) => Encode(HMACSHA256.HashData(_key, Encoding.ASCII.GetBytes(body)));
}
