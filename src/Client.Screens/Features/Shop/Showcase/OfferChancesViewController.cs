using System.Collections.Generic;

namespace Vantro.Orvex.Shop;

public sealed record OfferChances(LocaleTextContext Title, LocaleTextContext? Description, List<CrateFind> Finds);

/// <summary>What an offer is, and how likely each thing in its crate.</summary>
public class OfferChancesViewController : ViewController<OfferChances>
{
    [Stored] TextLocalizer _title;
    [Stored] TextLocalizer _description;
    [Stored] CrateFindsWidget _finds;

    protected override void AboutToShow()
    {
        Hear(ref SectionManager.Leaving, CloseWithSection);
        _title.SetContext(CanvasContext.Title);
        _description.SceneObject.SetActive(CanvasContext.Description != null);
        _description.SetContext(CanvasContext.Description);
        _finds.Present(this, CanvasContext.Finds);
    }

    protected override void AboutToHide() => _finds.Drop();
}
