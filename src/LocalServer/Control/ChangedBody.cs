using System;
using System.IO;
using System.Threading;
using System.Threading.Tasks;

namespace Orvex.LocalServer.Control;

/// <summary>A stream that changes the body of a reply on its way out, for faults on demand.</summary>
/// <param name="inner">The way out.</param>
/// <param name="change">Headers can still be changed when it is first asked.</param>
internal sealed class ChangedBody(Stream inner, Func<ReadOnlySpan<byte>, byte[]> change) : Stream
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

    public override void Write(byte[] buffer, int offset, int count) => inner.Write(change(buffer.AsSpan(offset, count)));

    public override Task WriteAsync(byte[] buffer, int offset, int count, CancellationToken cancellation) =>
        inner.WriteAsync(change(buffer.AsSpan(offset, count)), cancellation).AsTask();

    public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancellation = default) =>
        inner.WriteAsync(change(buffer.Span), cancellation);
}
