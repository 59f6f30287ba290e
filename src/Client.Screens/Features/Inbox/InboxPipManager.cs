/*
 * Counts unread reports for the pips. Whichever report has changed, the counts are made afresh
 * from the manager's full lists, so they can't drift.
 */
using System.Linq;

namespace Vantro.Orvex.Notifications;

/// <summary>Reports that the player hasn't read.</summary>
public class InboxPipManager : PipTypeManager
{
    static BattleResultsManager Battles => BattleResultsManager.Instance;

    public override void Initialize() => Hear(ref BattleResultEvents.NewStateChangedEvent, NewStateChangedEventHandler);

    static void NewStateChangedEventHandler(IBattleResultHeader header)
    {
        var battles = Battles.GetBattleReportHeaders().FindAll(static report => report.IsNew);
        PipType.InboxBattleReports.SetCount(battles.Count);
        // A part of the battles counted above: an armada battle counts here even when it isn't
        // player versus player.
        PipType.InboxBattleReportsPvPOnly.SetCount(battles.Count(static report => report.IsPlayerVersusPlayer || report.IsArmadaBattle));
        PipType.InboxHazardReports.SetCount(Battles.GetHazardReportHeaders().Count(static report => report.IsNew));
    }
}
