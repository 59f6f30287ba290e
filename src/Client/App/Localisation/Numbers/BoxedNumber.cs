/*
 * Passes comparison, conversion and formatting on to the number that a subclass returns from
 * Value. Value is read anew on each call, so a change to the subclass's field counts from the next
 * time a text is formatted. String formatting comes in through IFormattable, that is through the
 * ToString with format and provider, which a subclass may override to write the number in its own
 * way.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>
/// A number that screens put among a text's parameters once and then change in place, so that showing a running number allocates
/// nothing. It equals plain numbers, never another box.
/// </summary>
public abstract class BoxedNumber<T> : IComparable, IComparable<T>, IEquatable<T>, IConvertible, IFormattable
    where T : struct, IComparable, IComparable<T>, IEquatable<T>, IConvertible, IFormattable
{
    protected abstract T Value { get; }

    /// <summary>
    /// Null sorts before the number; for the built-in number types anything but a plain T, even
    /// another box, throws an ArgumentException.
    /// </summary>
    public int CompareTo(object? obj) => Value.CompareTo(obj);
    public int CompareTo(T other) => Value.CompareTo(other);
    public bool Equals(T other) => Value.Equals(other);
    public override bool Equals(object? obj) => obj is T number && Equals(number);
    /// <summary>
    /// Follows the number, not the object: TextLocalizer compares these hashes to notice that a box
    /// it already holds has changed. As a dictionary key a box would be lost after such a change.
    /// </summary>
    public override int GetHashCode() => Value.GetHashCode();

    public override string? ToString() => Value.ToString();
    public string ToString(string format) => Value.ToString(format, null);
    public string ToString(IFormatProvider? provider) => Value.ToString(provider);
    public virtual string ToString(string? format, IFormatProvider? provider) => Value.ToString(format, provider);

    public TypeCode GetTypeCode() => Value.GetTypeCode();
    public bool ToBoolean(IFormatProvider? provider) => Value.ToBoolean(provider);
    public char ToChar(IFormatProvider? provider) => Value.ToChar(provider);
    public sbyte ToSByte(IFormatProvider? provider) => Value.ToSByte(provider);
    public byte ToByte(IFormatProvider? provider) => Value.ToByte(provider);
    public short ToInt16(IFormatProvider? provider) => Value.ToInt16(provider);
    public ushort ToUInt16(IFormatProvider? provider) => Value.ToUInt16(provider);
    public int ToInt32(IFormatProvider? provider) => Value.ToInt32(provider);
    public uint ToUInt32(IFormatProvider? provider) => Value.ToUInt32(provider);
    public long ToInt64(IFormatProvider? provider) => Value.ToInt64(provider);
    public ulong ToUInt64(IFormatProvider? provider) => Value.ToUInt64(provider);
    public float ToSingle(IFormatProvider? provider) => Value.ToSingle(provider);
    public double ToDouble(IFormatProvider? provider) => Value.ToDouble(provider);
    public decimal ToDecimal(IFormatProvider? provider) => Value.ToDecimal(provider);
    /// <summary>
    /// Throws as the built-in numbers do, but names the type of the box.
    /// </summary>
    public DateTime ToDateTime(IFormatProvider? provider) => throw new InvalidCastException($"Invalid cast from '{GetType().Name}' to 'DateTime'.");
    public object ToType(Type type, IFormatProvider? provider) => Value.ToType(type, provider);
}
