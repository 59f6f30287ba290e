using Vantro.Client.Sections;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.ServerTransfer;

public class ServerTransferSectionDirector : SectionDirectorLoadAndShow
{
    protected override object InitializeLocalContext(SectionStorage storage) => new ServerTransferContext();
}

/// <summary>Entered when the platform has agreed to the move, and left only by the new start of the game.</summary>
public class ServerTransferProgressSectionDirector : SectionDirectorLoadAndShow
{
    protected override object InitializeLocalContext(SectionStorage storage) => ServerTransferManager.Instance;

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterActivate(status, storage, ref answer);
        ServerTransferManager.Instance.StartPollForProgress();
        return Say(CheckFeedback.Ok, ref answer);
    }
}
