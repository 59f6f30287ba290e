using Vantro.Client.Sections;

namespace Vantro.Orvex.Cosmetics;

/// <summary>Leads to a look that can be researched, on its ship. Who comes back finds the look that he left.</summary>
public class ShipCosmeticPreviewSectionDirector : SceneAssetPreloadSectionDirector
{
    protected override object? InitializeLocalContext(SectionStorage storage) =>
        storage.LastTriggerArgs as CosmeticResearchProjectContext ?? storage.GetState(MySectionId) as CosmeticResearchProjectContext;
}
