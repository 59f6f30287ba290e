/*
 * Gives a hash as lower-case text, for headers such as Content-MD5.
 */
namespace Vantro.Networking.Core;

public static class HttpClientUtils
{
    public static string MD5Hash(byte[] bytes) => Hash.CreateHash(bytes).ToLowerInvariant();
}
