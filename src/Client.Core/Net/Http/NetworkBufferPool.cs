/*
 * Lends out chunks of one fixed size, so that receiving replies doesn't allocate each time. An
 * empty pool makes a new chunk instead of waiting, and what comes back is kept for later.
 */
using System.Collections.Concurrent;
using System.Collections.Generic;

namespace Vantro.Networking.Core;

/// <summary>The chunks that all replies are received into. Any thread may take and return them.</summary>
public class NetworkBufferPool
{
    public const int BufferSize = 65536;

    readonly ConcurrentStack<byte[]> _bufferPool = new();

    public NetworkBufferPool(int initalSize)
    {
        for (int i = 0; i < initalSize; i++)
            _bufferPool.Push(new byte[BufferSize]);
    }

    public static NetworkBufferPool Instance { get; } = new(16);

    public byte[] GetBufferFromPool() => _bufferPool.TryPop(out byte[]? buffer) ? buffer : new byte[BufferSize];

    /// <summary>
    /// The chunk must have BufferSize bytes, and the caller must not touch or return it again: the
    /// next taker gets it with its old content.
    /// </summary>
    public void ReturnBufferToPool(byte[] buffer) => _bufferPool.Push(buffer);

    public void ReturnBuffersToPool(List<byte[]> buffers)
    {
        foreach (byte[] buffer in buffers)
            _bufferPool.Push(buffer);
    }
}
