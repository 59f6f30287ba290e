/*
 * Shows one toast about the outcome of a server transfer once the game info has arrived. The
 * account system says whether the move was completed or failed; the toast takes its text from
 * that, and its region and server name from the current instance. The transfer is forgotten before
 * the toast is queued.
 */
using Vantro.Client.Core;
using Vantro.Engine.Login.Core;
using Vantro.Orvex.ServerTransfer;
using Vantro.OrvexPlatform.Models;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Orvex.HUD;

/// <summary>Welcomes who has moved to another server, or tells him that he hasn't. The game starts anew after a move, so the news wait for its servers' names.</summary>
public class ToastServerTransferObserver : ToastObserver
{
    protected override void Listen() => LifecycleManagerEvents.GameInfoRetrievedEvent += CheckServerTransferStatus;

    protected override void StopListening() => LifecycleManagerEvents.GameInfoRetrievedEvent -= CheckServerTransferStatus;

    void CheckServerTransferStatus(ProductInfoHolder? info)
    {
        var transfer = Hub.App.AccountSystem.ServerTransfer;
        var hasMoved = transfer.GetServerTransferStatus() == ServerTransferState.Completed || Hub.App.AccountSystem.Authentication.WasServerTransferCompleteOnLogin();
        // Goes on only after a move or a failure, and only with both a home and a current
        // instance. Returning here leaves the transfer unforgotten, so a later event can still
        // announce it.
        if (!hasMoved && transfer.GetServerTransferStatus() != ServerTransferState.Failed || info?.Product is not { HomeInstance: not null, CurrentInstance: { } server })
            return;

        // Read before the transfer is forgotten on the next line.
        var reason = ServerTransferManager.ReasonFor(transfer.GetServerTransferFailure());
        transfer.ForgetTransfer();
        EnqueueToast(new Toast(ToastState.Standard, hasMoved ? _localeSettings.ServerTransferWelcomeContext : _localeSettings.ServerTransferFailureContext,
            _localeSettings.StationBattleIconId, null, GameEvents.TOASTS_SHOW_NEUTRAL, null,
            ServerTransferManager.RegionOf(server.Region.Num), ServerTransferManager.NameOf(server.Id), reason)
        { Timeout = ToastTimeout.Long });
    }
}
