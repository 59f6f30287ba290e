using System;
using System.Collections.Generic;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Storage;

/// <summary>Keeps the replies of requests that changed something. A client that got none sends the same request again and gets the first reply.</summary>
internal sealed class Answers
{
    /// <summary>Bytes of all of them. Or whoever gives orders without a pause would fill the disk.</summary>
    public const long Most = 32 * 1024 * 1024;

    /// <summary>What is left of them when there were more.</summary>
    private const long Kept = Most - MorePatience;

    /// <summary>Two or three replies. Whoever has less keeps them, also where very many have some.</summary>
    private const long LeastShare = 16 * 1024;

    /// <summary>Bytes to come before all are looked through again: with many players there may still be too many.</summary>
    private const long MorePatience = 8 * 1024 * 1024;

    /// <summary>What a row takes beside the reply.</summary>
    private const int RowSize = 200;

    private static readonly TimeSpan s_kept = TimeSpan.FromDays(1);

    private readonly Database _database;
    private readonly ServerClock _clock;

    /// <summary>Never too small: replies that grew old, or whose request failed after all, still count.</summary>
    private long _size;
    private long _enough = Most;

    public Answers(Database database, ServerClock clock)
    {
        (_database, _clock) = (database, clock);
        _database.Table(
            "first_reply (id text primary key, status int, type text, etag text, body blob, given text, session text default '', size int default 0, machine_time text default '') without rowid",
            "update first_reply set size = length(body)");
        _database.Run($"create index if not exists first_reply_given on first_reply (given)");
        _database.Run($"create index if not exists first_reply_session on first_reply (session, given, size)");
        _size = Measure();
        if (Latest() is ({ } given, var machineTime))
        {
            _clock.GoOnFrom(given, machineTime ?? given);
        }
    }

    public Reply? Find(string request) => _database.One(
        $"select status, type, etag, body from first_reply where id = {Id(request)}",
        row => new Reply(row.GetInt32(0), row[1] as string, Open(request, (byte[])row[3])) { ETag = row[2] as string });

    /// <param name="owner">Whose request it was. Where there are too many, those who have most lose their oldest.</param>
    public void Keep(string request, Reply reply, string owner = "")
    {
        var body = Seal(request, reply.Body.Span);
        _database.Run($"delete from first_reply where given < {WireTime.Write(_clock.Now - s_kept)}");
        _database.Run($"""
            insert into first_reply (id, status, type, etag, body, given, session, size, machine_time)
            values ({Id(request)}, {reply.Status}, {reply.ContentType}, {reply.ETag}, {body}, {WireTime.Write(_clock.Now)}, {owner}, {body.Length + RowSize},
                {WireTime.Write(_clock.MachineTime)})
            """);
        _size += body.Length + RowSize;
        if (_size > _enough)
        {
            MakeRoom();
        }
    }

    /// <summary>A player on a slow line needs one of his last replies, and these stay.</summary>
    private void MakeRoom()
    {
        var share = Math.Max(LeastShare, Share(_database.All($"select sum(size) from first_reply group by session order by 1", static row => row.GetInt64(0))));
        _database.Run($"""
            delete from first_reply where id in (
                select id from (select id, sum(size) over (partition by session order by given desc, id) - size as newer from first_reply) where newer >= {share})
            """);
        _size = Measure();
        _enough = Math.Max(Most, _size + MorePatience);
    }

    /// <summary>How much each may keep so that those who have less keep all.</summary>
    /// <param name="sizes">What each has, the least first.</param>
    private static long Share(List<long> sizes)
    {
        var left = Kept;
        for (var i = 0; i < sizes.Count; i++)
        {
            var share = left / (sizes.Count - i);
            if (sizes[i] > share)
            {
                return share;
            }

            left -= sizes[i];
        }

        return Kept;
    }

    private long Measure() => _database.One($"select ifnull(sum(size), 0) from first_reply", static row => row.GetInt64(0));

    /// <summary>When the newest was given, also by the machine's clock. All are of one day: where the first is much later than the second, its time is damaged.</summary>
    private (DateTime? Given, DateTime? MachineTime) Latest()
    {
        var times = _database.All($"select given, machine_time from first_reply order by given desc limit 2",
            static row => (Given: WireTime.TryRead(row.GetString(0)), MachineTime: WireTime.TryRead(row.GetString(1))));
        return times is [var first, { Given: not null } second] && !(first.Given - second.Given <= s_kept) ? second : times.FirstOrDefault();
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
