namespace Vantro.OrvexServer.Models;

/// <summary>What an alliance lets some of its ranks do.</summary>
public enum AlliancePermission
{
    AddUser = 0, RemoveUser = 1, Promote = 2, Demote = 3, Contribute = 4, TransferLeader = 5, ChangeSettings = 10, EnterTournament = 14, SetDiplomacy = 16, JoinTakeover = 17,
    ActivateServices = 18, AbandonZones = 19, ClearAllianceBuff = 20, RelocateAllianceStarbase = 21, BuildOrUpgradeAllianceModule = 22, CollectAllianceHarvester = 23,
    RepairAllianceStarbase = 24, Max = 25
}
