namespace Vantro.Orvex.ShipConstruction;

/// <summary>Leads to the hulls that the player can build.</summary>
public class BuildShipSectionChange : NoArgumentsSectionChange
{
    public override void Execute(object context)
    {
        if (!SectionManager.IsChanging)
            GameEvents.UI_BUILDSHIP_VIEW_SHIPS.Post();
        base.Execute(context);
    }
}
