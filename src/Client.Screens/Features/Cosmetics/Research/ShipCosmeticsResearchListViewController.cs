namespace Vantro.Orvex.Cosmetics;

/// <summary>The looks of the open tab. A tap shows one on its ship.</summary>
public class ShipCosmeticsResearchListViewController : ShipCosmeticsListViewController<ShipCosmeticsResearchContext>
{
    const int None = -1;

    protected override void AboutToShow()
    {
        base.AboutToShow();
        Hear(ref _selectableList.SelectedElementChangedEvent, OnPicked);
    }

    protected override void Fill()
    {
        _selectableList.ClearAndGenerateContents(null, CanvasContext.GetSelectedTabResearchContexts());
        _selectableList.TrySetNormalisedPosition(0, 0, null);
    }

    void OnPicked(int index, object? picked)
    {
        if (picked is not CosmeticResearchProjectContext { Cosmetic: not null })
            return;

        // Without this the same look couldn't be picked again.
        _selectableList.SelectElement(None);
        SectionID.ShipCosmetics_Preview.Enter(picked);
    }
}
