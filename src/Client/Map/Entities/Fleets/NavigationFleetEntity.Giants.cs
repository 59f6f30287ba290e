using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>How an armada attacks a giant: its ships leave the circle in which they have waited, and fire from all around.</summary>
public partial class NavigationFleetEntity
{
    /// <summary>Seconds until they are there, from however far.</summary>
    const float SecondsToGiant = 2.5f;
    const float BrakingAtGiant = 80;

    /// <summary>From the middle of the giant, which reaches nearly as far.</summary>
    const float DistanceFromGiant = 36;

    /// <summary>How far they stray from their places: all shall stay in the picture.</summary>
    const float TetherAtGiant = 8;

    /// <summary>In degrees, from one ship to the next, and from the first to the last.</summary>
    const float UsualGap = 45, WidestArc = 220;

    /// <summary>Null while a giant's model hasn't loaded, and for all other ships.</summary>
    public GiantWounds? Wounds => _meshSelector.LoadedObject.OrNull()?.GetComponentInChildren<GiantWounds>(includeInactive: true);

    /// <summary>Who attacks it, in the order in which they fall if it wins: the player's ship stays to the end.</summary>
    public List<long> Attackers => [.. DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.All).Where(fleet => fleet.DeployedFleet?.ClientBattleOpponentFleetId == ID)
        .OrderBy(static fleet => fleet.IsLocalPlayer).ThenBy(static fleet => fleet.ID).Select(static fleet => fleet.ID)];

    /// <summary>The share of its battle that is left when it bursts: more than none where a giant fells one after another.</summary>
    public float FallsAt { get; set; }

    /// <summary>The ship has burst, and the others fight on.</summary>
    public bool HasFallen { get; private set; }

    /// <summary>The end of the ship has been seen. A giant has a fight with each ship of an armada, and bursts in the first that ends.</summary>
    public bool HasBurst { get; set; }

    public void Fall()
    {
        HasFallen = true;
        SetMoving(false);
        DeactivateWeapons();
        _meshSelector.FleetRotationTransform.SceneObject.SetActive(false);
    }

    /// <summary>Another fight begins, or another fleet is shown.</summary>
    void Rise()
    {
        (FallsAt, HasFallen, HasBurst) = (0, false, false);
        _meshSelector.FleetRotationTransform.SceneObject.SetActive(true);
    }

    void CloseIn(NavigationFleetEntity giant)
    {
        var place = giant.PlaceAround(Data);
        var speed = Vector3.Distance(Position, place) / SecondsToGiant;
        NavigationBattleVehicle.Tune(speed, NavBattleSettings.OrNull()?.PostCombatShipTurnTime ?? 0, speed * 2);
        SteerToPoint(place, _ =>
        {
            Circle(giant, place);
            NavigationBattleVehicle.DecelerationRate = BrakingAtGiant;
        });
        SteerForPoint.AcceptableDistance = 0;
    }

    /// <summary>Side by side with the others, on the side from which they come, so that no way leads through the giant.</summary>
    Vector3 PlaceAround(FleetDeployedData attacker)
    {
        var own = WayTo(attacker);
        var ways = DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.All)
            .Where(fleet => fleet != attacker && fleet.DeployedFleet?.ClientBattleOpponentFleetId == ID).Select(WayTo).ToList();
        var middle = ways.Aggregate(own, Vector3.Add);
        var gaps = ways.Sum(way => MathF.Sign(AngleTo(own) - AngleTo(way))) / 2f;
        var turn = Turns.FromDegrees(new Vector3(0, gaps * MathF.Min(UsualGap, WidestArc / (ways.Count + 1)), 0));
        return Position + Vector3.Transform(Vectors.Unit(middle), turn) * DistanceFromGiant;

        Vector3 WayTo(FleetDeployedData fleet) => viewData.Place(fleet) - Position;

        float AngleTo(Vector3 way) => MathF.Atan2(way.X * middle.Z - way.Z * middle.X, Vector3.Dot(way, middle));
    }
}
