using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Runtime.Serialization;

namespace Vantro.OrvexPlatform.Content;

/// <summary>How the player buys. The server takes the price and hands out the goods; the sync that follows tells of both.</summary>
public partial class ShopService
{
    const string OrderPath = "/accounts/{0}/chests/orders";
    const string OrdersPath = "/accounts/{0}/bundles/multiorders";

    struct MultipleBundlePurchaseForm
    {
        [DataMember(Name = "master_session_id")] public string MasterSessionId;
        [DataMember(Name = "bundle_ids")] public long[] BundleIds;
        [DataMember(Name = "quantities")] public uint[] Quantities;
    }

    public bool CanPurchase(Bundle? bundle) => bundle != null;

    /// <summary>Answers with the id of the offer when its goods are there.</summary>
    public void PurchaseBundle(Bundle bundle, CallbackContainer<long>? callbacks, uint quantity)
    {
        if (bundle.CurrencyType != CurrencyType.Virtual)
        {
            callbacks?.OnError?.Invoke(new GSError());
            return;
        }

        var order = CreateFormRequest(OrderPath, [_accountService.GetInstanceAccountId()], new Dictionary<string, string>
        {
            ["master_session_id"] = _accountService.GetMasterSessionId(),
            ["chest_id"] = bundle.BundleId.ToString(CultureInfo.InvariantCulture),
            ["quantity"] = quantity.ToString(CultureInfo.InvariantCulture),
            ["options"] = ""
        });
        ShopEvents.PurchaseStartedEvent.Raise(bundle);
        Send(order, [(bundle, quantity)], bundle.BundleId, callbacks);
    }

    /// <summary>All of them or none.</summary>
    public void PurchaseMultipleBundles(IList<Bundle> bundles, IList<uint> quantities, CallbackContainer<IList<long>>? callbacks)
    {
        var ids = bundles.Select(static bundle => bundle.BundleId).ToArray();
        var order = CreateRequest<PostRequest>(Fill(OrdersPath, _accountService.GetInstanceAccountId()), OrdersPath, RequestDispatcher.DataType.JSON, RequestDispatcher.DataType.Unspecified);
        order.Body = JsonParse.ToJson(new MultipleBundlePurchaseForm
        {
            MasterSessionId = _accountService.GetMasterSessionId(), BundleIds = ids, Quantities = [.. quantities]
        }, false);
        Send(order, [.. bundles.Zip(quantities)], ids, callbacks);
    }

    void Send<T>(PostRequest order, List<(Bundle Bundle, uint Quantity)> goods, T answer, CallbackContainer<T>? callbacks)
    {
        // The server knows an order by its request's id: whoever got no answer may send it again, and pays once.
        (order.MaxRetries, order.TakesRefusals) = (GameRequests.RetriesOfOrders, true);
        var names = string.Join(", ", goods.Select(static good => $"{good.Quantity} x {good.Bundle.BundleId}"));
        ErrorReporter?.LeaveBreadcrumb($"[ShopService] ordering {names}");
        Dispatcher.DispatchRequest(order, succeeded =>
        {
            ErrorReporter?.LeaveBreadcrumb($"[ShopService] {(succeeded ? "got" : "failed to get")} {names}");
            if (succeeded)
            {
                Complete(order.Body, goods, () => callbacks?.OnSuccess?.Invoke(answer));
                return;
            }

            var error = Errors.FetchError(order.Uid);
            goods.ForEach(good => _eventContainer.AddPurchaseFailed(good.Bundle, PurchaseFailureReason.Refused, error));
            callbacks?.OnError?.Invoke(error);

            // What was refused isn't as the player saw it. And without an answer only the game server knows whether it was bought.
            if (error?.Type == GSError.ErrorType.PLATFORM)
                FetchBundles(CurrencyType.Virtual.Key, ShelvesWith(goods), null);
            else
                Services.GetService<GameService>()?.ScheduleSyncForNow();
        }, null, CallbackErrorHandling.LeaveToCaller);
    }

    static ShopCategoryMask ShelvesWith(IEnumerable<(Bundle Bundle, uint Quantity)> goods) =>
        goods.Aggregate(default(ShopCategoryMask), static (shelves, good) => shelves + (ShopCategory)good.Bundle.Category);

    void Complete(string? order, List<(Bundle Bundle, uint Quantity)> goods, Action onSuccess)
    {
        IsOutdated = true;

        // Only the server knows how long one has to wait for more.
        var limited = ShelvesWith(goods.Where(static good => good.Bundle.Amount >= 0));
        foreach (var (bundle, quantity) in goods)
        {
            // What it brings day by day can be had from now on, and stands on another shelf.
            Bundle? part = null;
            if (bundle.SecondaryBundleId != 0 && TryGetBundle(bundle.SecondaryBundleId, ref part))
                limited += (ShopCategory)part!.Category;
            bundle.CountPurchase(quantity);
            _eventContainer.AddPurchaseComplete(bundle);
        }

        // What was paid is the player's: when the sync fails, the next one tells of it.
        var game = Services.GetService<GameService>();
        var isSyncing = game?.TrySync(new CallbackContainer<int>(_ => Finish(), _ =>
        {
            game.ScheduleSyncForNow();
            Finish();
        }), SyncLevel.Regular, RequestTimeoutTolerance.REALLY_REALLY_LONG, order, CallbackErrorHandling.Ignore);
        if (isSyncing != true)
            Finish();

        // Until then the offer looks as if it could be had once more.
        void Finish()
        {
            if (limited.Value != 0)
                FetchBundles(CurrencyType.Virtual.Key, limited, new CallbackContainer<List<Bundle>>(_ => onSuccess(), _ => onSuccess()));
            else
                onSuccess();
        }
    }
}
