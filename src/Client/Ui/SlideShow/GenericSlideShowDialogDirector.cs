/*
 * Opens the slide show with a SlideShowDialogContext taken from the trigger or from the section's
 * stored state. The exit check finds it and refuses the change without one; InitializeLocalContext
 * then only hands that field over, so the check has to run before it.
 */
namespace Vantro.Client.UI;

/// <summary>Leads into a slide show, if somebody says which one.</summary>
public class GenericSlideShowDialogDirector : SectionDirectorLoadAndShow
{
    SlideShowDialogContext? _slideShowDialogContext;

    protected override object? InitializeLocalContext(SectionStorage storage) => _slideShowDialogContext;

    protected override void ReleaseLocalContext()
    {
        _slideShowDialogContext = null;
        base.ReleaseLocalContext();
    }

    protected override bool OnSectionExitCheckIfPreviousOkToLeave(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionExitCheckIfPreviousOkToLeave(status, storage, ref answer);
        // The stored state is consulted only when there are no trigger arguments. Arguments of
        // another type end in null and refuse the section.
        _slideShowDialogContext = (storage.LastTriggerArgs ?? storage.GetState(SectionID.SlideShowDialog)) as SlideShowDialogContext;
        answer = _slideShowDialogContext == null ? CheckFeedback.NotOk : CheckFeedback.Ok;
        return _slideShowDialogContext != null;
    }

    protected override SectionID GoBackBehaviour(SectionStatus status, SectionNavHistory history)
    {
        var context = _loadAndShow == null ? null : _loadAndShow.Context as SlideShowDialogContext;
        // Without a context the list is emptied, so that no skips of an earlier show remain.
        BackLogicSkipSectionIds = context == null ? [] : [.. context.SectionsToSkipOnBack];
        if (context == null)
            Debug.LogError("Context for GenericSlideShowDialogDirector should never be null", this);
        return base.GoBackBehaviour(status, history);
    }
}
