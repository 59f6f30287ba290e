namespace Vantro.Client.UI;

/// <summary>What a screen with several pages shows at the moment.</summary>
public enum ScreenSection
{
    FleetManagement_SelectFleet, FleetManagement_SelectShip, FleetManagement_SelectOfficers, FleetManagement_AssignOfficer,
    BattleReport_ShipStatus, BattleReport_Resources, BattleReport_Chests, BattleReport_BattleLogs,
    SentinelManagement_BuildSentinel, SentinelManagement_ViewSentinels
}
