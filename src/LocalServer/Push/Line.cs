using System;
using System.Net.WebSockets;
using System.Threading;
using System.Threading.Channels;
using System.Threading.Tasks;

namespace Orvex.LocalServer.Push;

/// <summary>One websocket. Frames leave in the order in which they were given; those from before it opens wait.</summary>
internal sealed class Line
{
    private const int MostWaiting = 5000;

    private static readonly TimeSpan s_farewell = TimeSpan.FromSeconds(1);
    private static long s_sent;
    private static int s_open;

    private readonly Channel<byte[]> _frames = Channel.CreateBounded<byte[]>(new BoundedChannelOptions(MostWaiting) { SingleReader = true });
    private readonly Lock _gate = new();
    private WebSocket? _socket;
    private long _sent;
    private bool _hasEnded;

    /// <summary>Frames for the lines that have not ended. A test compares it with what the clients took.</summary>
    public static long SentInAll => Interlocked.Read(ref s_sent);

    /// <summary>Lines that are open now. A test waits until the clients have noticed that one ended.</summary>
    public static int OpenInAll => Volatile.Read(ref s_open);

    /// <summary>A client that has stopped reading is cut off. When it is back it connects and asks for everything anew.</summary>
    public void Send(byte[] frame)
    {
        lock (_gate)
        {
            if (_hasEnded)
            {
                return;
            }

            if (_frames.Writer.TryWrite(frame))
            {
                _sent++;
                Interlocked.Increment(ref s_sent);
                return;
            }
        }

        Cut();
    }

    /// <summary>Ends the connection as a broken cable does: no goodbye.</summary>
    public void Cut()
    {
        End();
        _socket?.Abort();
    }

    /// <summary>To be called when the server has forgotten the line: from then on nobody waits for it.</summary>
    public void End()
    {
        lock (_gate)
        {
            if (_hasEnded)
            {
                return;
            }

            _hasEnded = true;
            Interlocked.Add(ref s_sent, -_sent);
            if (_socket != null)
            {
                Interlocked.Decrement(ref s_open);
            }
        }
    }

    public async Task Serve(WebSocket socket, CancellationToken stopping)
    {
        lock (_gate)
        {
            if (_hasEnded)
            {
                socket.Abort();
            }
            else
            {
                _socket = socket;
                Interlocked.Increment(ref s_open);
            }
        }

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
        }

        if (socket.State is WebSocketState.CloseReceived or WebSocketState.Open)
        {
            var reason = stopping.IsCancellationRequested ? WebSocketCloseStatus.EndpointUnavailable : WebSocketCloseStatus.NormalClosure;
            using var farewell = new CancellationTokenSource(s_farewell);
            await socket.CloseOutputAsync(reason, null, farewell.Token);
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
                await socket.SendAsync(frame, type, endOfMessage: true, ended);
            }
        }
        catch (Exception exception) when (exception is OperationCanceledException or WebSocketException)
        {
        }
    }
}
