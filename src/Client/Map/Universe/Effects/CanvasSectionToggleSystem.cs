/*
 * Enables a canvas when its section is the next one and disables it otherwise, by noting the right
 * phase of entering or leaving and switching in the following Update.
 */
namespace Vantro.Client.Core.Systems;

/// <summary>Shows a canvas in one section only.</summary>
public class CanvasSectionToggleSystem : RuntimeSystem
{
    [Stored] SectionID _targetSection;
    [Stored] CanvasVariable _targetCanvas = null!;

    /// <summary>The next update switches the canvas.</summary>
    bool _trigger;

    static SectionManager Sections => Hub.SectionManager;

    public override void Initialize()
    {
        Hear(ref Sections.OnEnterSection, OnEnterSection);
        Hear(ref Sections.OnLeaveSection, OnLeaveSection);
    }

    public SectionManager.CheckFeedback OnEnterSection(SectionStatus status, SectionManager.SectionEnterPhases phase, SectionStorage storage) =>
        Note(phase == SectionManager.SectionEnterPhases._03_ActivateSection);

    public SectionManager.CheckFeedback OnLeaveSection(SectionStatus status, SectionManager.SectionLeavePhases phase, SectionStorage storage) =>
        Note(phase == SectionManager.SectionLeavePhases._02_Deactivate);

    public override void Update()
    {
        // The canvas is tested again, as it may have gone since the phase was noted.
        if (_trigger && _targetCanvas.Value != null)
            _targetCanvas.Value.Enabled = Sections.Activation.NextSection == _targetSection;
        // Cleared even when nothing was switched, so a canvas that appears later waits for the
        // next section change.
        _trigger = false;
    }

    SectionManager.CheckFeedback Note(bool isMoment)
    {
        if (isMoment)
            _trigger = _targetCanvas.Value != null;
        // Returned in every phase, whether or not it was noted.
        return SectionManager.CheckFeedback.Ignore;
    }
}
