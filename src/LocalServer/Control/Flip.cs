using System;
using System.IO;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;

namespace Orvex.LocalServer.Control;

internal sealed class Flip(Faults faults, Random dice) : FaultCommand(faults)
{
    public override string Usage => "flip PATH [SEED] - damages one byte in a hundred of the true reply, and keeps its length and tag";

    protected override Func<HttpContext, Task<bool>> Effect(ReadOnlySpan<string> words)
    {
        var random = words.IsEmpty ? new Random(dice.Next()) : new Random(int.Parse(words[0]));
        return context =>
        {
            context.Response.Body = new Damaging(context.Response.Body, random);
            return Task.FromResult(false);
        };
    }

    private sealed class Damaging(Stream inner, Random random) : Stream
    {
        public override bool CanRead => false;
        public override bool CanSeek => false;
        public override bool CanWrite => true;
        public override long Length => throw new NotSupportedException();
        public override long Position { get => throw new NotSupportedException(); set => throw new NotSupportedException(); }

        public override void Flush() => inner.Flush();

        public override Task FlushAsync(CancellationToken cancellation) => inner.FlushAsync(cancellation);

        public override int Read(byte[] buffer, int offset, int count) => throw new NotSupportedException();

        public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

        public override void SetLength(long value) => throw new NotSupportedException();

        public override void Write(byte[] buffer, int offset, int count) => inner.Write(Damage(buffer.AsSpan(offset, count)));

        public override Task WriteAsync(byte[] buffer, int offset, int count, CancellationToken cancellation) =>
            inner.WriteAsync(Damage(buffer.AsSpan(offset, count)), cancellation).AsTask();

        public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancellation = default) =>
            inner.WriteAsync(Damage(buffer.Span), cancellation);

        private byte[] Damage(ReadOnlySpan<byte> sound)
        {
            var damaged = sound.ToArray();
            for (var left = damaged.Length == 0 ? 0 : damaged.Length / 100 + 1; left > 0; left--)
            {
                damaged[random.Next(damaged.Length)] ^= (byte)random.Next(1, 256);
            }

            return damaged;
        }
    }
}
