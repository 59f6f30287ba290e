namespace Halvane;

public enum SDKLogLevels
{
    Error, Warning, Log, Trace, None
}
