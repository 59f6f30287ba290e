using System;
using System.Globalization;
using System.IO;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;

namespace Orvex.LocalServer.Control;

internal sealed class Flip(Faults faults, ServerLog log, Random dice) : FaultCommand(faults)
{
    private const string Bare = "bare";

    public override string Usage =>
        $"flip PATH {Chance.Usage} [{Bare}] - damages up to one byte in a hundred of the true reply, and keeps its length and tag; \"{Bare}\" leaves out the digest that betrays it";

    protected override Func<HttpContext, Task<bool>> Effect(ReadOnlySpan<string> words)
    {
        var isBare = !words.IsEmpty && words[^1] == Bare;
        var numbers = isBare ? words[..^1] : words;
        var chance = new Chance(numbers.IsEmpty ? [dice.Next().ToString(CultureInfo.InvariantCulture)] : numbers);
        return context =>
        {
            if (chance.Meets(context) is { } random)
            {
                context.Response.Body = new Damaging(context.Response, random, isBare);
                log.Note($"{context.Request.Path} damaged");
            }

            return Task.FromResult(false);
        };
    }

    private sealed class Damaging(HttpResponse response, Random random, bool isBare) : Stream
    {
        private readonly Stream _inner = response.Body;

        public override bool CanRead => false;
        public override bool CanSeek => false;
        public override bool CanWrite => true;
        public override long Length => throw new NotSupportedException();
        public override long Position { get => throw new NotSupportedException(); set => throw new NotSupportedException(); }

        public override void Flush() => _inner.Flush();

        public override Task FlushAsync(CancellationToken cancellation) => _inner.FlushAsync(cancellation);

        public override int Read(byte[] buffer, int offset, int count) => throw new NotSupportedException();

        public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

        public override void SetLength(long value) => throw new NotSupportedException();

        public override void Write(byte[] buffer, int offset, int count) => _inner.Write(Damage(buffer.AsSpan(offset, count)));

        public override Task WriteAsync(byte[] buffer, int offset, int count, CancellationToken cancellation) =>
            _inner.WriteAsync(Damage(buffer.AsSpan(offset, count)), cancellation).AsTask();

        public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancellation = default) =>
            _inner.WriteAsync(Damage(buffer.Span), cancellation);

        private byte[] Damage(ReadOnlySpan<byte> sound)
        {
            if (isBare)
            {
                response.Headers.Remove("Content-Digest");
            }

            var damaged = sound.ToArray();
            for (var left = damaged.Length == 0 ? 0 : random.Next(damaged.Length / 100 + 1) + 1; left > 0; left--)
            {
                damaged[random.Next(damaged.Length)] ^= (byte)random.Next(1, 256);
            }

            return damaged;
        }
    }
}
