namespace Vantro.Engine;

public enum RuntimePlatform
{
    Windows,
    MacOS,
    Linux,
}
