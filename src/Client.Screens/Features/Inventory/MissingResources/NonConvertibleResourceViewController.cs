/*
 * Fills the popup from a cost, an item or both: the thing itself, the owned and needed amounts, a
 * hint on getting more, and a button naming the destination. The base runs first and hooks up the
 * buttons. FindSource then sets Destination, which the button's label reads, so the label has to
 * come last.
 */
using System;

namespace Vantro.Orvex.Inventories;

/// <summary>Something is missing that money can't buy: how much, where it comes from, and the way there.</summary>
public class NonConvertibleResourceViewController : OriginViewController<NonConvertibleResourcePopupContext>
{
    static readonly int ButtonLayoutParameter = NameHash.Of("ButtonLayout");

    [Stored] InventoryItemInfoWidget _resourceElement;
    [Stored] TextLocalizer _amount;
    [Stored] TextLocalizer _howToGetMoreText;
    [Stored] Animator _animator;

    protected override Action? OnPopupHidden => CanvasContext?.OnPopupHidden;

    protected override void AboutToShow()
    {
        base.AboutToShow();
        var cost = CanvasContext.CostData;
        // Without ItemData the item is made from the cost, so the context must bring at least one
        // of the two.
        var item = CanvasContext.ItemData ?? new InventoryItem(cost!.ResourceCostData!.Cost, false);
        _resourceElement.BindDataContext(null, item);
        _resourceElement.RefreshAppearance();
        _amount.SceneObject.SetActive(cost != null);
        if (cost != null)
            _amount.SetTextParameters(cost.OwnedAmount, cost.CostAmount);
        var source = new LocaleTextContext(InventoryItemLocaleSettings.SharedSettings.GetMoreLocale);
        source.ApplyIdentifierParameters([item.IdRefs?.LocaId ?? 0]);
        _howToGetMoreText.SceneObject.SetActive(LocaleUtilities.HasTranslation(source));
        _howToGetMoreText.SetContext(source);
        _animator.SetInteger(ButtonLayoutParameter, (int)CanvasContext.ButtonLayoutMode);
        // With an item alone there is no cost: -1 is looked up, which gives the fallback entry
        // unless one is listed under -1.
        FindSource(cost?.IdRefs?.LocaId ?? -1, cost?.SpecId, cost is { IsScrapyardExclusive: true } ? cost.SpecId : null);
        var place = LocaleUtilities.Localize(new LocaleTextContext("section_{0}", "hud") { IdentifierParameters = [Destination.ToString()] }, false, false);
        _actionButton.OverrideTextContext(new LocaleTextContext(InventoryItemLocaleSettings.SharedSettings.SharedSingleLabel) { TextParameters = [place.ToUpperVantro()] });
    }
}
