using System.Linq;
using Vantro.Client.Core;
using Vantro.Orvex.BattleResults;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Notifications;

/// <summary>Reports that the player hasn't read.</summary>
public class InboxPipManager : IPipTypeManager
{
    public void Initialize() => BattleResultEvents.NewStateChangedEvent += NewStateChangedEventHandler;

    public void Clear() => BattleResultEvents.NewStateChangedEvent -= NewStateChangedEventHandler;

    static void NewStateChangedEventHandler(IBattleResultHeader header)
    {
        var battles = BattleResultsManager.Instance.GetBattleReportHeaders().FindAll(static report => report.IsNew);
        Set(PipType.InboxBattleReports, battles.Count);
        Set(PipType.InboxBattleReportsPvPOnly, battles.Count(static report => report.IsPlayerVersusPlayer || report.IsArmadaBattle));
        Set(PipType.InboxHazardReports, BattleResultsManager.Instance.GetHazardReportHeaders().Count(static report => report.IsNew));
    }

    static void Set(PipType type, int count) => Hub.PipManager.SetPipCount(type, count, PipNotificationIconType.Number);
}
