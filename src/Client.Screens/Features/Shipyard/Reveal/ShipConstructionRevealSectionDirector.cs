namespace Vantro.Orvex.ShipConstruction;

/// <summary>Leads to a ship that was just built. A hull may have a storyboard of its own, by its art id.</summary>
public class ShipConstructionRevealSectionDirector : StagedSectionDirector
{
    const string StoryboardOfHull = "ship_reveal_{0:000}";

    protected override string Storyboard => string.Format(StoryboardOfHull, (_context as ShipConstructionDetailsInventoryItem)?.InventoryItem.HullSpec?.IdRefs?.ArtId ?? 0);
    protected override string FallbackStoryboard => "ship_reveal";

    protected override void OnStarted()
    {
        base.OnStarted();
        if (!HasStage)
            Debug.LogErrorFormat("Impossible to inizialize cinematic director component on {0}", Name);
    }

    protected override object? InitializeLocalContext(SectionStorage storage) => ShipConstructionDetailsInventoryItem.ForSection(storage, MySectionId);
}
