/*
 * Makes the inbox's context from the battle and hazard headers that the battle results manager
 * holds when the section starts.
 */
namespace Vantro.Orvex.Inbox;

/// <summary>Leads to the inbox.</summary>
public class InboxDirector : SectionDirectorLoadAndShow
{
    static BattleResultsManager Battles => BattleResultsManager.Instance;

    protected override object InitializeLocalContext(SectionStorage storage) => new InboxContext
    {
        BattleReportHeaders = Battles.GetBattleReportHeaders(), HazardReportHeaders = Battles.GetHazardReportHeaders()
    };
}
