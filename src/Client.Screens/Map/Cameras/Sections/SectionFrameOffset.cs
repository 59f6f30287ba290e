using System;
using Vantro.Client.CameraController;
using Vantro.Client.Sections;
using Vantro.Engine;

namespace Vantro.Orvex.CameraUtils;

[Serializable]
public class SectionFrameOffset
{
    [Stored] public SectionID SectionId;
    [Stored] public FrameOffset FrameOffset = new();
}
