using Vantro.Client.Animation;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>The question about a course as a dialog. Any answer closes it, and so does a change of section.</summary>
public class CoursePromptPopupViewController : ViewController<CoursePromptPopupDataContext>, IDataContextProvider
{
    const int NoToll = 0;
    const int HasToll = 1;
    const int Recall = 2;

    [Stored(Optional = true)] CoursePromptPopupWidget? _coursePromptPopupWidget;
    [Stored(Optional = true)] BackButtonViewController? _backButtonViewController;
    [Stored(Optional = true)] Animator? _animator;

    AnimatorParameterInfo _hasTollParameterInfo;
    AnimatorParameterInfo _hasInstantWarpParameterInfo;

    protected override void OnCreated()
    {
        base.OnCreated();
        _hasTollParameterInfo = new AnimatorParameterInfo(_animator, "hasToll");
        _hasInstantWarpParameterInfo = new AnimatorParameterInfo(_animator, "hasInstant");
    }

    protected override void OnDidBindCanvasContext()
    {
        m_context.OnSelection = m_context.OnSelection - OnSelectionEventHandler + OnSelectionEventHandler;
        base.OnDidBindCanvasContext();
        if (_coursePromptPopupWidget != null)
            _coursePromptPopupWidget.BindDataContext(this, m_context);
    }

    protected override void AboutToShow()
    {
        base.AboutToShow();
        if (_backButtonViewController != null)
        {
            _backButtonViewController.OnBackButtonClicked -= OnBackButtonClickedEventHandler;
            _backButtonViewController.OnBackButtonClicked += OnBackButtonClickedEventHandler;
        }

        Sections.OnLeaveSection += OnLeaveSection;
        if (CanvasContext?.CourseData is not { } course)
            return;

        _animator.SetParameter(_hasInstantWarpParameterInfo, m_context.HasInstantWarp);
        _animator.SetParameter(_hasTollParameterInfo, course.HasToll ? HasToll : course.IsRecallCourse ? Recall : NoToll);
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        Sections.OnLeaveSection -= OnLeaveSection;
        if (m_context != null)
            m_context.OnSelection -= OnSelectionEventHandler;
        if (_coursePromptPopupWidget != null)
            _coursePromptPopupWidget.ReleaseDataContext();
        if (_backButtonViewController != null)
            _backButtonViewController.OnBackButtonClicked -= OnBackButtonClickedEventHandler;
    }

    void OnSelectionEventHandler(int outcome) => canvasController.Hide();

    bool OnBackButtonClickedEventHandler()
    {
        m_context?.OnSelection?.Invoke(CoursePromptOutcomes.Dismiss);
        return true;
    }

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        canvasController.Hide();
        return CheckFeedback.Ok;
    }
}
