namespace Vantro.Client.UI;

/// <summary>A context whose screen clears a semaphore once it has been shown.</summary>
public interface IDisableSemaphoreDetails
{
    int? SempahoreToDisableCategory { get; }

    /// <summary>Null for the whole category.</summary>
    long? SempahoreToDisableIdentifier { get; }
}
