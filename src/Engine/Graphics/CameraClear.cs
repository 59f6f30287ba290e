namespace Vantro.Engine;

/// <summary>What a camera wipes before it draws.</summary>
public enum CameraClear
{
    Sky,
    Color,
    Depth,
    Nothing,
}
