using System;
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Orvex.CameraUtils;

/// <summary>Moves the picture aside where a section's panels cover it, whenever the camera changes its view.</summary>
public class SectionCameraOffsetController : OffsetController
{
    [Stored] SectionFrameOffsetList _sectionFrameOffsets;

    public static FrameOffset GetOffsetForSection(SectionFrameOffsetList offsets, SectionID sectionId) =>
        Array.Find(offsets.FrameOffsets, entry => entry.SectionId == sectionId)?.FrameOffset ?? offsets.DefaultOffset;

    public override void EnableCameraOffset(bool enable) => Rig.SetFrameOffset(enable
        ? GetOffsetForSection(_sectionFrameOffsets, SectionManager.Current) : _sectionFrameOffsets.DefaultOffset);

    protected override void OnCreated() => Rig.WillStartTransitionEvent += OnTransition;

    void OnTransition(Transition? transition, int requestId)
    {
        var sections = Hub.SectionManager;
        var section = sections.IsSectionChangeInProgress ? sections.Activation.NextSection : sections.CurrentSection;
        Rig.SetFrameOffset(GetOffsetForSection(_sectionFrameOffsets, section));
    }
}
