namespace Vantro.Orvex.Bookmarks;

/// <summary>Leads to a screen of the bookmarks. Whoever comes back to it finds what it showed, and whoever comes by a link finds the list.</summary>
public class BookmarksDirector : SectionDirectorLoadAndShow
{
    protected override object? InitializeLocalContext(SectionStorage storage) =>
        storage.LastTriggerArgs ?? storage.GetState(MySectionId) ?? (MySectionId == SectionID.Bookmarks_Main ? BookmarksManager.Instance.Context : null);

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        storage.SetState(MySectionId, _context);
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }
}
