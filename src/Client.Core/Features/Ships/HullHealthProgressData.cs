namespace Vantro.OrvexServer.Models;

/// <summary>What is left of a hull.</summary>
public class HullHealthProgressData : ProgressDataView
{
    public HullHealthProgressData(BaseFleet fleet) => Update(fleet);
    public HullHealthProgressData(BaseShip ship) => Update(ship);
    public HullHealthProgressData(Station station) => Update(station);

    public void Update(BaseFleet fleet) => Update(fleet.GetStat(StatType.HullHP), fleet.CurrentHullDamage);
    public void Update(BaseShip ship) => Update(ship.GetStat(StatType.HullHP), ship.HullDamage);
    public void Update(Station station) => Update(station.GetStat(StatType.HullHP), station.HullDamage);

    void Update(IProgressData hullHp, float damage) => Set(hullHp.CurrentValue - damage, hullHp.CurrentValue);
}
