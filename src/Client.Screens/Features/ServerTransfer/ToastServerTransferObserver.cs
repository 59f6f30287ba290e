namespace Vantro.Orvex.HUD;

/// <summary>Welcomes players who have moved to another server, or tells them that they haven't. The game starts anew after a move, so the news wait for its servers' names.</summary>
public class ToastServerTransferObserver : ToastObserver
{
    protected override void Listen() => LifecycleManagerEvents.GameInfoRetrievedEvent += CheckServerTransferStatus;

    void CheckServerTransferStatus(ProductInfoHolder? info)
    {
        var (transfer, login) = (Hub.App.AccountSystem.ServerTransfer, Hub.App.AccountSystem.Authentication);
        var (status, missed) = (transfer.GetServerTransferStatus(), login.GetServerTransferFailureOnLogin());
        var hasMoved = status == ServerTransferState.Completed || login.WasServerTransferCompleteOnLogin();
        if (!hasMoved && status != ServerTransferState.Failed && missed == 0 || info?.Product is not { HomeInstance: not null, CurrentInstance: { } server })
            return;

        var reason = ServerTransferManager.ReasonFor(transfer.GetServerTransferFailure() is not 0 and var known ? known : missed);
        transfer.ForgetTransfer();
        EnqueueToast(new Toast(ToastState.Standard, hasMoved ? _localeSettings.ServerTransferWelcomeContext : _localeSettings.ServerTransferFailureContext,
            _localeSettings.StationBattleIconId, null, GameEvents.TOASTS_SHOW_NEUTRAL, null,
            ServerTransferManager.RegionOf(server.Region.Num), ServerTransferManager.NameOf(server.Id), reason)
        { Timeout = ToastTimeout.Long });
    }
}
