using System;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Vantro.Client.Core;

/// <summary>Signs uploads as object stores want it (AWS Signature Version 2). Bucket and credentials stand in <see cref="SdkHosts.Diagnostics"/>.</summary>
public class S3RequestBuilder
{
    public const string HTTPMethod = "PUT";
    public const string ContentType = "application/octet-stream";

    readonly UriBuilder _store = new(SdkHosts.Diagnostics);

    /// <summary>The present time in the form that HTTP uses for dates.</summary>
    public static string DateFormatted => Clock.Source.GetUtcNow().ToString("R", CultureInfo.InvariantCulture);

    public string S3Bucket => _store.Path.Trim('/');
    string S3User => Uri.UnescapeDataString(_store.UserName);
    string S3AccessKey => Uri.UnescapeDataString(_store.Password);

    public string CalculateFullUrl(string locationInBucket) => $"{_store.Scheme}://{_store.Host}:{_store.Port}/{S3Bucket}/{locationInBucket}";

    /// <param name="locationInBucket">Where the upload goes.</param>
    /// <param name="date">That of the request.</param>
    public string CalculateAuthorizationHeader(string locationInBucket, string date) =>
        $"AWS {S3User}:{EncodeHMAC($"{HTTPMethod}\n\n{ContentType}\n{date}\n/{S3Bucket}/{locationInBucket}", S3AccessKey)}";

    public static string EncodeHMAC(string input, string key) =>
        Convert.ToBase64String(HMACSHA1.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(input)));
}
