namespace Orvex.LocalServer.Alliances;

/// <summary>What a rank may allow, by its name in alliance_permission_specs.xml without the "Perm_".</summary>
internal enum Right
{
    CanInvite,
    RemoveUser,
    Promote,
    Demote,
    Contribute,
    TransferLeader,
    ChangeSettings,
    SetDiplomacy,
    JoinTakeover,
    ActivateServices,
    AbandonZones,
    ClearAllianceBuff,
    RelocateAllianceStarbase,
    BuildOrUpgradeAllianceModule,
    CollectAllianceHarvester,
    RepairAllianceStarbase,
}
