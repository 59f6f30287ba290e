namespace Standard_Assets.Vantro.Shared;

/// <summary>The modules that open a part of the game. From 1000 on they belong to alliances.</summary>
public static class ModuleIDConsts
{
    public const int OperationsModuleId = 0;
    public const int TreasuryModuleId = 13;
    public const int ShipyardModuleId = 15;
    public const int HangarModuleId = 16;
    public const int ArmadaBuilding = 23;
    public const int ResearchModuleId = 25;
    public const int ArmoryModuleId = 27;
    public const int RefineryModuleId = 31;
    public const int AwayTeamsBuildingId = 33;
    public const int ConsumableBuffsBuildingId = 40;
    public const int ScrapyardBuildingId = 41;
    public const int SarnithModuleID = 69;
    public const int DrevanersBuildingId = 71;
    public const int MessHallBuildingId = 72;
    public const int ArtifactHallModuleId = 73;
    public const int ChallengesBuildingId = 75;
    public const int MinigamesBuildingId = 76;
    public const int WaveDefenseBuildingId = 77;
    public const int ASBOperationsModuleId = 1000;
    public const int ASBDepositoryModuleID = 1016;
    public const int ASBCombatModuleID = 1020;
    public const int ASBArmOneModuleId = 1200;
    public const int ASBArmTwoModuleId = 1201;
    public const int ASBArmThreeModuleId = 1202;
    public const int ASBArmFourModuleId = 1203;
}
