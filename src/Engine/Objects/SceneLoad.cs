namespace Vantro.Engine;

/// <summary>A scene on its way.</summary>
public sealed class SceneLoad : IWait
{
    public Scene? Scene { get; internal set; }

    public float Progress { get; internal set; }

    public bool IsDone { get; internal set; }

    public string? Error { get; internal set; }

    public bool KeepWaiting => !IsDone;
}
