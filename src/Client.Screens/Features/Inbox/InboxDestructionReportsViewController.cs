/*
 * Gives the shared report list its hazard reports, their capacity and their flag type, and has the
 * list filled again whenever hazard headers are received. Everything else is left to the base
 * class.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Inbox;

/// <summary>Ships that a system's hazard has destroyed.</summary>
public class InboxDestructionReportsViewController : InboxReportsViewController
{
    protected override List<IBattleResultHeader>? Headers => CanvasContext?.HazardReportHeaders;
    protected override int Capacity => BattleResultsManager.Instance.GetMaximumHazardReportHeaders();
    protected override NewFlagType NewFlag => NewFlagType.InboxHazardReports;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Hear(ref BattleResultEvents.HazardResultHeadersReceivedEvent, BattleResultsReceivedEventHandler);
    }
}
