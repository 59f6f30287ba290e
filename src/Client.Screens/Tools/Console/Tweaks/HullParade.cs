/*
 * Toggles a ring of made-up fleets on the map, one for each hull, around the active system's star.
 * Ships is both the list to remove later and the sign that the parade is on. Begin fills it and
 * subscribes to the two events that announce leaving the view; End, called by them or by Toggle,
 * undoes all of this.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>A ship of each hull around the star that one looks at, as it flies there. The server knows nothing of them, and they go with the view.</summary>
static class HullParade
{
    /// <summary>
    /// Ships count up from here by index, so each in the parade has an ID of its own.
    /// </summary>
    const long FirstId = 1L << 60;
    const float Distance = 130;

    static readonly List<FleetDeployedData> Ships = [];

    static FleetDataSystem_DEBUG? FleetData => FleetDataSystem_DEBUG.Instance;

    public static void Toggle()
    {
        if (Ships.Count > 0)
            End();
        else if (FleetData != null)
            Begin(FleetData);
    }

    static void Begin(FleetDataSystem_DEBUG map)
    {
        var (specs, fleets) = (OrvexApp.Service<SpecService>(), OrvexApp.Service<DeploymentService>());
        var (star, hulls) = (new NodeAddressJSON(0, SystemManager.Instance.ActiveSystemId, -1), specs.HullIds.Order().Select(specs.GetHull).ToList());
        for (var i = 0; i < hulls.Count; i++)
        {
            // Spreads the hulls evenly over the circle: with four, the second stands a quarter
            // turn on, at about (0, 130).
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / hulls.Count);
            Ships.Add(fleets.GenerateFleetDeployedDataAndUpdateRatings(
                DeployedFleetJSON.CreateSyntheticDeployedFleetJson(FirstId + i, hulls[i], star, Distance * cos, Distance * sin, "mar_camp_5")!));
        }

        map.AddFleets(Ships);
        NavigationCameraEvents.AboutToChangeViewEvent += OnViewLeft;
        NavigationCameraEvents.LeaveNavigationViewEvent += End;
    }

    static void OnViewLeft(NodeAddress next) => End();

    static void End()
    {
        NavigationCameraEvents.AboutToChangeViewEvent -= OnViewLeft;
        NavigationCameraEvents.LeaveNavigationViewEvent -= End;
        // The map may already be gone; the handlers and the list are cleared even then, so that
        // the next Toggle starts anew.
        if (FleetData != null)
            FleetData.RemoveFleets(Ships);
        // Has to come last, since RemoveFleets is given this very list.
        Ships.Clear();
    }
}
