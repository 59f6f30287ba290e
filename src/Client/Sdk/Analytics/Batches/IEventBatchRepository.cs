using System.Collections.Generic;

namespace Halvane;

/// <summary>Keeps batches until the collector has them. A partial one still lacks the device's token.</summary>
public interface IEventBatchRepository
{
    List<string> PersistedBatches { get; }
    List<string> PersistedPartialBatches { get; }

    /// <returns>Its id; null when it couldn't be kept.</returns>
    string? Persist(byte[] batchPayload, bool isPartial);

    /// <summary>Makes a partial batch a whole one.</summary>
    bool UpdatePartialBatch(string id, byte[] batchPayload);

    bool Delete(string? id);

    /// <returns>Null when it can't be read just now.</returns>
    byte[]? Get(string id);
}
