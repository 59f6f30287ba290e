namespace Vantro.Client.CameraController;

/// <summary>The number by which a picture's width is divided.</summary>
public enum DownsampleFactor
{
    FullRes = 1,
    Half = 2,
    Quarter = 4,
    Six = 6,
    Eight = 8,
}
