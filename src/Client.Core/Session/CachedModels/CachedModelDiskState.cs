namespace Vantro.OrvexServer.Models;

/// <summary>Where the bytes of a model are.</summary>
public enum CachedModelDiskState
{
    None, OnDisk, InMemory
}
