namespace Vantro.Engine;

/// <summary>A film among the assets.</summary>
public sealed class VideoClip(byte[] data) : EngineObject
{
    public byte[] Data { get; } = data;
}
