using System;
using System.Net.WebSockets;
using System.Threading;
using System.Threading.Channels;
using System.Threading.Tasks;

namespace Orvex.LocalServer.Push;

/// <summary>One websocket. Frames leave in the order in which they were given; those from before it opens wait.</summary>
internal sealed class Line
{
    private const int MostWaiting = 1000;

    private static readonly TimeSpan s_farewell = TimeSpan.FromSeconds(1);
    private static long s_sent;
    private static int s_open;

    private readonly Channel<byte[]> _frames = Channel.CreateBounded<byte[]>(new BoundedChannelOptions(MostWaiting) { SingleReader = true });
    private volatile WebSocket? _socket;
    private volatile bool _isCut;
    private long _sent;
    private int _isOpen;

    /// <summary>Frames that went out on the lines that are open now. A test compares it with what the clients took.</summary>
    public static long SentInAll => Interlocked.Read(ref s_sent);

    /// <summary>Lines that are open now. A test waits until the clients have noticed that one ended.</summary>
    public static int OpenInAll => Volatile.Read(ref s_open);

    /// <summary>A client that has stopped reading is cut off. When it is back it connects and asks for everything anew.</summary>
    public void Send(byte[] frame)
    {
        if (!_frames.Writer.TryWrite(frame))
        {
            Cut();
        }
    }

    /// <summary>Ends the connection as a broken cable does: no goodbye.</summary>
    public void Cut()
    {
        CountEnd();
        _isCut = true;
        _socket?.Abort();
    }

    public async Task Serve(WebSocket socket, CancellationToken stopping)
    {
        _socket = socket;
        if (_isCut)
        {
            socket.Abort();
        }

        _isOpen = 1;
        Interlocked.Increment(ref s_open);
        using var ended = CancellationTokenSource.CreateLinkedTokenSource(stopping);
        var sending = SendFrames(socket, ended.Token);
        try
        {
            await ReceiveUntilClosed(socket, ended.Token);
        }
        catch (Exception exception) when (exception is OperationCanceledException or WebSocketException)
        {
        }
        finally
        {
            await ended.CancelAsync();
            await sending;
            Interlocked.Add(ref s_sent, -_sent);
            CountEnd();
        }

        if (socket.State is WebSocketState.CloseReceived or WebSocketState.Open)
        {
            var reason = stopping.IsCancellationRequested ? WebSocketCloseStatus.EndpointUnavailable : WebSocketCloseStatus.NormalClosure;
            using var farewell = new CancellationTokenSource(s_farewell);
            await socket.CloseOutputAsync(reason, null, farewell.Token);
        }
    }

    private void CountEnd()
    {
        if (Interlocked.Exchange(ref _isOpen, 0) == 1)
        {
            Interlocked.Decrement(ref s_open);
        }
    }

    // The channel goes one way. Reading still matters: it answers pings and sees the close.
    private static async Task ReceiveUntilClosed(WebSocket socket, CancellationToken ended)
    {
        var ignored = new byte[1024];
        while ((await socket.ReceiveAsync(ignored, ended)).MessageType != WebSocketMessageType.Close)
        {
        }
    }

    private async Task SendFrames(WebSocket socket, CancellationToken ended)
    {
        try
        {
            await foreach (var frame in _frames.Reader.ReadAllAsync(ended))
            {
                // JSON goes as text; the client tells the two apart in the same way.
                var type = frame is [(byte)'{', ..] ? WebSocketMessageType.Text : WebSocketMessageType.Binary;
                _sent++;
                Interlocked.Increment(ref s_sent);
                await socket.SendAsync(frame, type, endOfMessage: true, ended);
            }
        }
        catch (Exception exception) when (exception is OperationCanceledException or WebSocketException)
        {
        }
    }
}
