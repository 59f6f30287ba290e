using System;
using System.Globalization;
using System.Security.Cryptography;

namespace Orvex.LocalServer.Accounts;

/// <summary>Random ids, and passwords as they are stored: rounds, salt and hash.</summary>
internal static class Secret
{
    // Words that people choose are worth guessing; our own random ones can't be.
    private const int RoundsForChosen = 210_000;
    private const int RoundsForRandom = 1;
    private const int HashLength = 32;

    /// <summary>A name that is no secret: short enough to be read in a log.</summary>
    public static string NewId() => RandomNumberGenerator.GetHexString(20, lowercase: true);

    /// <summary>A session id or password. The log masks path segments of this length.</summary>
    public static string New() => RandomNumberGenerator.GetHexString(40, lowercase: true);

    public static string Hash(string secret, bool random)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        var rounds = random ? RoundsForRandom : RoundsForChosen;
        return string.Create(CultureInfo.InvariantCulture, $"{rounds}:{Convert.ToHexStringLower(salt)}:{Derive(secret, salt, rounds)}");
    }

    public static bool IsQuick(string hash) => hash.StartsWith(string.Create(CultureInfo.InvariantCulture, $"{RoundsForRandom}:"), StringComparison.Ordinal);

    public static bool Matches(string secret, string hash) =>
        hash.Split(':') is [var rounds, var salt, var wanted]
        && CryptographicOperations.FixedTimeEquals(
            Convert.FromHexString(wanted),
            Convert.FromHexString(Derive(secret, Convert.FromHexString(salt), int.Parse(rounds, CultureInfo.InvariantCulture))));

    /// <summary>The hash by which a secret is looked up. Random ones need no salt.</summary>
    public static string Fingerprint(string random) => Convert.ToHexStringLower(SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(random)));

    private static string Derive(string secret, byte[] salt, int rounds) =>
        Convert.ToHexStringLower(Rfc2898DeriveBytes.Pbkdf2(secret, salt, rounds, HashAlgorithmName.SHA256, HashLength));
}
