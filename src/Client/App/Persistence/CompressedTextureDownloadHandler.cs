using System;

namespace Vantro.Networking.Network;

/// <summary>Receives a compressed picture without its header into a buffer that serves all of them.</summary>
public class CompressedTextureDownloadHandler : DownloadHandler
{
    const int HeaderSize = 16;

    readonly byte[] _buffer;
    int _headerBytesLeft = HeaderSize;

    public CompressedTextureDownloadHandler(byte[] textureBuffer) => _buffer = textureBuffer;

    public ReadOnlySpan<byte> Received => _buffer.AsSpan(0, ReceivedLength);
    public int ReceivedLength { get; private set; }
    public int TotalSize { get; private set; }

    public float GetProgress() => TotalSize <= 0 ? 0 : (float)ReceivedLength / TotalSize;

    public override void ReceiveContentLength(long contentLength) => TotalSize = (int)contentLength - HeaderSize;

    /// <summary>A picture that doesn't fit ends the download.</summary>
    public override bool ReceiveData(byte[] data, int dataLength)
    {
        int skipped = Math.Min(_headerBytesLeft, dataLength);
        _headerBytesLeft -= skipped;
        if (dataLength - skipped > _buffer.Length - ReceivedLength)
            return false;
        data.AsSpan(skipped, dataLength - skipped).CopyTo(_buffer.AsSpan(ReceivedLength));
        ReceivedLength += dataLength - skipped;
        return true;
    }

    public override byte[] GetData() => Received.ToArray();
}
