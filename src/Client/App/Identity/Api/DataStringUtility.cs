using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;

namespace Halvane.Identity;

public static class DataStringUtility
{
    public static string CreateRandomDataBase64Url(uint length) => ToUrlEncodedBase64(RandomNumberGenerator.GetBytes((int)length));

    /// <summary>Leaves out the signs that mean something in an address, and the padding.</summary>
    public static string ToUrlEncodedBase64(byte[] buffer) => Base64Url.EncodeToString(buffer);

    public static byte[] ComputeSha256(string inputString) => SHA256.HashData(Encoding.ASCII.GetBytes(inputString));
}
