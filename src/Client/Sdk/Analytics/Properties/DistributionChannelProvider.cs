namespace Halvane;

public class DistributionChannelProvider
{
    public string DistributionChannelValue { get; } = DistributionChannel.Google.Value;
}
