using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.IO;
using System.Net.Sockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Xunit;

namespace Orvex.Engine.Tests.Notices;

/// <summary>A message bus with, or without, a desktop that shows notifications. It notes down what it is asked for.</summary>
internal sealed class FakeBus : IDisposable
{
    private const byte Return = 2;
    private const byte Error = 3;
    private const byte Signal = 4;
    private const string Service = "org.freedesktop.Notifications";

    private readonly string _path = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
    private readonly Socket _listener = new(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
    private readonly string? _refusal;
    private readonly SemaphoreSlim _news = new(0);
    private readonly List<string> _asked = [];
    private NetworkStream? _client;
    private uint _shown;

    /// <param name="refusal">Name of the error with which each notification is answered.</param>
    public FakeBus(string? refusal = null)
    {
        _refusal = refusal;
        _listener.Bind(new UnixDomainSocketEndPoint(_path));
        _listener.Listen();
        _ = Task.Run(Serve);
    }

    public string Address => "unix:path=" + _path;

    /// <summary>Waits for the next notification, or for one that is taken back, and answers its texts.</summary>
    public async Task<string> Next()
    {
        Assert.True(await _news.WaitAsync(TimeSpan.FromMinutes(1)), "nothing came");
        lock (_asked)
        {
            var next = _asked[0];
            _asked.RemoveAt(0);
            return next;
        }
    }

    public void Click(uint notification) => Send(
        Signal, [.. Number(notification), .. Text("default")], (1, "o", "/org/freedesktop/Notifications"), (2, "s", Service), (3, "s", "ActionInvoked"),
        (7, "s", ":1.2"), (8, "g", "us"));

    public void Dispose()
    {
        _listener.Dispose();
        _client?.Dispose();
        File.Delete(_path);
        _news.Dispose();
    }

    private async Task Serve()
    {
        using var socket = await _listener.AcceptAsync();
        _client = new NetworkStream(socket);
        try
        {
            Greet();
            while (true)
            {
                Answer();
            }
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException)
        {
        }
    }

    private void Greet()
    {
        Span<byte> letter = stackalloc byte[1];
        var line = new StringBuilder();
        while (true)
        {
            _client!.ReadExactly(letter);
            line.Append((char)letter[0]);
            if (letter[0] != '\n')
            {
                continue;
            }

            var said = line.ToString().Trim('\0', '\r', '\n');
            line.Clear();
            if (said == "BEGIN")
            {
                return;
            }

            _client.Write(Encoding.ASCII.GetBytes(said.StartsWith("AUTH", StringComparison.Ordinal) ? "OK 0123456789abcdef0123456789abcdef\r\n" : "ERROR\r\n"));
        }
    }

    private void Answer()
    {
        var head = new byte[16];
        _client!.ReadExactly(head);
        var serial = BinaryPrimitives.ReadUInt32LittleEndian(head.AsSpan(8));
        var fields = new byte[(BinaryPrimitives.ReadInt32LittleEndian(head.AsSpan(12)) + 7) / 8 * 8];
        _client.ReadExactly(fields);
        var body = new byte[BinaryPrimitives.ReadInt32LittleEndian(head.AsSpan(4))];
        _client.ReadExactly(body);

        var asked = Encoding.UTF8.GetString(fields);
        if (asked.Contains("Hello") || asked.Contains("GetNameOwner"))
        {
            Send(Return, Text(asked.Contains("Hello") ? ":1.1" : ":1.2"), (5, "u", serial), (8, "g", "s"));
        }
        else if (asked.Contains("CloseNotification"))
        {
            Note("closed " + BinaryPrimitives.ReadUInt32LittleEndian(body));
        }
        else if (!asked.Contains("Notify"))
        {
            Send(Return, [], (5, "u", serial));
        }
        else if (_refusal is not null)
        {
            Send(Error, [], (4, "s", _refusal), (5, "u", serial));
        }
        else
        {
            Note(string.Join('|', Texts(body)));
            Send(Return, Number(++_shown), (5, "u", serial), (8, "g", "u"));
        }
    }

    private void Note(string what)
    {
        lock (_asked)
        {
            _asked.Add(what);
        }

        _news.Release();
    }

    /// <summary>Program, title and text; a number and a picture stand between them.</summary>
    private static IEnumerable<string> Texts(byte[] body)
    {
        var at = 0;
        var program = Read();
        at += 4;
        Read();
        return [program, Read(), Read()];

        string Read()
        {
            at = (at + 3) / 4 * 4;
            var length = BinaryPrimitives.ReadInt32LittleEndian(body.AsSpan(at));
            var text = Encoding.UTF8.GetString(body, at + 4, length);
            at += 4 + length + 1;
            return text;
        }
    }

    private void Send(byte kind, byte[] body, params (byte Code, string Type, object Value)[] fields)
    {
        var packed = new List<byte>();
        foreach (var (code, type, value) in fields)
        {
            Pad(packed, 8);
            packed.AddRange([code, 1, (byte)type[0], 0]);
            packed.AddRange(value is uint number ? Number(number) : type == "g" ? [(byte)((string)value).Length, .. Encoding.ASCII.GetBytes((string)value), 0] : Text((string)value));
        }

        List<byte> message = [(byte)'l', kind, 0, 1, .. Number((uint)body.Length), .. Number(1), .. Number((uint)packed.Count), .. packed];
        Pad(message, 8);
        message.AddRange(body);
        _client!.Write(message.ToArray());
    }

    private static void Pad(List<byte> bytes, int size)
    {
        while (bytes.Count % size != 0)
        {
            bytes.Add(0);
        }
    }

    private static byte[] Number(uint number) => BitConverter.GetBytes(number);

    private static byte[] Text(string text) => [.. Number((uint)text.Length), .. Encoding.UTF8.GetBytes(text), 0];
}
