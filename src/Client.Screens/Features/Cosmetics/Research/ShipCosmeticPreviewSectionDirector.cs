namespace Vantro.Orvex.Cosmetics;

/// <summary>Leads to a look that can be researched, on its ship. The way back leads to the same look.</summary>
public class ShipCosmeticPreviewSectionDirector : SceneAssetPreloadSectionDirector
{
    protected override object? InitializeLocalContext(SectionStorage storage) =>
        storage.LastTriggerArgs as CosmeticResearchProjectContext ?? storage.GetState(MySectionId) as CosmeticResearchProjectContext;
}
