namespace Vantro.Orvex.Starbase;

/// <summary>Warns before the player's station rises to where others may attack it. Whoever comes back finds the same question.</summary>
public class LevelUpWarningDirector : SectionDirectorLoadAndShow
{
    protected override object? InitializeLocalContext(SectionStorage storage) => base.InitializeLocalContext(storage) ?? storage.GetState(MySectionId);

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        storage.SetState(MySectionId, _context);
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }
}
