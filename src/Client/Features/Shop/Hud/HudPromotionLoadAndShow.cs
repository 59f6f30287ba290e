/*
 * Feeds the HUD's two promotion elements, one for a crate on sale and one for a promoted crate,
 * from what ShopSceneManager currently names as such. Setting up the context subscribes to changes
 * of the offers, asks for the crates' shelves and fills the elements at once; each later change
 * fills them again. Clearing or destroying it ends the subscriptions.
 */
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Shop;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Events;

namespace Vantro.Orvex.Promotions;

/// <summary>Chooses what the HUD points at, again whenever the shop has changed.</summary>
public class HudPromotionLoadAndShow : HUDLoadAndShow<PromotionHudViewControllerContext>
{
    [Stored] PromotionElement _saleElement = new();
    [Stored] PromotionElement _chestElement = new();

    protected override void InitializeContext()
    {
        Context = new PromotionHudViewControllerContext(_saleElement, _chestElement);
        // Setting up may happen more than once; without this, each handler would run twice per
        // change.
        StopListening();
        ShopSceneManager.Instance.OnBundleListChanged += SetUp;
        ShopEvents.BundlesStateChangedEvent += OnStatesChanged;
        // The result is ignored on success, as the elements are filled from the manager, not from
        // this list.
        ShopSceneManager.Instance.FetchBundles(CurrencyType.Virtual, default(ShopCategoryMask) + ShopCategory.Chests + ShopCategory.Resources_DRP, new CallbackContainer<List<Bundle>>(static _ => { },
            static error => Debug.LogErrorFormat("[{0}] Failed to fetch bundles, GSError: {1}", nameof(HudPromotionLoadAndShow), error.Message), CallbackErrorHandling.Ignore));
        // Shows what is already known without waiting for the request.
        SetUp();
    }

    protected override void OnDestroyed()
    {
        StopListening();
        base.OnDestroyed();
    }

    /// <summary>Another player may come.</summary>
    public override void ClearInternalState()
    {
        StopListening();
        _saleElement.SetBundle(null);
        _chestElement.SetBundle(null);
        base.ClearInternalState();
    }

    void SetUp()
    {
        _saleElement.SetBundle(ShopSceneManager.Instance.SaleChest);
        _chestElement.SetBundle(ShopSceneManager.Instance.PromotionChest);
    }

    void OnStatesChanged(List<Bundle> bundles)
    {
        // Must come before SetUp, which reads the manager's choice.
        ShopSceneManager.Instance.ForceUpdateBundles();
        SetUp();
    }

    void StopListening()
    {
        ShopEvents.BundlesStateChangedEvent -= OnStatesChanged;
        // On teardown the manager may not be there, so it is asked for only when initialized.
        if (ShopSceneManager.Initialized)
            ShopSceneManager.Instance.OnBundleListChanged -= SetUp;
    }
}
