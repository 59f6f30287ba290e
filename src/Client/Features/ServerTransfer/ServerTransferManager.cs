using System;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Login.Orvex;
using Vantro.Networking.Core;
using Vantro.Orvex.Accounts;
using Vantro.Orvex.MaintenanceMode;

namespace Vantro.Orvex.ServerTransfer;

/// <summary>
/// Takes the player to another server. Once the platform has agreed nothing else is asked of any server; whatever comes of it, the game then starts
/// anew and finds him where he is.
/// </summary>
public class ServerTransferManager : MonoSingleton<ServerTransferManager>
{
    public const string TextCategory = "server_transfer";

    /// <summary>A bar that fills at once would look like a mistake.</summary>
    [Stored] float _transferProgressBarMinTime = 5;

    /// <summary>In seconds.</summary>
    [Stored] float _transferTimeout = 60;

    IServerTransferOperation? _transferOperation;
    float _time;

    static ServerTransferHandler Transfers => Hub.App.AccountSystem.ServerTransfer;

    /// <summary>From 0 to 1, never ahead of the server.</summary>
    public float Progress => Math.Min(_time / _transferProgressBarMinTime, (_transferOperation?.Progress ?? 0) / 100);

    public static LocaleTextContext NameOf(uint server) => new("server_transfer_server_{0}", TextCategory) { OverrideBaseIdentifier = true, IdentifierParameters = [server] };

    public static LocaleTextContext RegionOf(uint region) => new("server_transfer_region_{0}", TextCategory) { OverrideBaseIdentifier = true, IdentifierParameters = [region] };

    public void SendStartServerTransferRequest(uint targetInstanceId, Action onAnswer) => Transfers.StartServerTransfer(targetInstanceId, new CallbackContainer<int>(
        _ =>
        {
            onAnswer();
            StopEverythingElse();
            Hub.SectionManager.TriggerSectionChange(SectionID.ServerTransferProgress, null);
        },
        error =>
        {
            Debug.LogError($"The transfer to server {targetInstanceId} was refused: {error}");
            Transfers.ForgetTransfer();
            onAnswer();
            MessageBox.Show(MessageBoxContext.Message(new LocaleTextContext("server_transfer_failed_title", TextCategory), new LocaleTextContext("server_transfer_failed", TextCategory)));
        },
        CallbackErrorHandling.Ignore));

    public void StartPollForProgress()
    {
        StopEverythingElse();
        _time = 0;
        Transfers.PollServerTransferProgress(ref _transferOperation);
    }

    protected override void OnUpdate()
    {
        if (_transferOperation is not { } operation || Hub.SectionManager.IsSectionChangeInProgress)
            return;

        _time += Clock.UnscaledDelta;
        if (Progress < 1 && !operation.HasError && _time < _transferTimeout)
            return;

        Transfers.StopServerTransferPolling();
        _transferOperation = null;
        Hub.App.Reload();
    }

    static void StopEverythingElse()
    {
        GSService.StopAllServices();
        MaintenanceModeManager.Instance.StopPoll();
        Hub.App.KillAllNetworkRequests();
    }

    [NotBuilt] public void SendStartTemporaryServerTransferRequest(uint targetInstanceId, string eventId, CallbackContainer<bool> callbacks) { }
    [NotBuilt] public void SendStartRecallToHomeServerTransfer(uint targetInstanceId, CallbackContainer<bool> callbacks) { }
    [NotBuilt] public bool TryStopPollingForProgress() => false;

    /// <summary>Moves that didn't reach their end since the program began; a new start of the game doesn't forget them.</summary>
    [NotBuilt] public int ServerTransferFailedCount => 0;
}
