/*
 * Runs a popup about a missing resource or missing workers and leads the player to a source.
 * Showing it binds the item, writes the amounts and lets FindSource pick the destination, which
 * the action button then uses for its state and its label. A click on that button goes to the
 * destination with the stored arguments and closes the popup; cancelling only closes it.
 */
#nullable enable
using System.Globalization;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.Telemetry;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Shop;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Inventories;

/// <summary>Something is missing that money can't buy: how much, where it comes from, and the way there.</summary>
public class NonConvertibleResourceViewController : ViewController<NonConvertibleResourcePopupContext>
{
    static readonly int ButtonLayoutParameter = NameHash.Of("ButtonLayout");

    [Stored] GenericButtonWidget _cancelButton = null!;
    [Stored] GenericButtonWidget _actionButton = null!;
    [Stored] InventoryItemInfoWidget _resourceElement = null!;
    [Stored] TextLocalizer _amount = null!;
    [Stored] TextLocalizer _howToGetMoreText = null!;
    [Stored] Animator _animator = null!;
    [Stored] NonConvertibleResourceOriginLookup _storeConfigLookup = null!;

    /// <summary>
    /// Both are set by FindSource on showing and read again when the action button is clicked.
    /// </summary>
    SectionID _destination;
    object? _arguments;

    protected override void AboutToShow()
    {
        base.AboutToShow();
        _cancelButton.SubscribeToOnClick(Close);
        _actionButton.SubscribeToOnClick(GoToResourceSourceClicked);
        var cost = CanvasContext.CostData;
        // Without ItemData the item is made from the resource's cost, so the context needs one or
        // the other. Costs for workers carry no ResourceCostData and therefore need ItemData.
        var item = CanvasContext.ItemData ?? new InventoryItem(cost!.ResourceCostData!.Cost, false);
        _resourceElement.BindDataContext(null, item);
        _resourceElement.RefreshAppearance();
        _amount.SceneObject.SetActive(cost != null);
        if (cost != null)
            _amount.SetTextParameters(cost.OwnedAmount, cost.CostAmount);
        _howToGetMoreText.SetContext(new LocaleTextContext(InventoryItemLocaleSettings.SharedSettings.GetMoreLocale) { IdentifierParameters = [item.IdRefs?.LocaId ?? 0] });
        _animator.SetInteger(ButtonLayoutParameter, (int)CanvasContext.ButtonLayoutMode);
        // Has to come before the button is set up, since the next two steps read _destination.
        FindSource(cost);
        _actionButton.OverrideInteractable(SectionSceneChangeController.IsOpen(_destination));
        // The section's name fills the key: Shop_List gives "section_Shop_List".
        _actionButton.OverrideTextContext(new LocaleTextContext("section_{0}", "hud") { IdentifierParameters = [_destination.ToString()] });
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        _cancelButton.UnsubscribeFromOnClick(Close);
        _actionButton.UnsubscribeFromOnClick(GoToResourceSourceClicked);
        CanvasContext?.OnPopupHidden?.Invoke();
    }

    void FindSource(NonConvertibleCostData? cost)
    {
        _destination = _storeConfigLookup.GetDestinationSection(cost?.IdRefs?.LocaId ?? -1, out var config, out var isStore);
        // A store gets its config, a resource found only in the scrapyard passes its spec id, and
        // other destinations get null.
        _arguments = isStore ? config : cost is { IsScrapyardExclusive: true } ? cost.SpecId : null;
        // The shop list takes the content to display from stored state, so the spec id is left
        // there as text, 42 as "42", before any click opens the section.
        if (isStore && _destination == SectionID.Shop_List && config.Category == ShopCategory.Lumerac && cost != null)
            Hub.SectionManager.Storage.SetState(SectionID.Shop_List, new ShopListSectionStorageInfo { DisplayContentId = cost.SpecId.ToString(CultureInfo.InvariantCulture) });
    }

    void GoToResourceSourceClicked()
    {
        Hub.SectionManager.TriggerSectionChange(_destination, _arguments);
        Hub.AnalyticsSystem.PostUXEvent(AnalyticsTarget.Halvane, "tap", "ux", SceneObject.Name);
        Close();
    }

    void Close() => canvasController.Hide();
}
