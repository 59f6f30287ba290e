namespace Vantro.OrvexServer.Models;

/// <summary>Says where the bytes of a model are.</summary>
public enum CachedModelDiskState
{
    None, OnDisk, InMemory
}
