namespace Vantro.Orvex.AssetViewer;

/// <summary>The shape of the place where a picture will be seen.</summary>
public enum FrameProviderType
{
    Narrow, Wide, Portrait
}
