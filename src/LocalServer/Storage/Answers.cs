using System;
using System.Security.Cryptography;
using System.Text;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Storage;

/// <summary>
/// The replies of requests that changed something. A client that got none sends the same request again and gets the first reply.
/// </summary>
internal sealed class Answers
{
    private static readonly TimeSpan s_kept = TimeSpan.FromDays(1);

    private readonly Database _database;
    private readonly ServerClock _clock;

    public Answers(Database database, ServerClock clock)
    {
        (_database, _clock) = (database, clock);
        _database.Table("first_reply (id text primary key, status int, type text, etag text, body blob, given text) without rowid");
        _database.Run($"create index if not exists first_reply_given on first_reply (given)");
        if (_database.One($"select max(given) from first_reply", row => row[0] as string) is { } latest)
        {
            _clock.GoOnFrom(WireTime.Read(latest));
        }
    }

    public Reply? Find(string request) => _database.One(
        $"select status, type, etag, body from first_reply where id = {Id(request)}",
        row => new Reply(row.GetInt32(0), row[1] as string, Open(request, (byte[])row[3])) { ETag = row[2] as string });

    public void Keep(string request, Reply reply)
    {
        _database.Run($"delete from first_reply where given < {WireTime.Write(_clock.Now - s_kept)}");
        _database.Run($"""
            insert into first_reply (id, status, type, etag, body, given)
            values ({Id(request)}, {reply.Status}, {reply.ContentType}, {reply.ETag}, {Seal(request, reply.Body.Span)}, {WireTime.Write(_clock.Now)})
            """);
    }

    // Replies hold passwords and session ids. They are sealed with the request's own random id, of which only a hash is stored.
    private static string Id(string request) => Convert.ToHexStringLower(Key("id", request));

    private static byte[] Key(string use, string request) => SHA256.HashData(Encoding.UTF8.GetBytes(use + " " + request));

    private static byte[] Seal(string request, ReadOnlySpan<byte> body)
    {
        var packet = new byte[AesGcm.TagByteSizes.MaxSize + body.Length];
        using var cipher = Cipher(request);
        cipher.Encrypt(Nonce, body, packet.AsSpan(AesGcm.TagByteSizes.MaxSize), packet.AsSpan(0, AesGcm.TagByteSizes.MaxSize));
        return packet;
    }

    private static byte[] Open(string request, byte[] packet)
    {
        var body = new byte[packet.Length - AesGcm.TagByteSizes.MaxSize];
        using var cipher = Cipher(request);
        cipher.Decrypt(Nonce, packet.AsSpan(AesGcm.TagByteSizes.MaxSize), packet.AsSpan(0, AesGcm.TagByteSizes.MaxSize), body);
        return body;
    }

    // A key seals one reply only, so the nonce may stay the same.
    private static ReadOnlySpan<byte> Nonce => new byte[12];

    private static AesGcm Cipher(string request) => new(Key("body", request), AesGcm.TagByteSizes.MaxSize);
}
