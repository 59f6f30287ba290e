namespace Vantro.Client.CameraController;

/// <summary>By how much a picture's width is divided.</summary>
public enum DownsampleFactor
{
    FullRes = 1,
    Half = 2,
    Quarter = 4,
    Six = 6,
    Eight = 8,
}
