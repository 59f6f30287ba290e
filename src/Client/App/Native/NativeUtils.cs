namespace Vantro.Client.Core;

/// <summary>The device that the client runs on.</summary>
public static class NativeUtils
{
    public static INativeUtils Instance { get; } = new StandaloneUtils();
}
