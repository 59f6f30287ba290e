namespace Vantro.OrvexServer.Services;

/// <summary>Gives ships what the static data says of their hull and parts.</summary>
public partial class SpecService
{
    public void ResolveReferences(BaseShip ship)
    {
        ship.PopulateSpecs(GetHull(ship.HullId), GetComponentSpecs(ship.ComponentIds));
        ship.PopulateLevelBonus(GetLevelUpBonusBuffSpecForHull(ship.HullId));
    }

    /// <summary>A new ship of that hull, to be fitted out.</summary>
    public virtual MutableShip CreateMutableShip(long hullId)
    {
        var ship = new MutableShip(hullId, ResolveReferences) { ComponentIds = GetHull(hullId)?.ComponentDefaults ?? [], Level = 1 };
        ship.Commit();
        return ship;
    }
}
