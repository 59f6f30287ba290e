using System;
using System.Linq;

namespace Vantro.Platform.Models;

/// <summary>Links that let the client read, write and delete its own files for a while.</summary>
public sealed partial class FileSignedURLsHolder
{
    /// <summary>Seconds before their end in which the links aren't used any more.</summary>
    public const int FetchUrlsBufferTime = 30;

    DateTime _expiryTime = DateTime.MinValue;

    public bool Expired => Files.Count > 0 && _expiryTime <= DateTimeUtils.UtcNow;

    /// <summary>Has to be called when the links arrive: their time runs from then on.</summary>
    public void Evaluate() => _expiryTime = DateTimeUtils.UtcNow.AddSeconds(Math.Max(0, ExpireIn - FetchUrlsBufferTime));

    public SignedPOSTData? GetSaveUrlData(string name) => Find(name)?.PostData;
    public string? GetLoadUrl(string name) => Find(name)?.GetUrl;
    public string? GetDeleteUrl(string name) => Find(name)?.DeleteUrl;

    FileSignedURLData? Find(string name) => Files.FirstOrDefault(file => file.Name == name);
}

/// <summary>The form with which a file is uploaded.</summary>
public sealed partial class SignedPOSTData
{
    public const string AwsAccessKeyIdentifier = "AWSAccessKeyId";
    public const string KeyIdentifier = "key";
    public const string AccessLevelIdentifier = "acl";
    public const string SecurityTokenIdentifier = "x-amz-security-token";
    public const string SignatureIdentifier = "signature";
    public const string PolicyIdentifier = "policy";
    public const string SuccessActionStatusIdentifier = "success_action_status";
    public const string ContentTypeIdentifier = "content-type";
    public const string FileIdentifier = "file";

    public bool TryGet(string key, out string value)
    {
        FormFieldEntry? field = FormFields.FirstOrDefault(field => field.Name == key);
        value = field?.Value ?? "";
        return field != null;
    }
}
