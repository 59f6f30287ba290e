/*
 * Makes, checks and writes the 64-bit ids of spans; TraceId builds its 128 bits from two of them.
 */
using System;
using System.Buffers.Binary;

namespace Vantro.Client.Telemetry;

/// <summary>Names a span by 8 bytes.</summary>
public readonly record struct SpanId(ulong AsUlong)
{
    public const int Length = 8;

    public static readonly SpanId Zero = default;

    public bool IsValid => AsUlong != 0;

    public static SpanId CreateRandom(Random generator)
    {
        // Next gives 0 to int.MaxValue - 1, so bits 31 and 63 stay 0. Draws of 1 and then 2 make
        // 0x0000000200000001.
        var low = (ulong)generator.Next();
        return new SpanId(low | (ulong)generator.Next() << 32);
    }

    /// <inheritdoc cref="TraceId.CopyTo"/>
    public bool CopyTo(byte[] bytes) => BinaryPrimitives.TryWriteUInt64LittleEndian(bytes, AsUlong);
}
