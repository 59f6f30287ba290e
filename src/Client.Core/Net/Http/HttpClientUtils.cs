using System;
using System.Security.Cryptography;

namespace Vantro.Networking.Core;

public static class HttpClientUtils
{
    public static string MD5Hash(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));
}
