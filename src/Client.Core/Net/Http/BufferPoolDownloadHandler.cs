using System;
using System.IO;
using System.Text;

namespace Vantro.Networking.Core;

/// <summary>A download handler whose content lies in pooled memory.</summary>
public interface IPoolableHandler
{
    Stream GetNetworkBufferStreamForReading();
}

public class BufferPoolDownloadHandler : DownloadHandler, IPoolableHandler
{
    /// <summary>A hundred times what our servers send at once. Bundles and films don't come this way.</summary>
    public const int Largest = 32 * 1024 * 1024;

    readonly NetworkBufferStream _networkBufferStream;
    long _reportedSize;

    public BufferPoolDownloadHandler() : this(NetworkBufferPool.Instance)
    {
    }

    public BufferPoolDownloadHandler(NetworkBufferPool bufferPool) => _networkBufferStream = new NetworkBufferStream(0, bufferPool);

    /// <summary>The stream is as long as what came, whatever was announced: a "not modified" announces a body that it doesn't have.</summary>
    public override void ReceiveContentLength(long contentLength) => _reportedSize = contentLength;

    public override bool ReceiveData(byte[] data, int dataLength)
    {
        if (_networkBufferStream.Length + dataLength > Largest)
            return false;
        _networkBufferStream.Write(data, 0, dataLength);
        return true;
    }

    public float GetProgress() => _reportedSize == 0 ? 0 : (float)_networkBufferStream.Length / _reportedSize;

    public string GetText()
    {
        using var reader = new StreamReader(GetNetworkBufferStreamForReading(), Encoding.UTF8, false, -1, leaveOpen: true);
        string text = reader.ReadToEnd();
        _networkBufferStream.Position = 0;
        return text;
    }

    /// <summary>The content is there as a stream only.</summary>
    public override byte[] GetData() => throw new NotImplementedException();

    public Stream GetNetworkBufferStreamForReading()
    {
        _networkBufferStream.Position = 0;
        return _networkBufferStream;
    }
}
