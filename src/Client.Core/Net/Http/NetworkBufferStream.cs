/*
 * Presents a list of 64 KiB chunks from NetworkBufferPool as one seekable stream. ChunkAt maps the
 * position to a piece of one chunk, and Read and Write loop over such pieces until all is copied.
 * SetLength takes and returns chunks so that the list holds just enough for the length. Dispose
 * hands back the rest; the chunks of a stream that isn't disposed are lost to the pool.
 */
using System;
using System.Collections.Generic;
using System.IO;

namespace Vantro.Networking.Core;

/// <summary>A memory stream of pooled chunks. One thread at a time.</summary>
public class NetworkBufferStream : Stream
{
    readonly NetworkBufferPool _bufferPool;
    List<byte[]>? _buffers = new();
    int _length;
    int _position;

    public NetworkBufferStream(int length, NetworkBufferPool bufferPool)
    {
        _bufferPool = bufferPool;
        SetLength(length);
    }

    public bool HasBuffers => _buffers != null;
    public override bool CanRead => HasBuffers;
    public override bool CanSeek => HasBuffers;
    public override bool CanWrite => HasBuffers;
    public override long Length => _length;

    public override long Position
    {
        get => _position;
        set => _position = checked((int)value);
    }

    public override void SetLength(long value)
    {
        ObjectDisposedException.ThrowIf(_buffers == null, this);
        // Rounds up to whole chunks: 0 bytes need none, 65536 need one and 65537 need two.
        int needed = (int)((value + NetworkBufferPool.BufferSize - 1) / NetworkBufferPool.BufferSize);
        // A length beyond the range of int throws here, before a chunk is taken.
        _length = checked((int)value);
        while (_buffers.Count < needed)
            _buffers.Add(_bufferPool.GetBufferFromPool());
        while (_buffers.Count > needed)
        {
            _bufferPool.ReturnBufferToPool(_buffers[^1]);
            _buffers.RemoveAt(_buffers.Count - 1);
        }
    }

    public override void Write(byte[] buffer, int offset, int count) => Write(buffer.AsSpan(offset, count));

    public override void Write(ReadOnlySpan<byte> source)
    {
        // Added as long, since the sum of two ints could overflow and look like a short length.
        if (_length < (long)_position + source.Length)
            SetLength((long)_position + source.Length);
        while (source.Length > 0)
        {
            Span<byte> chunk = ChunkAt(source.Length);
            source[..chunk.Length].CopyTo(chunk);
            source = source[chunk.Length..];
            _position += chunk.Length;
        }
    }

    public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

    public override int Read(Span<byte> target)
    {
        // A position beyond the end would leave a negative rest, which counts as 0 bytes.
        int count = Math.Max(0, Math.Min(target.Length, _length - _position));
        for (int left = count; left > 0;)
        {
            Span<byte> chunk = ChunkAt(left);
            chunk.CopyTo(target);
            target = target[chunk.Length..];
            _position += chunk.Length;
            left -= chunk.Length;
        }
        return count;
    }

    public override long Seek(long offset, SeekOrigin origin) => Position = origin switch
    {
        SeekOrigin.Begin => offset,
        SeekOrigin.Current => _position + offset,
        SeekOrigin.End => _length + offset,
        _ => throw new ArgumentException("Unknown seek origin", nameof(origin)),
    };

    public override void Flush()
    {
    }

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        // A second call must not return the chunks again, or two streams would get the same one.
        if (_buffers == null)
            return;
        _bufferPool.ReturnBuffersToPool(_buffers);
        _buffers = null;
        _length = _position = 0;
    }

    /// <summary>
    /// Gives the piece of the current chunk that starts at the position, at most as long as wanted.
    /// At position 65530 with 10 bytes wanted it gives 6; once the position has moved on, the next
    /// call gives the other 4 from the second chunk. The position must lie within the chunks.
    /// </summary>
    Span<byte> ChunkAt(int wanted)
    {
        ObjectDisposedException.ThrowIf(_buffers == null, this);
        int start = _position % NetworkBufferPool.BufferSize;
        return _buffers[_position / NetworkBufferPool.BufferSize].AsSpan(start, Math.Min(wanted, NetworkBufferPool.BufferSize - start));
    }
}
