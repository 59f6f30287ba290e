/*
 * Turns bytes into the 32 upper-case hex digits of their MD5; text is encoded as ASCII first,
 * where other characters become question marks.
 */
using System;
using System.Security.Cryptography;
using System.Text;

namespace Vantro.Client.Utils;

/// <summary>Makes short content keys. Not for secrets.</summary>
public static class Hash
{
    public static string CreateHash(byte[] bytes) => Convert.ToHexString(MD5.HashData(bytes));

    public static string CreateHash(string pxString) => CreateHash(Encoding.ASCII.GetBytes(pxString));
}
