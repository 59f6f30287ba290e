using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Standard_Assets.Vantro.Shared;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Actions;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Mining;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.ShipManagement;
using Vantro.Orvex.Starbase;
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

    /// <summary>Built for a second fleet: the cheapest, which also mines best.</summary>
    private const string SecondShip = "Gleaner";

    private const int SecondDrydock = 18;

    private static IEnumerable<FleetPlayerData> Fleets => FleetsManager.Instance.GetAllPlayerFleets().Where(static fleet => fleet.HasShip);

    private static NavigationManager Map => NavigationSectionManager.Instance.NavigationManager;

    private static float HealthOf(FleetPlayerData fleet) => (float)fleet.GetStat(StatType.CurrentHullHP).NormalizedValue;

    private string? BuildShip()
    {
        if (LevelOf(SecondDrydock) < 1 || FleetsManager.Instance.GetNumOwnedShips() > 1 || Owned(2) < 150)
        {
            return null;
        }

        Open(SectionID.ShipConstruction_HullSelection);
        _bench.Click(Widget<Label>(static label => label.Layout.Text == SecondShip));
        Settle();
        _bench.Click("build/orders/action");
        _bench.StepUntil(static () => Hub.JobsManager.GetJobs(JobType.ShipConstruction, false).Count > 0);
        Open(SectionID.ShipConstruction_HullSelection);
        _bench.Click("slipway/busy/job/orders/now");
        _bench.StepUntil(() => _bench.Shows("built/on"));
        _bench.Pass(1);
        _bench.Click("built/on");
        Settle();
        GoTo(SectionID.Starbase_Exterior);
        return $"builds a {SecondShip}";
    }

    private string? ImproveShip()
    {
        if (Fleets.FirstOrDefault(static fleet => fleet.CurrentState == FleetState.Docked && fleet.Ship.Components.Any(part => part is { UpgradeIds.Count: > 0 } && part.Tier <= fleet.Ship.Tier)) is not { } fleet
            || Owned(2) < 120 || Owned(5) < 25 || Owned(6) < 25)
        {
            return null;
        }

        Choose(fleet);
        _bench.Click("manage/main");
        Settle();
        _bench.Click("orders/upgrade");
        Settle();
        var offer = Scenes.FindAll<ComponentButtonWidget>().Select(static button => button.SceneObject).FirstOrDefault(IsOffered);
        if (offer != null)
        {
            _bench.Click(offer);
            _bench.Pass(1);
            _bench.Click("box/upgrade");
            _bench.Pass(2);
        }

        GoTo(SectionID.Starbase_Exterior);
        return offer == null ? null : $"improves the {fleet.Hull.Name}: {offer.Name}";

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
            _bench.Click("repair/main");
            _bench.StepUntil(() => fleet.CurrentState == FleetState.Repairing);
            return $"repairs the {fleet.Hull.Name}";
        }

        return null;
    }

    private string? CallHome()
    {
        if (Fleets.FirstOrDefault(static fleet => fleet.CurrentState is FleetState.IdleInSpace or FleetState.Mining && (HealthOf(fleet) < Battered || fleet.CargoResourceFillLevel > Laden || fleet.IsMining && fleet.MiningData.AmountMined >= Harvest)) is not { } fleet)
        {
            return null;
        }

        Choose(fleet);
        _bench.Click("recall/main");
        _bench.StepUntil(() => fleet.IsRecalled || fleet.CurrentState == FleetState.Docked);
        return $"calls the {fleet.Hull.Name} home";
    }

    private string? Mine()
    {
        if (Fleets.FirstOrDefault(static fleet => fleet.HullType == HullType.Survey && fleet.CurrentState is FleetState.Docked or FleetState.IdleInSpace) is not { } fleet)
        {
            return null;
        }

        Locate(fleet);
        // Others may work at all of them.
        if (Scenes.FindAll<POI>().FirstOrDefault(static poi => poi.InteractableType == InteractableType.Planet
            && MiningManager.Instance.GetCachedNodeData(poi.ID)?.MiningSlots.Any(static slot => slot is { DockedFleet: null, SlotResourceData: not null }) == true) is not { } mine)
        {
            return null;
        }

        Try(() => _bench.Shows("mine") && _bench.Find("mine").GetComponent<SemaphoreButtonListener>()!.Interactable, () =>
        {
            Tap(mine);
            _bench.Pass(2);
        });
        _bench.Pass(1);
        _bench.Click("mine");
        _bench.Pass(1);
        if (_bench.Shows("answers/blue"))
        {
            _bench.Click(Scenes.FindAll<GenericButtonWidget>().Last(static button => button.SceneObject.Name == "blue").SceneObject);
        }

        _bench.StepUntil(() => fleet.CurrentState is FleetState.Impulsing or FleetState.Mining);
        return $"sends the {fleet.Hull.Name} to a mine";
    }

    private string? Fight()
    {
        if (Fleets.FirstOrDefault(static fleet => fleet.HullType != HullType.Survey && !fleet.IsDamaged && fleet.CurrentState is FleetState.Docked or FleetState.IdleInSpace) is not { } fleet)
        {
            return null;
        }

        Locate(fleet);
        if (DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer).Where(static other => other.FleetType == DeployedFleetType.Marauder).MinBy(static other => other.Level) is not { } hostile)
        {
            return null;
        }

        // It moves, and something else may be in front of it.
        Try(() => _bench.Shows("orders/engage"), () =>
        {
            Tap(POI.GetOfType(hostile.ID, InteractableType.Fleet));
            _bench.Pass(2);
        });
        _bench.StepUntil(() => !_bench.Shows("PreScanTargetWidget/scanning"));
        _bench.Pass(1);
        _bench.Click("orders/engage");
        _bench.Pass(1);
        _bench.StepUntil(() => fleet.CurrentState != FleetState.Impulsing, 100);
        _bench.Pass(2);
        if (fleet.CurrentState != FleetState.Battling)
        {
            // Somebody else was faster.
            return null;
        }

        _bench.StepUntil(() => fleet.CurrentState != FleetState.Battling);
        return $"fights a hostile of level {hostile.Level}";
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
        Choose(fleet);
        _bench.Click("locate/main");
        _bench.StepUntil(static () => Place == SectionID.Navigation_System && !Hub.SectionManager.IsSectionChangeInProgress && !Map.ViewData.ChangeViewData.ChangingView);
        _bench.Pass(2);
    }

    private void Tap(POI poi)
    {
        Reach(OnScreen, () => Vector2.Distance(OnScreen(), Screen.Size / 2) < 260);
        _bench.Click(OnScreen());

        Vector2 OnScreen()
        {
            var place = Map.ViewData.Camera.MainCamera.WorldToScreen(poi.Transform.Position);
            return new Vector2(place.X, place.Y);
        }
    }
}
