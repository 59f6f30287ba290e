using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Standard_Assets.Vantro.Shared;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Mining;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.ShipManagement;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Orvex.Game.Tests.Client;

internal sealed partial class Newcomer
{
    private const float Battered = 0.6f;
    private const float Laden = 0.9f;

    /// <summary>What is worth the way home from a mine.</summary>
    private const int Harvest = 300;

    /// <summary>The newcomer attacks whoever has less than this share of the newcomer's own strength.</summary>
    private const float Courage = 0.6f;

    /// <summary>Enough of what ships are improved with.</summary>
    private const int Plenty = 150;

    /// <summary>Built for a second fleet: the cheapest, which also mines best.</summary>
    private const string SecondShip = "Gleaner";
    private const string LargeShip = "Bulwark";
    private const int LargeShipPlan = 3;
    private const int FreeSecondsOfShips = 300;

    private const int SecondDrydock = 18;

    private static readonly Vector2 s_edge = new(120);

    public int Victories { get; private set; }
    public int Defeats => _defeats.Value;

    /// <summary>The best first.</summary>
    private static IEnumerable<FleetPlayerData> Fleets => FleetsManager.Instance.GetAllPlayerFleets().Where(static fleet => fleet.HasShip).OrderByDescending(StrengthOf);

    private static NavigationManager Map => NavigationSectionManager.Instance.NavigationManager;

    /// <summary>Those that a ship reaches from home without a toll, the nearest first.</summary>
    private static IEnumerable<GalaxyNode> Neighbours
    {
        get
        {
            var lanes = new GalaxyNodeConnection[GalaxyNode.Galaxy.MaxConnectionCount];
            var count = GalaxyNode.Galaxy.GetGalaxyNodeWithId(Service<StarbaseService>().GetStarbaseAddress().System).GetConnections(ref lanes);
            return lanes.Take(count).Where(static lane => lane is { HasToll: false, Unlocked: true, Distance: <= 30 }).OrderBy(static lane => lane.Distance)
                .Select(static lane => lane.DestinationNode);
        }
    }

    private static bool Lacks(IEnumerable<ResourceData>? resources) => resources?.Any(static resource => resource.ID is 3 or 5 or 6 && Owned((int)resource.ID) < Plenty) == true;

    private static IEnumerable<MiningSlotData> FreePlaces(POI mine) =>
        MiningManager.Instance.GetCachedNodeData(mine.ID)?.MiningSlots.Where(static slot => slot is { DockedFleet: null, SlotResourceData.Amount: >= Handful }) ?? [];

    private static long StrengthOf(BaseFleet fleet) => (long)fleet.GetStat(StatType.TotalStrength).CurrentValue;

    private static float HealthOf(FleetPlayerData fleet) => (float)fleet.GetStat(StatType.CurrentHullHP).NormalizedValue;

    private static bool HasEmptiedItsMine(FleetPlayerData fleet) => fleet is { CurrentState: FleetState.Mining, IsMining: false };

    private string? BuildShip()
    {
        if (LevelOf(SecondDrydock) < 1 || FleetsManager.Instance.GetNumOwnedShips() > 1 || Owned(2) < 150)
        {
            return null;
        }

        Order(SecondShip);
        Launch();
        return $"builds a {SecondShip}";
    }

    /// <summary>Orders the large ship, which wants a better shipyard, and waits until the rest of the time costs nothing.</summary>
    private string? BuildLargeShip()
    {
        if (Hub.JobsManager.GetJobs(JobType.ShipConstruction, false) is [var job, ..])
        {
            if (job.RemainingTime.TotalSeconds > FreeSecondsOfShips)
                return null;
            Launch();
            return $"has a {LargeShip}";
        }

        if (LevelOf(ModuleIDConsts.ShipyardModuleId) < 4)
            return Raise(Service<StarbaseService>().GetModuleData(ModuleIDConsts.ShipyardModuleId)!);
        if (Owned(2) < 1500 || Owned(3) < 500 || Owned(5) < 50 || Owned(6) < 50)
            return null;

        Order(LargeShip);
        GoTo(SectionID.Starbase_Exterior);
        return $"begins a {LargeShip}";
    }

    private void Order(string ship)
    {
        Open(SectionID.ShipConstruction_HullSelection);
        _bench.Click(Widget<Label>(label => label.Layout.Text == ship));
        Settle();
        Press("build/orders/action");
        _bench.StepUntil(static () => Hub.JobsManager.GetJobs(JobType.ShipConstruction, false).Count > 0);
    }

    private void Launch()
    {
        Open(SectionID.ShipConstruction_HullSelection);
        Press("slipway/busy/job/orders/now");
        _bench.StepUntil(() => _bench.Shows("built/on"));
        _bench.Pass(1);
        Press("built/on");
        Settle();
        GoTo(SectionID.Starbase_Exterior);
    }

    private string? ImproveShip()
    {
        if (Fleets.FirstOrDefault(static fleet => fleet is { CurrentState: FleetState.Docked, IsDamaged: false }
            && fleet.Ship!.Components!.Any(part => part is { UpgradeIds.Count: > 0 } && part.Tier <= fleet.Ship.Tier)) is not { } fleet
            || Owned(2) < 120 || Owned(5) < 25 || Owned(6) < 25)
        {
            return null;
        }

        Choose(fleet);
        Press("manage/main");
        Settle();
        Press("orders/upgrade");
        Settle();
        var offer = Scenes.FindAll<ComponentButtonWidget>().Select(static button => button.SceneObject).FirstOrDefault(IsOffered);
        var part = offer?.GetComponentInChildren<Label>()!.Layout.Text;
        if (offer != null)
        {
            _bench.Click(offer);
            _bench.Pass(1);
            Press("box/upgrade");
            _bench.Pass(2);
        }

        GoTo(SectionID.Starbase_Exterior);
        return part == null ? null : $"improves the {fleet.Hull!.Name}: {part}";

        // The arrow on its tile.
        static bool IsOffered(SceneObject button) => button.Transform.Children.Any(static child => child.SceneObject is { Name: "better", ActiveInHierarchy: true });
    }

    private string? Repair()
    {
        if (Fleets.FirstOrDefault(static fleet => fleet.IsDamaged && fleet.CurrentState is FleetState.Docked or FleetState.Destroyed or FleetState.Repairing) is not { } fleet)
        {
            return null;
        }

        Choose(fleet);
        if (_bench.Shows("repair/main"))
        {
            Press("repair/main");
            _bench.StepUntil(() => fleet.CurrentState == FleetState.Repairing);
            return $"repairs the {fleet.Hull!.Name}";
        }

        return null;
    }

    private string? CallHome()
    {
        return Fleets.FirstOrDefault(static fleet => fleet.CurrentState is FleetState.IdleInSpace or FleetState.Mining
            && (HealthOf(fleet) < Battered || fleet is { CurrentState: FleetState.IdleInSpace, IsDamaged: true } || fleet.CargoResourceFillLevel > Laden
            || fleet.IsMining && fleet.MiningData!.AmountMined >= Harvest || HasEmptiedItsMine(fleet))) is { } fleet
            ? CallHome(fleet)
            : null;
    }

    private string CallHome(FleetPlayerData fleet)
    {
        Choose(fleet);
        Press("recall/main");
        _bench.StepUntil(() => fleet.IsRecalled || fleet.CurrentState == FleetState.Docked);
        return $"calls the {fleet.Hull!.Name} home";
    }

    private string? Mine()
    {
        if (Fleets.FirstOrDefault(static fleet => fleet.HullType == HullType.Survey && fleet.CurrentState is FleetState.Docked or FleetState.IdleInSpace) is not { } fleet)
        {
            return null;
        }

        if (fleet.CurrentState == FleetState.Docked && Neighbours.Where(static star => Lacks(GameWorldManager.Instance.GetSystemMineableResources(star.ID))).Take(1).ToList() is [var rich])
        {
            return $"sends the {fleet.Hull!.Name} {Visit(fleet, rich)}, to mine";
        }

        Locate(fleet);
        // Others may work at all mines.
        if (Scenes.FindAll<POI>().Where(static poi => poi.InteractableType == InteractableType.Planet && FreePlaces(poi).Any())
            .MaxBy(static poi => Lacks(FreePlaces(poi).Select(static slot => slot.SlotResourceData!))) is not { } mine)
        {
            return fleet.CurrentState == FleetState.Docked && Neighbours.FirstOrDefault(static star => GameWorldManager.Instance.GetSystemMineableResources(star.ID) is { Count: > 0 }) is { } next
                ? $"sends the {fleet.Hull!.Name} {Visit(fleet, next)}, to mine"
                : null;
        }

        Try(() => _bench.Shows("mine") && _bench.Find("mine").GetComponent<SemaphoreButtonListener>()!.Interactable, () =>
        {
            Tap(mine);
            _bench.Pass(2);
        });
        _bench.Pass(1);
        Press("mine");
        _bench.Pass(1);
        if (_bench.Shows("answers/blue"))
        {
            _bench.Click(Scenes.FindAll<GenericButtonWidget>().Last(static button => button.SceneObject.Name == "blue").SceneObject);
        }

        _bench.Pass(2);
        // Somebody may have been faster.
        return fleet.CurrentState is FleetState.Impulsing or FleetState.Mining ? $"sends the {fleet.Hull!.Name} to a mine" : null;
    }

    /// <summary>Flies to an unknown star next to home; later to the one with the strongest hostiles.</summary>
    private string? Explore()
    {
        if (LevelOf(ModuleIDConsts.OperationsModuleId) < 3
            || Fleets.FirstOrDefault(static fleet => fleet.HullType != HullType.Survey && !fleet.IsDamaged && fleet.CurrentState is FleetState.Docked) is not { } fleet
            || Neighbours.OrderBy(static star => star.Visited).ThenByDescending(static star => star.Visited ? star.Level : 0).Take(1).ToList() is not [var star])
        {
            return null;
        }

        var aim = star.Visited ? "hunt" : "explore";
        return $"sends the {fleet.Hull!.Name} {Visit(fleet, star)}, to {aim}";
    }

    /// <param name="lowest">Of the hostile's level.</param>
    private string? Fight(int lowest)
    {
        if (Fleets.FirstOrDefault(static fleet => fleet.HullType != HullType.Survey && !fleet.IsDamaged && fleet.CurrentState is FleetState.Docked or FleetState.IdleInSpace) is not { } fleet)
        {
            return null;
        }

        Locate(fleet);
        var hostiles = DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer)
            .Where(other => other.FleetType == DeployedFleetType.Marauder && other.Level >= lowest && other.Address.System == Map.ViewData.ViewingAddress.System).ToList();
        if ((hostiles.Where(other => StrengthOf(other) < StrengthOf(fleet) * Courage).MaxBy(static other => other.Level) ?? hostiles.MinBy(static other => other.Level)) is not { } hostile)
        {
            return null;
        }

        // The hostile moves, something else may be in front of it, and others hunt it too.
        Try(() => _bench.Shows("orders/engage") || POI.GetOfType(hostile.ID, InteractableType.Fleet) == null, () =>
        {
            Tap(POI.GetOfType(hostile.ID, InteractableType.Fleet)!);
            _bench.Pass(2);
        });
        if (!_bench.Shows("orders/engage"))
        {
            return null;
        }

        _bench.StepUntil(() => !_bench.Shows("PreScanTargetWidget/scanning"));
        _bench.Pass(1);
        Press("orders/engage");
        _bench.Pass(1);
        do
        {
            _bench.StepUntil(() => fleet.CurrentState != FleetState.Impulsing, 100);
            _bench.Pass(2);
        }
        // The hostile has flown on, and the fleet follows.
        while (fleet.CurrentState == FleetState.Impulsing);

        if (fleet.CurrentState != FleetState.Battling)
        {
            // Somebody else was faster.
            return null;
        }

        _bench.StepUntil(() => fleet.CurrentState != FleetState.Battling);
        _bench.Pass(1);
        // Both sides may live when the time of a fight is over.
        var isBeaten = fleet.CurrentState == FleetState.Destroyed;
        var hasWon = !isBeaten && DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer).All(other => other.ID != hostile.ID);
        Victories += hasWon ? 1 : 0;
        return $"{(isBeaten ? "loses to" : hasWon ? "beats" : "fights")} a hostile of level {hostile.Level}";
    }

    /// <returns>Where to, in words.</returns>
    private string Visit(FleetPlayerData fleet, GalaxyNode star)
    {
        // From home the near stars are in view.
        GoTo(SectionID.Starbase_Exterior);
        Choose(fleet);
        GoTo(SectionID.Navigation_Galaxy);
        var name = Depart(fleet, star.ID);
        GoTo(SectionID.Starbase_Exterior);
        return name;
    }

    /// <summary>Flies to a star that the map shows.</summary>
    /// <returns>Its name.</returns>
    private string Depart(FleetPlayerData fleet, long star)
    {
        _bench.StepUntil(() => POI.Get(star) != null);
        var name = "";
        // The panel may still be about another star, or not know the way yet.
        Try(() => fleet.CurrentState is not (FleetState.Docked or FleetState.IdleInSpace), () =>
        {
            Tap(POI.Get(star)!);
            _bench.Pass(2);
            if (!_bench.Shows("orders/visit"))
            {
                return;
            }

            name = _bench.Find("StarNodeObjectViewerWidget/title").GetComponentsInChildren<Label>().Select(static label => label.Layout.Text).First(static words => words.Length > 2);
            Press("orders/visit");
            _bench.Pass(1);
            if (_bench.Shows("answers/right"))
            {
                // A lane on the way takes a toll.
                Press("answers/right");
            }

            _bench.Pass(1);
        });
        return $"to {name}";
    }

    /// <summary>Opens its panel.</summary>
    private void Choose(FleetPlayerData fleet)
    {
        if (Place is not (SectionID.Navigation_System or SectionID.Navigation_Galaxy or SectionID.Starbase_Interior))
        {
            GoTo(SectionID.Starbase_Exterior);
        }

        Try(() => FleetsManager.Instance.GetSelectedFleetID() == fleet.ID && Hub.HudManager.GetPanelState(HUDElements.FleetBar) == PanelState.Expanded, () =>
        {
            _bench.Click(Widget<FleetBarItem>(item => item.Context == fleet).SceneObject);
            _bench.Pass(1);
        });
    }

    /// <summary>The button of its panel leads the view to it.</summary>
    private void Locate(FleetPlayerData fleet)
    {
        if (Place == SectionID.Navigation_Galaxy)
        {
            // There it would only show the star.
            GoTo(SectionID.Starbase_Exterior);
        }

        Choose(fleet);
        Press("locate/main");
        _bench.StepUntil(static () => Place == SectionID.Navigation_System && !Hub.SectionManager.IsSectionChangeInProgress && !Map.ViewData.ChangeViewData.ChangingView);
        _bench.Pass(2);
    }

    private void Tap(POI poi)
    {
        Reach(OnScreen, () => Vector2.Clamp(OnScreen(), s_edge, Screen.Size - s_edge) == OnScreen() && RaycastTouchValidator.RayCastBlockersNotValid(OnScreen()));
        _bench.Click(OnScreen());

        Vector2 OnScreen()
        {
            var camera = Map.ViewData.Camera.MainCamera;
            var place = camera.WorldToScreen(poi.Middle);
            var onScreen = new Vector2(place.X, place.Y);
            // What lies behind the camera is projected to the other side.
            return Vector3.Dot(camera.Transform.Forward, poi.Middle - camera.Transform.Position) > 0 ? onScreen : Screen.Size - onScreen;
        }
    }
}
