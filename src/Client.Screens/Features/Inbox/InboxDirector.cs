using Vantro.Client.Sections;
using Vantro.Orvex.BattleResults;

namespace Vantro.Orvex.Inbox;

/// <summary>Leads to the inbox.</summary>
public class InboxDirector : SectionDirectorLoadAndShow
{
    protected override object InitializeLocalContext(SectionStorage storage) => new InboxContext
    {
        BattleReportHeaders = BattleResultsManager.Instance.GetBattleReportHeaders(), HazardReportHeaders = BattleResultsManager.Instance.GetHazardReportHeaders()
    };
}
