namespace Vantro.Orvex.ObjectViewer;

/// <summary>The question about a course as a dialog. Any answer closes it, and so does a change of section.</summary>
public class CoursePromptPopupViewController : ViewController<CoursePromptPopupDataContext>, IDataContextProvider
{
    [Stored] CoursePromptPopupWidget _coursePromptPopupWidget;
    [Stored] BackButtonViewController _backButtonViewController;

    protected override void OnDidBindCanvasContext()
    {
        m_context.OnSelection = m_context.OnSelection - OnSelectionEventHandler + OnSelectionEventHandler;
        _coursePromptPopupWidget.BindDataContext(this, m_context);
    }

    protected override void AboutToShow()
    {
        Hear(ref _backButtonViewController.OnBackButtonClicked, OnBackButtonClickedEventHandler);

        Hear(ref Sections.OnLeaveSection, OnLeaveSection);
    }

    protected override void AboutToHide()
    {
        if (m_context != null)
            m_context.OnSelection -= OnSelectionEventHandler;
        _coursePromptPopupWidget.ReleaseDataContext();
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
