namespace Vantro.Client.AssetBundles;

/// <summary>Who loads first. The negative ones have the fewest places.</summary>
public enum ResourceLoadPriority
{
    None = -255,
    Preload = -1,
    Trivial = 0,
    Default = 50,
    Normal = 51,

    /// <summary>The loading screen waits for it.</summary>
    Required = 99
}
