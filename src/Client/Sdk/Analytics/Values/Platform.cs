namespace Halvane;

public record Platform(string Value)
{
    public static Platform Android => new("android");
}
