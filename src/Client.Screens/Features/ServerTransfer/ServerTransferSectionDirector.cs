namespace Vantro.Orvex.ServerTransfer;

public class ServerTransferSectionDirector : SectionDirectorLoadAndShow
{
    /// <summary>Seconds. Whoever looks at servers sees at once which of them close.</summary>
    const double LookAgain = 5;

    double _lastLook;

    protected override object InitializeLocalContext(SectionStorage storage) => ServerTransferManager.Instance.GetServerTransferContext(false, false);

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var context = ServerTransferManager.Instance.GetServerTransferContext(false, false);
        context.OnBackButtonClicked = OnBackButtonClickedHandler;
        _context = context;
        base.OnSectionEnterActivate(status, storage, ref answer);
        return true;
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        storage.SetState(MySectionId, _context);
        if (_context is ServerTransferContext context)
            context.OnBackButtonClicked = null;
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    protected override void OnUpdate()
    {
        if (!MySectionId.IsCurrent || Sections.IsSectionChangeInProgress || Clock.RealTime < _lastLook + LookAgain)
            return;

        _lastLook = Clock.RealTime;
        MaintenanceModeManager.Instance.FetchStatus();
    }

    void OnBackButtonClickedHandler()
    {
        if (MySectionId.IsCurrent && !SemaphoreManager.IsActive((int)SectionID.ServerTransfer))
            SectionManager.GoBack();
    }
}
