namespace Vantro.Orvex.CameraUtils;

/// <summary>How far each section moves the picture aside.</summary>
public class SectionFrameOffsetList : SettingsAsset
{
    /// <summary>Holds for sections without one of their own.</summary>
    [Stored] public FrameOffset DefaultOffset = new();

    [Stored] public SectionFrameOffset[] FrameOffsets = [];
}
