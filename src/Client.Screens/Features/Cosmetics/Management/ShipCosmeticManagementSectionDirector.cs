namespace Vantro.Orvex.Cosmetics;

/// <summary>Leads to the looks of a fleet's ship. The way back, with a new look, leads to the same ship and tab.</summary>
public class ShipCosmeticManagementSectionDirector : SceneAssetPreloadSectionDirector
{
    [Stored] LocaleTextContext _tabLocaleContext = null!;

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var context = storage.LastTriggerArgs is FleetPlayerData fleet ? new ShipCosmeticsManagementContext(fleet) : storage.GetState(MySectionId) as ShipCosmeticsManagementContext;
        context?.Populate(_tabLocaleContext);
        return context;
    }
}
