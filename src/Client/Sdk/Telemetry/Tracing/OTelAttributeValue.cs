/*
 * Holds one of four kinds of value without boxing: text in StringValue, the rest in LongValue.
 * Readers must check Type first, as BoolValue and DoubleValue read the bits whatever the type is.
 */
using System;

namespace Vantro.Client.Telemetry;

/// <summary>A text, or 64 bits that its type explains.</summary>
public readonly record struct OTelAttributeValue(OTelAttributeType Type, string? StringValue, long LongValue)
{
    public bool BoolValue => LongValue != 0;
    /// <summary>
    /// Reinterprets the bits rather than converting the number: Long(1) read here is about
    /// 4.9E-324, not 1.
    /// </summary>
    public double DoubleValue => BitConverter.Int64BitsToDouble(LongValue);

    public static OTelAttributeValue String(string value) => new(OTelAttributeType.String, value, 0);
    public static OTelAttributeValue Bool(bool value) => new(OTelAttributeType.Bool, null, value ? 1 : 0);
    public static OTelAttributeValue Long(long value) => new(OTelAttributeType.Long, null, value);
    public static OTelAttributeValue Double(double value) => new(OTelAttributeType.Double, null, BitConverter.DoubleToInt64Bits(value));
}
