namespace Orvex.Build.Readers;

enum ValueKind { Scalar, Enum, Object, Struct, List, Array, Map }

/// <summary>What stands behind a key: a scalar, a declared type, or a list, array or map of further values.</summary>
sealed record ValueType(ValueKind Kind, string CSharp, string DisplayName)
{
    public ValueType? Key { get; init; }
    public ValueType? Element { get; init; }
    public RecordType? Record { get; init; }
}
