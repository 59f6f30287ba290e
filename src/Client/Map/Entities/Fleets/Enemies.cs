using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Tells who attacks the player, their station or that of their alliance, or is about to. The map shows them in the colour of enemies.</summary>
public static class Enemies
{
    /// <summary>From a station to the far side of the circle in which its attackers gather.</summary>
    public const float Siege = 225;

    public static bool Include(FleetDeployedData fleet) => fleet.FleetType == DeployedFleetType.Player && IsStranger(fleet)
        && (fleet.ActiveArmadaAttack is { } armada && ArmadaDataContainer.IsThreat(armada.RelationType) || IsOnItsWay(fleet) || IsFighting(fleet));

    /// <summary>Whether it has set off to attack one of the player's fleets or the station. Friends who were on the way to the same mine have only come too late.</summary>
    public static bool IsOnItsWay(FleetDeployedData fleet) => IsStranger(fleet) && fleet.ActiveCourse?.Course is { } course && IsAttack(course) && AimsAtPlayer(course);

    static bool IsStranger(FleetDeployedData fleet) => fleet is { IsLocalPlayer: false, AllianceProfile: not { OwnAlliance: true } };

    static bool IsAttack(Course course) => course.TargetActionId != 0 || course.TargetAction == TargetAction.AttackStation;

    static bool AimsAtPlayer(Course course)
    {
        // Whoever wants a mine or a relay names that, and not who is there.
        if (course.TargetAction == TargetAction.Capture
            ? LocalPlayer.Fleets.Exists(fleet => fleet.MiningData?.SlotID == course.TargetActionId)
            : DeploymentManager.Instance.GetDeployedFleet(course.TargetActionId) is { IsLocalPlayer: true })
            return true;

        // Stations don't move, so the course leads exactly there.
        return MapServices.Starbases?.PlayerStarbaseData is { } home && course.EndPosition is { } end &&
            end.X == home.SystemPosition.X && end.Y == home.SystemPosition.Z;
    }

    /// <summary>Whether it attacks the player's station.</summary>
    public static bool BesiegesHome(FleetDeployedData fleet) => IsBesieging(fleet)
        && MapServices.Starbases is { } home && home.GetStarbaseAddress().System == fleet.Address.System && home.GetLocalUserStarbase() is { State: StarbaseState.BATTLING };

    /// <summary>Whether it attacks the station of the player's alliance.</summary>
    public static bool BesiegesAlliance(FleetDeployedData fleet) => IsBesieging(fleet)
        && AllianceStarbaseManager.Instance is var common && common.HasAllianceStarbase() && common.GetStarbaseAddress().System == fleet.Address.System
        && Vector3.Distance(common.GetStarbaseCoordinates(), fleet.SystemPosition) < Siege;

    static bool IsFighting(FleetDeployedData fleet) => BesiegesHome(fleet) || BesiegesAlliance(fleet)
        || IsInFight(fleet) && fleet.DeployedFleet?.ClientBattleOpponentFleetId is { } opponent && DeploymentManager.Instance.GetDeployedFleet(opponent) is { IsLocalPlayer: true };

    /// <summary>Whoever names no opponent attacks a station.</summary>
    static bool IsBesieging(FleetDeployedData fleet) => IsInFight(fleet) && fleet is { IsLocalPlayer: false, AllianceProfile: not { OwnAlliance: true }, DeployedFleet.ClientBattleOpponentFleetId: null };

    static bool IsInFight(FleetDeployedData fleet) => fleet.CurrentState is DeployedFleetState.PreBattle or DeployedFleetState.Battling;
}
