using System;
using System.Collections.Concurrent;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Tasks;

namespace Orvex.Game.Tests.Net;

/// <summary>The other end of a websocket that shakes hands, also as a proxy, and then says only what it is told.</summary>
internal sealed class SilentPeer : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly ConcurrentBag<NetworkStream> _streams = [];
    private NetworkStream? _stream;

    public SilentPeer()
    {
        _listener.Start();
        Task.Run(Accept);
    }

    public string Address => $"127.0.0.1:{((IPEndPoint)_listener.LocalEndpoint).Port}";

    /// <summary>The first lines of the requests.</summary>
    public ConcurrentQueue<string> Requests { get; } = new();

    /// <summary>The frames that came through the first connection, as opcode and length.</summary>
    public ConcurrentQueue<(int Opcode, int Length)> Frames { get; } = new();

    /// <summary>How long it waits before it ends, without an answer to the handshake.</summary>
    public Task Pause { get; init; } = Task.CompletedTask;

    public void Say(params byte[] bytes) => _stream!.Write(bytes);

    public void Dispose()
    {
        _listener.Dispose();
        foreach (var stream in _streams)
        {
            stream.Dispose();
        }
    }

    private async Task Accept()
    {
        try
        {
            while (true)
            {
                var stream = new NetworkStream(await _listener.AcceptSocketAsync(), ownsSocket: true);
                _streams.Add(stream);
                _ = Serve(stream);
            }
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
        {
        }
    }

    private async Task Serve(NetworkStream stream)
    {
        var head = await ReadHead(stream);
        if (head.StartsWith("CONNECT", StringComparison.Ordinal))
        {
            await stream.WriteAsync("HTTP/1.1 200 Connected\r\n\r\n"u8.ToArray());
            head = await ReadHead(stream);
        }

        var isFirst = _stream == null;
        var key = head.Split("\r\n").Single(line => line.StartsWith("Sec-WebSocket-Key: ", StringComparison.Ordinal))[19..];
        var accept = Convert.ToBase64String(SHA1.HashData(Encoding.ASCII.GetBytes(key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11")));
        _stream = stream;
        await Pause;
        await stream.WriteAsync(Encoding.ASCII.GetBytes(
            $"HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Accept: {accept}\r\n\r\n"));
        var frame = new byte[2];
        try
        {
            while (true)
            {
                await stream.ReadExactlyAsync(frame);
                var length = frame[1] & 0x7f;
                await stream.ReadExactlyAsync(new byte[4 + length]);
                if (isFirst)
                {
                    Frames.Enqueue((frame[0] & 0x0f, length));
                }
            }
        }
        catch (Exception exception) when (exception is IOException or ObjectDisposedException)
        {
        }
    }

    private async Task<string> ReadHead(NetworkStream stream)
    {
        var head = "";
        var next = new byte[1];
        while (!head.EndsWith("\r\n\r\n", StringComparison.Ordinal))
        {
            await stream.ReadExactlyAsync(next);
            head += (char)next[0];
        }

        Requests.Enqueue(head.Split("\r\n")[0]);
        return head;
    }
}
