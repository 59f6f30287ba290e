namespace Halvane;

public record BuildTarget(string Value)
{
    public static BuildTarget Android => new("android");
}
