using System;

namespace Vantro.Orvex.CameraUtils;

[Serializable]
public class SectionFrameOffset
{
    [Stored] public SectionID SectionId;
    [Stored] public FrameOffset FrameOffset = new();
}
