namespace Vantro.Client.AssetBundles;

public enum ResourceLoadPriority
{
    Preload = -1,

    /// <summary>The loading screen waits for it.</summary>
    Required = 99
}
