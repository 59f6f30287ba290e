namespace Vantro.Orvex.Notifications;

public static class PipTypeExtensions
{
    /// <summary>What the badge shows from now on; it goes with 0.</summary>
    public static void SetCount(this PipType type, long count, PipNotificationIconType icon = PipNotificationIconType.Number) =>
        Hub.PipManager.SetPipCount(type, count, icon);

    /// <summary>Gifts, prizes, messages, calls and finished work make a badge red. What one merely could buy or improve doesn't.</summary>
    public static bool Waits(this PipType type) => type
        is PipType.ShopGifts or PipType.Resources or PipType.DailyOffers or PipType.Lumerac or PipType.BoostGifts or PipType.Chests or PipType.RecruitableOfficers or PipType.LoyaltyChests
        or PipType.AlliancesChests or (>= PipType.FactionsAmarynFree and <= PipType.FactionsExQuenmarFree) or PipType.FactionsOmbrelFree
        or PipType.Inventory or PipType.EventPrizes or PipType.BattlePass or PipType.SeasonPrizes or PipType.Dailies or PipType.FieldTrainings or PipType.FieldTrainingCategories
        or PipType.FieldTrainingAll or PipType.LadderNews or PipType.PlayerAvatars or PipType.AvatarFrames
        or PipType.Chat or PipType.ChatGlobal or PipType.ChatAlliance or PipType.ChatPrivateList or PipType.InGameNews
        or PipType.InboxBattleReports or PipType.InboxBattleReportsPvPOnly or PipType.InboxHazardReports
        or PipType.Missions or PipType.SideworkDone or PipType.AlliancesInvites or PipType.AlliancesJobs or PipType.AllianceAttackingArmadas or PipType.AllianceDefendingArmadas
        or PipType.Jobs or PipType.RoomsReady or PipType.AwayTeamsBack or PipType.Ships;
}
