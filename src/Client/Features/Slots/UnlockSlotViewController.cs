/*
 * Fills a popup about one more slot and leads to where it can be had. AboutToShow takes the texts
 * from the context's slot spec and looks up the destination and its offers, which stay in two
 * fields until the action button is clicked. The click prepares the shop if needed, changes the
 * section and closes the popup. AboutToHide undoes the subscriptions and then tells the opener
 * through the context.
 */
#nullable enable
using System.Globalization;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.Telemetry;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.Shop;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Slots;

/// <summary>One more place for a kind of job: how many the player has, and where he gets the next.</summary>
public class UnlockSlotViewController : ViewController<UnlockSlotPopupContext>
{
    const long StarbaseBuilderToken = 1292907306;
    const long ResearchWorkerToken = 2335668132;

    [Stored] GenericButtonWidget _cancelButton = null!;
    [Stored] GenericButtonWidget _actionButton = null!;
    [Stored] TextLocalizer _nameTextLocalizer = null!;
    [Stored] TextLocalizer _amountTextLocalizer = null!;
    [Stored] TextLocalizer _howToGetMoreTextLocalizer = null!;
    [Stored] NonConvertibleResourceOriginLookup _storeConfigLookup = null!;

    SectionID _destination;
    /// <summary>
    /// Null unless the destination is a store, which is how the click knows whether to prepare the
    /// shop.
    /// </summary>
    BundleGroupConfig? _offers;

    protected override void AboutToShow()
    {
        base.AboutToShow();
        var spec = CanvasContext.SlotSpec;
        _cancelButton.SubscribeToOnClick(Close);
        _actionButton.SubscribeToOnClick(ActionButtonClicked);
        _nameTextLocalizer.SetIdentifierParams(spec.WorkerSlotSpecParams?.JobType ?? 0);
        _amountTextLocalizer.SetTextParameters(CanvasContext.AmountOwned, spec.MaxSlots);
        _howToGetMoreTextLocalizer.SetIdentifierParams((int)spec.SlotType);
        // Slots without id references are looked up as -1.
        _destination = _storeConfigLookup.GetDestinationSection(spec.IdRefs?.LocaId ?? -1, out var offers, out var isStore);
        _offers = isStore ? offers : null;
        // Decided once per showing: a section that opens later doesn't wake the button.
        _actionButton.OverrideInteractable(SectionSceneChangeController.IsOpen(_destination));
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        _cancelButton.UnsubscribeFromOnClick(Close);
        _actionButton.UnsubscribeFromOnClick(ActionButtonClicked);
        // Skipped if the context is gone by now or its opener gave no callback.
        CanvasContext?.OnPopupHidden?.Invoke();
    }

    void ActionButtonClicked()
    {
        if (_offers != null)
        {
            // A slot without worker parameters, or with another job, gives null, so no content is
            // singled out. Research gives "2335668132" as the text below.
            long? worker = (JobType?)CanvasContext.SlotSpec.WorkerSlotSpecParams?.JobType switch
            {
                JobType.StarbaseConstruction => StarbaseBuilderToken,
                JobType.Research => ResearchWorkerToken,
                _ => null
            };
            // Stored before the section changes, so that it is in place when the shop list is
            // entered.
            Hub.SectionManager.Storage.SetState(SectionID.Shop_List, new ShopListSectionStorageInfo { DisplayContentId = worker?.ToString(CultureInfo.InvariantCulture) });
        }

        Hub.SectionManager.TriggerSectionChange(_destination, _offers);
        Hub.AnalyticsSystem.PostUXEvent(AnalyticsTarget.Halvane, "tap", "ux", SceneObject.Name);
        Close();
    }

    void Close() => canvasController.Hide();
}
