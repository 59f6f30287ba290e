using System;
using System.Runtime.Serialization;

namespace Vantro.Client.Core;

/// <summary>What the build or the launcher tells the client; read once, at the start.</summary>
[DataContract]
public class AppConfig
{
    public const string RES_ID = "AppConfig";

    [DataMember(Name = "debug")] public bool IsDebug { get; set; }
    [DataMember(Name = "is_testing")] public bool IsTesting { get; set; }
    [DataMember(Name = "build-label")] public string? Label { get; set; }
    [DataMember(Name = "platform-api-key")] public string PlatformApiKey { get; set; } = "";
    [DataMember(Name = "platform-version-header")] public string PlatformVersionHeader { get; set; } = "";
    [DataMember(Name = "platform-product-code")] public string PlatformProductCode { get; set; } = "";
    [DataMember(Name = "settings_url")] public string PlatformSettingsUrl { get; set; } = "";
    [DataMember(Name = "auto_login")] public bool AutoLogin { get; set; }
    [DataMember(Name = "asset_url_override")] public string? AssetUrlOverride { get; set; }
    [DataMember(Name = "s3_bucket_url_override")] public string? S3BucketUrlOverride { get; set; }

    public static AppConfig LoadConfig() => JsonParse.ToObject<AppConfig>(
        PackagedResources.Load<string>(RES_ID) ?? throw new InvalidOperationException($"The text resource {RES_ID} is missing."))!;
}
