using System.Collections;

namespace Vantro.Client.UI;

/// <summary>Shows a word for a moment. A change of section takes it away at once, unless it was said while that change was under way.</summary>
public class TransientBoxViewController : ViewController<TransientBoxContext>
{
    [Stored] VisibilityController _visibilityController;
    [Stored] TextLocalizer _label;
    [Stored] float _timeToStayVisible = 2;

    bool _saidWhileLeaving;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (canvasController != null)
            canvasController.DidHideEvent += OnDidHide;
    }

    protected override void AboutToShow()
    {
        if (CanvasContext == null)
            return;

        _saidWhileLeaving = Sections.IsSectionChangeInProgress;
        Sections.OnLeaveSection += OnLeaveSection;
        Say();
    }

    /// <summary>The next word takes the place of one that is still there.</summary>
    protected override void OnDidBindCanvasContext()
    {
        if (canvasController.Visible)
            Say();
    }

    protected override void AboutToHide() => StopAllRoutines();

    void Say()
    {
        m_context.ShowSoundEvent.Post();
        _label.SetContext(m_context.Message.Message);
        StopAllRoutines();
        StartRoutine(HideLater());
    }

    IEnumerator HideLater()
    {
        yield return _timeToStayVisible;
        canvasController.Hide();
    }

    void OnDidHide(IVisibilityHandler screen, object? context)
    {
        if (context is TransientBoxContext box)
            box.HideSoundEvent.Post();
        Sections.OnLeaveSection -= OnLeaveSection;
    }

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        _saidWhileLeaving &= phase != SectionLeavePhases._01_CheckingIfOkToLeave;
        if (_saidWhileLeaving)
            return CheckFeedback.Ignore;

        _visibilityController.Force = true;
        canvasController.Hide(true);
        return CheckFeedback.Ignore;
    }
}
