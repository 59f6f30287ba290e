/*
 * Speaks the websocket protocol directly on a socket, through a proxy and TLS where needed.
 * Connect starts Run, a background task that opens the stream, shakes hands and reads frames until
 * the end; whole messages go into a queue that the owner empties with TryReceive. Close, Abort and
 * Ping come from the owner and meet that task through the state under _gate, the _ending token and
 * the _writing semaphore. Only control frames are sent after the handshake. An instance serves one
 * connection, as _ending is cancelled at the end and not renewed.
 */
using System;
using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.IO;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace Vantro.Networking.Core;

/// <summary>
/// One websocket connection, with pings whose round trip is measured. It works beside the frames; its owner asks for its
/// state and takes the messages that came.
/// </summary>
public sealed class WebSocketClient
{
    public enum ReadyState
    {
        /// <summary>
        /// Connecting is the first value, so a client is in that state even before Connect is
        /// called.
        /// </summary>
        Connecting, Open, Closing, Closed
    }

    public const ushort NormalClosure = 1000;
    public const ushort ProtocolError = 1002;
    public const ushort MessageTooBig = 1009;

    /// <summary>The connection broke without a word.</summary>
    public const ushort AbnormalClosure = 1006;

    const int MaxHandshakeLength = 16384;
    /// <summary>
    /// In bytes, 16,777,216, for a whole message with all its frames.
    /// </summary>
    const int MaxMessageLength = 16 << 20;
    /// <summary>
    /// Fixed by the websocket standard; with another value no server's answer would match.
    /// </summary>
    const string AcceptSalt = "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";

    /// <summary>Name, connection, encryption and handshake each take a round trip, so this is no measure of one.</summary>
    static readonly TimeSpan TimeToOpen = TimeSpan.FromSeconds(10);

    /// <summary>
    /// Both totals are shared by the instances. Run takes a connection's part out again when it
    /// ends.
    /// </summary>
    static long _takenInAll;
    static int _openInAll;

    readonly ConcurrentQueue<byte[]> _received = new();
    /// <summary>
    /// Cancelled by Abort and at the end of Run. It stops the reads, the writes, the wait for a
    /// pong and the farewell's delay.
    /// </summary>
    readonly CancellationTokenSource _ending = new();
    /// <summary>
    /// Pings come from the owner and pongs from the reading task; one write at a time keeps their
    /// bytes from mixing.
    /// </summary>
    readonly SemaphoreSlim _writing = new(1, 1);
    /// <summary>
    /// Held while _state and _change are changed together, so that no farewell begins on a
    /// connection that Run is just ending.
    /// </summary>
    readonly Lock _gate = new();
    Stream _stream = Stream.Null;
    /// <summary>
    /// Belongs to the latest ping. An earlier one that still waits runs into its timeout.
    /// </summary>
    TaskCompletionSource<long>? _pong;
    long _pingNumber;
    long _taken;

    /// <summary>The handshake, later the farewell.</summary>
    Activity.Work _change;
    volatile ReadyState _state;

    public WebSocketClient(string url) => Url = new Uri(url);

    public Uri Url { get; }

    /// <summary>How long the other side may take to answer a ping and to close.</summary>
    public TimeSpan WaitTime { get; set; } = TimeSpan.FromSeconds(5);

    /// <summary>An HTTP proxy to go through; null without one.</summary>
    public Uri? Proxy { get; set; }

    /// <summary>Messages that came through the connections that are open now. A test compares it with what the server sent.</summary>
    internal static long TakenInAll => Interlocked.Read(ref _takenInAll);

    /// <summary>Connections that are open now.</summary>
    internal static int OpenInAll => Volatile.Read(ref _openInAll);

    public ReadyState State => _state;
    public ushort CloseCode { get; private set; }
    public string? CloseReason { get; private set; }

    /// <summary>
    /// Messages that came before the end can still be taken after it.
    /// </summary>
    public bool TryReceive([NotNullWhen(true)] out byte[]? message) => _received.TryDequeue(out message);

    public void Connect()
    {
        _change = Activity.Begin("websocket handshake");
        // Not awaited: Run catches a failed connection and leaves it in CloseCode and CloseReason.
        _ = Run();
    }

    /// <summary>Says goodbye and waits a while for the answer.</summary>
    public void Close()
    {
        // Only an open connection gets a farewell. While connecting, or on a second Close, it is
        // dropped at once.
        if (!TryLeave())
        {
            Abort();
            return;
        }
        Activity.Run("websocket farewell", async () =>
        {
            await Send(Opcode.Close, CloseBody(NormalClosure));
            // The server's answer ends Run, which cancels _ending and cuts this short; without one
            // the full WaitTime passes. Suppressing the cancellation lets Abort follow either way.
            await Task.Delay(WaitTime, Clock.Source, _ending.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            Abort();
        });
    }

    /// <summary>Drops the connection.</summary>
    public void Abort()
    {
        _ending.Cancel();
        // Cancelling only asks Run to end. This takes the state from Open to Closing at once, so
        // the owner doesn't see Open in the meantime.
        TryLeave();
    }

    /// <summary>The time of the round trip; null when no answer came in time.</summary>
    public Task<TimeSpan?> Ping() => Activity.Track("websocket ping", MeasureRoundTrip());

    async Task<TimeSpan?> MeasureRoundTrip()
    {
        // The number comes back in the pong, so a late answer isn't taken for this one: after ping
        // 2, a pong with 1 is ignored.
        long number = Interlocked.Increment(ref _pingNumber);
        // Whoever awaits the ping goes on elsewhere and doesn't hold up the reading loop, which
        // sets the result.
        var pong = new TaskCompletionSource<long>(TaskCreationOptions.RunContinuationsAsynchronously);
        // Set before sending, as the pong may arrive before Send returns.
        _pong = pong;
        long start = Clock.Source.GetTimestamp();
        var body = new byte[sizeof(long)];
        BinaryPrimitives.WriteInt64BigEndian(body, number);
        try
        {
            await Send(Opcode.Ping, body).ConfigureAwait(false);
            // Send doesn't report a broken connection; this wait then ends by time or by _ending,
            // and both give null.
            await pong.Task.WaitAsync(WaitTime, Clock.Source, _ending.Token).ConfigureAwait(false);
            return Clock.Source.GetElapsedTime(start);
        }
        catch (Exception exception) when (exception is TimeoutException or OperationCanceledException)
        {
            return null;
        }
    }

    /// <summary>False when the connection isn't open.</summary>
    bool TryLeave()
    {
        lock (_gate)
        {
            if (_state != ReadyState.Open)
                return false;
            _state = ReadyState.Closing;
            _change = Activity.Begin("websocket farewell");
            return true;
        }
    }

    async Task Run()
    {
        bool wasOpen = false;
        // The caller has a frame to go on with.
        await Task.CompletedTask.ConfigureAwait(ConfigureAwaitOptions.ForceYielding);
        try
        {
            // The limit covers opening and handshake. Receive comes after it, so an open
            // connection may stay silent for longer.
            using (var limit = new CancellationTokenSource(TimeToOpen, Clock.Source))
            using (var ending = CancellationTokenSource.CreateLinkedTokenSource(_ending.Token, limit.Token))
            {
                _stream = await Open(ending.Token).ConfigureAwait(false);
                await ShakeHands(ending.Token).ConfigureAwait(false);
            }
            lock (_gate)
            {
                // Abort may have come just after the handshake's last read; without this check the
                // state would still turn Open.
                _ending.Token.ThrowIfCancellationRequested();
                wasOpen = true;
                Interlocked.Increment(ref _openInAll);
                _state = ReadyState.Open;
                _change.Dispose();
            }
            await Receive().ConfigureAwait(false);
        }
        catch (Exception exception)
        {
            // A code from TakeLeave or Refuse stands; only a break without one becomes 1006.
            if (CloseCode == 0)
                (CloseCode, CloseReason) = (AbnormalClosure, exception is OperationCanceledException ? "No answer in time" : SecretMask.Apply(exception.Message));
        }
        finally
        {
            // Still Stream.Null when Open failed, so there is something to dispose in either case.
            _stream.Dispose();
            lock (_gate)
            {
                _state = ReadyState.Closed;
                Interlocked.Add(ref _takenInAll, -_taken);
                if (wasOpen)
                    Interlocked.Decrement(ref _openInAll);
                _change.Dispose();
            }
            // Releases a ping or a farewell that is still waiting.
            _ending.Cancel();
        }
    }

    async Task<Stream> Open(CancellationToken ending)
    {
        // Only the TCP connection goes to the proxy; TLS and the Host header go on naming the
        // server.
        Uri peer = Proxy ?? Url;
        bool isSecure = Url.Scheme is "wss" or "https";
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(peer.DnsSafeHost, peer.Port, ending).ConfigureAwait(false);
        }
        catch
        {
            // No stream owns the socket yet, so nothing else would dispose it.
            socket.Dispose();
            throw;
        }
        // With true the stream owns the socket and closes it when disposed.
        Stream stream = new NetworkStream(socket, true);
        if (Proxy != null)
        {
            // After a 200 the proxy passes the bytes on, so TLS and the websocket handshake run
            // over this same stream.
            string target = $"{Url.IdnHost}:{Url.Port}";
            await stream.WriteAsync(Encoding.ASCII.GetBytes($"CONNECT {target} HTTP/1.1\r\nHost: {target}\r\n\r\n"), ending).ConfigureAwait(false);
            string answer = await ReadHead(stream, ending).ConfigureAwait(false);
            if (!HasStatus(answer, "200"))
                throw new IOException("The proxy refused: " + answer.Split('\r')[0]);
        }
        if (!isSecure)
            return stream;
        var secure = new SslStream(stream);
        await secure.AuthenticateAsClientAsync(new SslClientAuthenticationOptions { TargetHost = Url.IdnHost }, ending).ConfigureAwait(false);
        return secure;
    }

    async Task ShakeHands(CancellationToken ending)
    {
        string key = Convert.ToBase64String(RandomNumberGenerator.GetBytes(16));
        string request = $"GET {Url.PathAndQuery} HTTP/1.1\r\nHost: {Url.Authority}\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n" +
            $"Sec-WebSocket-Key: {key}\r\nSec-WebSocket-Version: 13\r\n\r\n";
        await _stream.WriteAsync(Encoding.ASCII.GetBytes(request), ending).ConfigureAwait(false);
        string answer = await ReadHead(_stream, ending).ConfigureAwait(false);
        if (!HasStatus(answer, "101"))
            throw new IOException("The server refused: " + answer.Split('\r')[0]);
        // The server proves that it took this request for a websocket handshake by hashing the key
        // with the salt. The match below includes both line breaks, so the header must stand as a
        // whole line; case is ignored as header names may come in any.
        string accept = Convert.ToBase64String(SHA1.HashData(Encoding.ASCII.GetBytes(key + AcceptSalt)));
        if (!answer.Contains($"\r\nSec-WebSocket-Accept: {accept}\r\n", StringComparison.OrdinalIgnoreCase))
            throw new IOException("The server's answer is no websocket handshake.");
    }

    /// <summary>
    /// In "HTTP/1.1 101 Switching Protocols" the second of the three parts is "101".
    /// </summary>
    static bool HasStatus(string answer, string status) => answer.StartsWith("HTTP/1.", StringComparison.Ordinal) && answer.Split(' ', 3)[1] == status;

    /// <summary>Byte by byte, as what follows the empty line is no longer HTTP.</summary>
    static async Task<string> ReadHead(Stream stream, CancellationToken ending)
    {
        var head = new StringBuilder();
        var next = new byte[1];
        while (head.Length < MaxHandshakeLength)
        {
            await stream.ReadExactlyAsync(next, ending).ConfigureAwait(false);
            head.Append((char)next[0]);
            // True at the empty line, where the text ends in \n\r\n. It is returned as well, so
            // the last header also has the line break that ShakeHands looks for.
            if (next[0] == '\n' && head.Length > 3 && head[^2] == '\r' && head[^3] == '\n')
                return head.ToString();
        }
        throw new IOException("The handshake is too long.");
    }

    async Task Receive()
    {
        var message = new MemoryStream();
        // True between a message's first frame and its last.
        bool isWithin = false;
        while (true)
        {
            Frame frame = await ReadFrame((int)message.Length).ConfigureAwait(false);
            switch (frame.Opcode)
            {
                case Opcode.Ping:
                    // The answer repeats the ping's body. Control frames continue the loop, as
                    // they may come between the frames of a message and aren't part of it.
                    await Send(Opcode.Pong, frame.Body).ConfigureAwait(false);
                    continue;
                case Opcode.Pong:
                    // The length is checked first, as reading eight bytes from a shorter body
                    // would throw.
                    if (frame.Body.Length == sizeof(long) && BinaryPrimitives.ReadInt64BigEndian(frame.Body) == Interlocked.Read(ref _pingNumber))
                        _pong?.TrySetResult(0);
                    continue;
                case Opcode.Close:
                    await TakeLeave(frame.Body).ConfigureAwait(false);
                    return;
                // A continuation needs a message that was begun, a new message can't start within
                // another, and the codes above Binary that get here, such as 3 or 11, are unknown.
                // Refuse throws, so nothing of the frame is kept.
                case Opcode.Continuation when !isWithin:
                case Opcode.Text or Opcode.Binary when isWithin:
                case > Opcode.Binary:
                    await Refuse(ProtocolError, "Unexpected frame").ConfigureAwait(false);
                    break;
            }
            message.Write(frame.Body);
            isWithin = !frame.IsLast;
            if (isWithin)
                continue;
            // ToArray copies, so the buffer can be emptied and used again for the next message.
            _received.Enqueue(message.ToArray());
            _taken++;
            Interlocked.Increment(ref _takenInAll);
            message.SetLength(0);
        }
    }

    async Task<Frame> ReadFrame(int before)
    {
        var head = new byte[8];
        await _stream.ReadExactlyAsync(head.AsMemory(0, 2), _ending.Token).ConfigureAwait(false);
        // The low four bits are the kind, the top bit marks the last frame: 0x81 is a whole text,
        // 0x01 the first part of one.
        var opcode = (Opcode)(head[0] & 0x0f);
        bool isLast = (head[0] & 0x80) != 0, isControl = opcode >= Opcode.Close;
        // Up to 125 this is the length itself; 126 says that two bytes with it follow, 127 that
        // eight do, the highest first. A body of 300 comes as 126, 0x01, 0x2C.
        long length = head[1] & 0x7f;
        // Extensions were not agreed on, and servers don't mask.
        if ((head[0] & 0x70) != 0 || (head[1] & 0x80) != 0 || isControl && (!isLast || length > 125))
            await Refuse(ProtocolError, "Malformed frame").ConfigureAwait(false);
        if (length == 126)
        {
            await _stream.ReadExactlyAsync(head.AsMemory(0, 2), _ending.Token).ConfigureAwait(false);
            length = BinaryPrimitives.ReadUInt16BigEndian(head);
        }
        else if (length == 127)
        {
            await _stream.ReadExactlyAsync(head, _ending.Token).ConfigureAwait(false);
            length = BinaryPrimitives.ReadInt64BigEndian(head);
        }
        // Eight bytes with the top bit set read as a negative length. The check comes before the
        // array is made and counts what the message already holds: after 10 MiB, 6 MiB are left.
        if (length < 0 || length > MaxMessageLength - before)
            await Refuse(MessageTooBig, "Message too big").ConfigureAwait(false);
        var body = new byte[length];
        await _stream.ReadExactlyAsync(body, _ending.Token).ConfigureAwait(false);
        return new Frame(opcode, isLast, body);
    }

    async Task TakeLeave(byte[] body)
    {
        // The body is a two-byte code and then the reason in UTF-8; a body without a code counts
        // as a normal end.
        CloseCode = body.Length < 2 ? NormalClosure : BinaryPrimitives.ReadUInt16BigEndian(body);
        CloseReason = body.Length < 2 ? "" : Encoding.UTF8.GetString(body, 2, body.Length - 2);
        // In Closing this side has begun the farewell itself, and the server's frame is the answer
        // to it.
        if (_state == ReadyState.Open)
            await Send(Opcode.Close, CloseBody(CloseCode)).ConfigureAwait(false);
    }

    /// <summary>
    /// Sets the code before it throws, so that Run keeps it instead of 1006. Callers rely on the
    /// exception to stop reading.
    /// </summary>
    async Task Refuse(ushort code, string reason)
    {
        (CloseCode, CloseReason) = (code, reason);
        await Send(Opcode.Close, CloseBody(code)).ConfigureAwait(false);
        throw new IOException(reason);
    }

    /// <summary>
    /// The high byte comes first: 1000 becomes 0x03, 0xE8.
    /// </summary>
    static byte[] CloseBody(ushort code) => [(byte)(code >> 8), (byte)code];

    /// <summary>Sends one of the small frames that this side needs. A broken connection shows when reading.</summary>
    async Task Send(Opcode opcode, byte[] body)
    {
        // Two bytes of head, four of mask, then the body. Its length has to fit into seven bits
        // without an extension, so at most 125: a close has 2 bytes, a ping 8, and a pong repeats
        // a body that ReadFrame has limited.
        var frame = new byte[6 + body.Length];
        frame[0] = (byte)(0x80 | (int)opcode);
        frame[1] = (byte)(0x80 | body.Length);
        // The standard demands that clients mask their frames. The mask repeats every four bytes,
        // so body byte 5 is combined with mask byte 1.
        RandomNumberGenerator.Fill(frame.AsSpan(2, 4));
        for (int i = 0; i < body.Length; i++)
            frame[6 + i] = (byte)(body[i] ^ frame[2 + i % 4]);
        try
        {
            // Stands outside the inner try, so that a cancelled wait doesn't release what was
            // never taken.
            await _writing.WaitAsync(_ending.Token).ConfigureAwait(false);
            try
            {
                await _stream.WriteAsync(frame, _ending.Token).ConfigureAwait(false);
            }
            finally
            {
                _writing.Release();
            }
        }
        catch (Exception exception) when (exception is IOException or ObjectDisposedException or OperationCanceledException)
        {
        }
    }

    enum Opcode
    {
        /// <summary>
        /// These are the numbers on the wire: 0 to 2, then 8 to 10. ReadFrame takes Close and
        /// everything above it for control frames.
        /// </summary>
        Continuation, Text, Binary, Close = 8, Ping, Pong
    }

    readonly record struct Frame(Opcode Opcode, bool IsLast, byte[] Body);
}
