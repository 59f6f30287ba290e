using System;
using System.Collections.Generic;
using System.Text.RegularExpressions;

namespace Vantro.OrvexPlatform.Models;

/// <summary>Which game versions may run, and which asset bundles belong to them.</summary>
public partial class UpdateConfig
{
    const string _devicePlatform = "android";
    const string _assetBundleMappingVersionKey = "version";
    const string _assetBundleMappingTimeKey = "update_by_time";
    const long _defaultRefreshInterval = 3600;

    // The patterns come from outside: one that runs away must not hold up the login.
    static readonly TimeSpan PatternTimeout = TimeSpan.FromMilliseconds(200);

    internal Dictionary<string, List<string>>? _supportedVersions;
    internal Dictionary<string, Dictionary<string, string>>? _assetBundleMapping;
    internal Dictionary<string, string>? _appStoreURLs;
    internal long _parsedRefreshInterval;

    /// <summary>Seconds between two looks at the mapping of asset bundles.</summary>
    public long _refreshInterval
    {
        get => _parsedRefreshInterval > 0 ? _parsedRefreshInterval : _parsedRefreshInterval = _defaultRefreshInterval;
        set => _parsedRefreshInterval = value;
    }

    public string? AppStoreURL => Find(_appStoreURLs, _devicePlatform);

    public Dictionary<string, string>? GetVersionMapping(string gameVersion) => Find(_assetBundleMapping, gameVersion);

    public string GetAssetBundleVersion(string gameVersion) =>
        GetVersionMapping(gameVersion) is { } mapping && mapping.TryGetValue(_assetBundleMappingVersionKey, out string? version)
            ? version
            : gameVersion;

    /// <summary>When to look at the mapping again: at the latest after the interval, earlier when new bundles are announced.</summary>
    public DateTime GetConfigRefreshTime(string gameVersion, string currentlyUsedVersion)
    {
        DateTime regular = DateTimeUtils.UtcNow.AddSeconds(_refreshInterval);
        bool isAnnounced = GetAssetBundleVersion(gameVersion) != currentlyUsedVersion;
        return isAnnounced && JsonDate.TryParse(Find(GetVersionMapping(gameVersion), _assetBundleMappingTimeKey), out DateTime time) && time < regular
            ? time
            : regular;
    }

    /// <summary>A pattern that cannot be used lets the version in.</summary>
    public bool IsCurrentVersionSupported(string gameVersion)
    {
        if (Find(_supportedVersions, _devicePlatform) is not { } patterns)
            return true;
        try
        {
            return patterns.Exists(pattern => Regex.IsMatch(gameVersion, pattern, RegexOptions.None, PatternTimeout));
        }
        catch (Exception exception) when (exception is ArgumentException or RegexMatchTimeoutException)
        {
            return true;
        }
    }

    static T? Find<T>(Dictionary<string, T>? map, string? key) where T : class =>
        map != null && key != null && map.TryGetValue(key, out T? value) ? value : null;
}
