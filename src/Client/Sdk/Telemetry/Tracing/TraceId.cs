using System;
using System.Buffers.Binary;

namespace Vantro.Client.Telemetry;

/// <summary>Names a trace by 16 bytes.</summary>
public readonly record struct TraceId(ulong Low, ulong High)
{
    public const int Length = 2 * SpanId.Length;

    public static readonly TraceId Zero = default;

    public static TraceId CreateRandom(Random generator) => new(SpanId.CreateRandom(generator).AsUlong, SpanId.CreateRandom(generator).AsUlong);

    /// <summary>False, and nothing is written, when there is no room.</summary>
    public bool CopyTo(byte[] bytes) =>
        bytes.Length >= Length && BinaryPrimitives.TryWriteUInt64LittleEndian(bytes, Low) &&
        BinaryPrimitives.TryWriteUInt64LittleEndian(bytes.AsSpan(SpanId.Length), High);
}
