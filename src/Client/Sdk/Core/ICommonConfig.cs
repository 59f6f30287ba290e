namespace Halvane;

public interface ICommonConfig
{
    string BuildType { get; }
    string AppKey { get; }
    string ApiKey { get; }
    string NonMobileBundleId { get; }
}
