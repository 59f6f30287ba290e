namespace Halvane;

public record DistributionChannel(string Value)
{
    public static DistributionChannel Google => new("google");
}
