using System;

namespace Vantro.Orvex.HUD;

/// <summary>What wears ships down in a system, and how well one of them withstands it.</summary>
public class HazardGalaxyViewContext(GalaxyNode node)
{
    const int None = -1;

    public GalaxyNode GalaxyNode { get; } = node;

    /// <summary>Null where nothing does harm.</summary>
    public HazardSpec? HazardSpec { get; } = GameWorldManager.Instance.GetSystemHazard(node.ID);

    public FleetPlayerData? SelectedShip { get; set; }

    /// <summary>What kind of hazard it is tells only a visit.</summary>
    public bool ShouldShowGenericIcon => GalaxyNode is { IsHazardous: true, Visited: false };

    /// <returns>-1 for a level that the hazard doesn't have.</returns>
    public float GetHazardStrength() =>
        HazardSpec != null && GalaxyNode.HazardLevel >= 1 && GalaxyNode.HazardLevel <= HazardSpec.Levels.Count ? HazardSpec.Levels[GalaxyNode.HazardLevel - 1].Strength : None;

    public double GetShipBaseHazardMitigation(FleetPlayerData ship) =>
        ship == null || HazardSpec == null ? None : ship.GetStat(StatType.HazardBaseMitigation).CurrentValue;

    public double GetHazardTypeMitigation(FleetPlayerData ship) => OrvexApp.Service<SpecService>().GetHazardTypeMitigation(ship, HazardSpec);

    public double GetTotalShipHazardMitigation(FleetPlayerData ship) =>
        ship == null || HazardSpec == null ? None : Math.Min(1, GetShipBaseHazardMitigation(ship) + GetHazardTypeMitigation(ship));
}
