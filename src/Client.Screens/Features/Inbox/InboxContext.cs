using System.Collections.Generic;

namespace Vantro.Orvex.Inbox;

/// <summary>What the inbox lists: the service's own lists, the newest first, which change as reports come.</summary>
public class InboxContext
{
    public List<IBattleResultHeader> BattleReportHeaders { get; init; } = [];
    public List<IBattleResultHeader> HazardReportHeaders { get; init; } = [];
}
