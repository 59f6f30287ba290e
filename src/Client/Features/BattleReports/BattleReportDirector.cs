#nullable enable
using Vantro.Client.Sections;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.Combat;

/// <summary>Who comes back from elsewhere finds the report that he left.</summary>
public class BattleReportDirector : SectionDirectorLoadAndShow
{
    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        storage.SetState(MySectionId, _context);
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }
}
