namespace Vantro.Client.AssetBundles;

public static class Versioning
{
    /// <summary>The version of the game that selects the content on the server.</summary>
    public static string GetGameVersion() =>
        PackagedResources.Load<string>("version")?.Trim() is { Length: > 0 } version ? version : $"{AppInfo.Version}.latest";
}
