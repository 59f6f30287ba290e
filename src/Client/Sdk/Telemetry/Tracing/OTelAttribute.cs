/*
 * Pairs a key with a typed value; each factory passes its argument to the OTelAttributeValue
 * factory of the same name, which sets the matching type tag.
 */
namespace Vantro.Client.Telemetry;

public readonly record struct OTelAttribute(string Key, OTelAttributeValue Value)
{
    public static OTelAttribute String(string key, string value) => new(key, OTelAttributeValue.String(value));
    public static OTelAttribute Bool(string key, bool value) => new(key, OTelAttributeValue.Bool(value));
    public static OTelAttribute Long(string key, long value) => new(key, OTelAttributeValue.Long(value));
    public static OTelAttribute Double(string key, double value) => new(key, OTelAttributeValue.Double(value));
}
