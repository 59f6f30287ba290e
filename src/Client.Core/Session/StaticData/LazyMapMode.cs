namespace Vantro.OrvexServer.Models;

/// <summary>Where the entries of large static tables wait until somebody asks for them.</summary>
public enum LazyMapMode
{
    /// <summary>The maps stay as they came.</summary>
    None,
    OnDisk,
    InMemory
}
