/*
 * Makes an inbox with four battles and one hazard report for a sample. Header builds them all as
 * journal entries between the local player and a marauder, then turns them into report headers
 * with the app's real services. Those services must therefore be registered, with a local profile
 * and at least one hull loaded.
 */
using System.Linq;

namespace Vantro.Orvex.Inbox;

public sealed class InboxMainViewControllerSample : ScreenSample
{
    public override object Make() => new InboxContext
    {
        BattleReportHeaders = [Header(1, BattleType.FLEET, true), Header(2, BattleType.FLEET, false), Header(3, BattleType.BASE, false), Header(5, BattleType.ARMADA_MARAUDER, true)],
        HazardReportHeaders = [Header(4, BattleType.HAZARD, false)]
    };

    /// <summary>
    /// The id is also the age in hours, so ascending ids put the newest report first.
    /// </summary>
    static BattleResultHeader Header(long id, BattleType type, bool isWon)
    {
        var services = Hub.App.Services;
        var me = new JournalFleetSummary { UserId = services.GetRequiredService<UserProfileService>().GetLocalUserProfile()!.UserId, FleetId = 1, DeployedFleetType = DeployedFleetType.Player, FinalShipHps = [0, 664, 720] };
        var hostile = new JournalFleetSummary
        {
            UserId = "mar_1_1", FleetId = 2, DeployedFleetType = DeployedFleetType.Marauder, FleetRefIds = new IdRefs { LocaId = 7007 },
            HullIds = [services.GetRequiredService<SpecService>().HullIds.First()], FleetDataType = type == BattleType.BASE ? FleetDataType.STARBASE : FleetDataType.DEPLOYED_FLEET
        };
        // The initiator wins every time, so a win or loss is made by who stands first among the
        // fleets: the player for a win, the marauder for a loss.
        var header = new JournalHeader
        {
            ID = id, BattleType = type, BattleStartTime = DateTimeUtils.UtcNow.AddHours(-id), FleetSummaries = isWon ? [me, hostile] : [hostile, me], InitiatorWins = true,
            HazardInfo = type == BattleType.HAZARD ? new HazardInfo { SystemId = (int)services.GetRequiredService<StarbaseService>().GetStarbaseAddress().System } : null
        };
        // Won reports are marked new and lost ones read, so the sample shows both states.
        return new BattleResultHeader(header, services.GetRequiredService<UserProfileService>(), services.GetRequiredService<DeploymentService>(), services.GetRequiredService<SpecService>(),
            services.GetRequiredService<AllianceServerService>())
        { IsNew = isWon };
    }
}
