using System;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;

namespace Vantro.Engine;

/// <summary>
/// Encrypts what must not lie readable in a file. The key is made on the first use and stays in a file of its own, for the user's eyes only.
/// </summary>
public static class SecretStore
{
    private const string Mark = "protected:";
    private const int KeySize = 32;
    private const int ChecksumSize = 4;

    private static int TagSize => AesGcm.TagByteSizes.MaxSize;

    private static int NonceSize => AesGcm.NonceByteSizes.MaxSize;

    public static string Protect(string secret)
    {
        if (secret.Length == 0)
        {
            return "";
        }

        var text = Encoding.UTF8.GetBytes(secret);
        var sealedText = new byte[NonceSize + TagSize + text.Length];
        var nonce = sealedText.AsSpan(0, NonceSize);
        RandomNumberGenerator.Fill(nonce);
        using var aes = new AesGcm(Key(), TagSize);
        aes.Encrypt(nonce, text, sealedText.AsSpan(NonceSize + TagSize), sealedText.AsSpan(NonceSize, TagSize));
        return Mark + Convert.ToBase64String(sealedText);
    }

    /// <summary>Text that was never protected comes back as it is; what another key protected is lost and comes back empty.</summary>
    public static string Reveal(string stored)
    {
        if (!stored.StartsWith(Mark, StringComparison.Ordinal))
        {
            return stored;
        }

        try
        {
            var sealedText = Convert.FromBase64String(stored[Mark.Length..]).AsSpan();
            var cipher = sealedText[(NonceSize + TagSize)..];
            var text = new byte[cipher.Length];
            using var aes = new AesGcm(Key(), TagSize);
            aes.Decrypt(sealedText[..NonceSize], cipher, sealedText.Slice(NonceSize, TagSize), text);
            return Encoding.UTF8.GetString(text);
        }
        catch (Exception e) when (e is CryptographicException or FormatException or ArgumentException)
        {
            Log.Error($"A protected value could not be read: {e.Message}");
            return "";
        }
    }

    private static byte[] Key()
    {
        var path = Path.Combine(Directory.CreateDirectory(AppInfo.DataFolder).FullName, "device.key");
        if (KeptFile.Read(path, Parse) is { } known)
        {
            return known;
        }

        var key = RandomNumberGenerator.GetBytes(KeySize);
        KeptFile.Write(path, [.. key, .. ChecksumOf(key)]);
        return key;
    }

    /// <summary>The first versions wrote the key alone.</summary>
    private static byte[]? Parse(byte[] file) => file.Length switch
    {
        KeySize => file,
        KeySize + ChecksumSize when ChecksumOf(file[..KeySize]).SequenceEqual(file[KeySize..]) => file[..KeySize],
        _ => null
    };

    private static byte[] ChecksumOf(byte[] key) => SHA256.HashData(key)[..ChecksumSize];
}
