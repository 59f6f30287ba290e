namespace Vantro.Client.Sections;

/// <summary>Shows the last message again when it is entered without one.</summary>
public class InterstitialDirector : SectionDirectorLoadAndShow
{
    protected override object? InitializeLocalContext(SectionStorage storage) => storage.LastTriggerArgs ?? storage.GetState(MySectionId);

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        storage.SetState(MySectionId, _context);
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }
}
