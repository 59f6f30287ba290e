namespace Halvane;

public record AdvertisingType(string Value)
{
    public static AdvertisingType AAID => new("AAID");
}
