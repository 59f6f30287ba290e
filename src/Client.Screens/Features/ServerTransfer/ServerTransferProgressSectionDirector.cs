namespace Vantro.Orvex.ServerTransfer;

/// <summary>Entered when the platform has agreed to the move, and left only by the new start of the game.</summary>
public class ServerTransferProgressSectionDirector : SectionDirectorLoadAndShow
{
    protected override object InitializeLocalContext(SectionStorage storage) =>
        (storage.LastTriggerArgs ?? storage.GetState(MySectionId)) as ServerTransferContext ?? ServerTransferManager.Instance.GetServerTransferContext(false, false);

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterPrepareActivate(status, storage, ref answer);
        Hub.FrameSectionManager.TriggerCloseFrameSection();
        return Say(CheckFeedback.Ok, ref answer);
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterActivate(status, storage, ref answer);
        ServerTransferManager.Instance.StartPollForProgress();
        return Say(CheckFeedback.Ok, ref answer);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (base.OnSectionExitSleepOrDrop(status, storage, ref answer))
            storage.SetState(MySectionId, _context);
        return true;
    }
}
