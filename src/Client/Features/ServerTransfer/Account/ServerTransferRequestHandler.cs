/*
 * Sends the start and poll requests of a server move to the account service and turns the answers
 * into changes of one ServerTransferOperation. RequestTransfer hands that object out and keeps it
 * in _activeTransferOperation; the callbacks write to it through SetServerTransferProgress, so the
 * caller sees the change by looking at it. Once completed or failed it is dropped here, and the
 * next start or poll makes a new one. Two flags tell whether an answer is still awaited, and each
 * callback lowers its own first.
 */
using System;
using static Vantro.OrvexPlatform.Models.PlatformError;

namespace Vantro.Engine.Login.Orvex;

/// <summary>Starts a move to another server and asks how far it is. One request at a time is on its way.</summary>
public class ServerTransferRequestHandler
{
    const int TooManyRequests = 429;
    /// <summary>
    /// Negative, so SetServerTransferProgress leaves the percentage alone: a move that fails at 40
    /// stays at 40.
    /// </summary>
    const float KeepProgress = -1;
    const string AlreadyElsewhere = "Could not start the server transfer, account archived or already transferring";
    const string Finished = "Server transfer has finished";

    readonly ILoginController _loginService;
    readonly IAccountService _accountService;
    readonly int _version;
    bool _isStartRequestInProgress;
    bool _isPollingRequestInProgress;
    ServerTransferOperation? _activeTransferOperation;

    public ServerTransferRequestHandler(ILoginController parent, IAccountService accountService, int version)
    {
        _loginService = parent ?? throw new ArgumentNullException(nameof(parent));
        _accountService = accountService ?? throw new ArgumentNullException(nameof(accountService));
        _version = version;
    }

    public bool IsRequestInProgress => _isStartRequestInProgress || _isPollingRequestInProgress;

    ILoggerAdapter Logger => _loginService.LoginAdapter.LoggerAdapter;

    public bool RequestTransfer(uint serverInstanceId, out IServerTransferOperation operation) => RequestTransfer(serverInstanceId, null, out operation);

    /// <param name="temporaryTransferReference">The event for which the player goes; null to stay there for good.</param>
    public bool RequestTransfer(uint serverInstanceId, string? temporaryTransferReference, out IServerTransferOperation operation)
    {
        // The refusal isn't made the active operation, so a move under way is still tracked.
        // Maintenance is the reason given when both hold.
        if (_loginService.IsInMaintenanceMode || !_loginService.IsLoggedIn)
        {
            operation = new ServerTransferOperation(ServerTransferState.Failed, 0, OrvexUtils.CreateError(
                _loginService.IsInMaintenanceMode ? LoginErrorCode.InstanceMaintenanceMode : LoginErrorCode.NotInitialized));
            return false;
        }
        operation = _activeTransferOperation = new ServerTransferOperation(ServerTransferState.Unknown, 0);
        StartServerTransfer(serverInstanceId, temporaryTransferReference);
        return true;
    }

    /// <summary>
    /// StartServerTransfer reads server 0 as the way home, before it looks at the reference.
    /// </summary>
    public bool RequestRecallHome(out IServerTransferOperation operation) => RequestTransfer(0, out operation);

    public bool PollProgress(out IServerTransferOperation operation)
    {
        Logger.Log(LogLevel.Debug, "Polling Server Transfer");
        // A poll can come without a start before it; the state is then Unknown until an answer
        // changes it. While a request is on its way no second one is sent, and the result is true
        // all the same.
        operation = _activeTransferOperation ??= new ServerTransferOperation(ServerTransferState.Unknown, 0);
        return IsRequestInProgress || RequestPollProgress();
    }

    public bool RequestPollProgress()
    {
        // Other versions don't poll: nothing is sent and the operation stays as it is.
        if (_version is not (1 or 2))
            return false;
        _isPollingRequestInProgress = true;
        _accountService.PollServerTransferProgress(new CallbackContainer<int>(OnPollSuccess, OnPollError));
        return true;
    }

    void StartServerTransfer(uint serverInstanceId, string? temporaryTransferId)
    {
        Logger.Log(LogLevel.Info, "Attempting to start server transfer from {0} to {1}", _loginService.AccountInfo.ServerInstanceId, serverInstanceId);
        // State and flag are set before the service is called, since they would otherwise
        // overwrite the result of a callback that came at once.
        SetServerTransferProgress(ServerTransferState.Request, 0);
        _isStartRequestInProgress = true;
        var callbacks = new CallbackContainer<int>(OnTransferRequestSuccess, OnTransferRequestError);
        if (serverInstanceId == 0)
            _accountService.StartRecallToHomeServerTransfer(callbacks);
        else if (string.IsNullOrEmpty(temporaryTransferId))
            _accountService.StartServerTransfer(serverInstanceId, callbacks);
        else
            _accountService.StartTemporaryServerTransfer(serverInstanceId, temporaryTransferId, callbacks);
    }

    void SetServerTransferProgress(ServerTransferState state, float progress, GSError? error = null)
    {
        if (state == ServerTransferState.Unknown)
            throw new ArgumentException("Impossible to update progress: Unknown is not a valid progress state.", nameof(state));
        // An answer that comes after the operation was dropped changes nothing.
        if (_activeTransferOperation is not { } operation)
            return;
        operation.State = state;
        operation.Error = error;
        // 120 becomes 100, and a negative value keeps what was there.
        if (progress >= 0)
            operation.Progress = Math.Clamp(progress, 0, 100);
        Logger.Log(LogLevel.Info, "Set Server Transfer progress {0} / {1}", state, operation.Progress);
        if (operation.IsDone)
            _activeTransferOperation = null;
    }

    void OnTransferRequestSuccess(int progress)
    {
        _isStartRequestInProgress = false;
        Logger.Log(LogLevel.Info, "Successful request for server transfer.");
        GSService.StopAllServices();
        SetServerTransferProgress(ServerTransferState.InProgress, progress);
    }

    /// <summary>Some refusals say that the player is on the way already, or there.</summary>
    void OnTransferRequestError(GSError? error)
    {
        _isStartRequestInProgress = false;
        // Only platform errors can still mean success; any other, or none, ends as Failed.
        var answer = error?.Type == GSError.ErrorType.PLATFORM ? error : null;
        // The code for a move in progress counts as started unless the text is AlreadyElsewhere.
        // Below, && binds before ||, so ServerTransferComplete is enough by itself, while Ok needs
        // the text as well.
        if (answer?.Code == (int)ReponseCodes.ServerTransferInProgress && !Says(answer, AlreadyElsewhere))
            SetServerTransferProgress(ServerTransferState.InProgress, 0);
        else if (answer?.Code == (int)ReponseCodes.ServerTransferComplete || answer?.Code == (int)ReponseCodes.Ok && Says(answer, Finished))
            SetServerTransferProgress(ServerTransferState.Completed, 100);
        else
        {
            Logger.Log(LogLevel.Error, "Starting of Server Transfer failed: " + error);
            SetServerTransferProgress(ServerTransferState.Failed, 0, error);
            return;
        }
        Logger.Log(LogLevel.Info, "Starting of Server Transfer succeeded");
    }

    void OnPollSuccess(int progress)
    {
        _isPollingRequestInProgress = false;
        Logger.Log(LogLevel.Verbose, "Server Transfer poll progress: {0}", progress);
        // 99 is still InProgress, 100 ends the move.
        SetServerTransferProgress(progress >= 100 ? ServerTransferState.Completed : ServerTransferState.InProgress, progress);
    }

    /// <summary>A poll that got lost is repeated by the next.</summary>
    void OnPollError(GSError? error)
    {
        _isPollingRequestInProgress = false;
        // A network error other than 429 changes nothing, so polling can go on. A missing error
        // doesn't count as a network error and fails the move, with its percentage kept.
        if (error?.Type == GSError.ErrorType.PLATFORM && error.Code == (int)ReponseCodes.Ok && Says(error, Finished))
        {
            Logger.Log(LogLevel.Info, "Polling Server Transfer completed successfully");
            SetServerTransferProgress(ServerTransferState.Completed, 100);
        }
        else if (error?.Type != GSError.ErrorType.NETWORK || error.Code == TooManyRequests)
        {
            Logger.Log(LogLevel.Error, "Server Transfer failed: {0}", error);
            SetServerTransferProgress(ServerTransferState.Failed, KeepProgress, error);
        }
    }

    /// <summary>
    /// Upper and lower case matter, and an error without a message gives false.
    /// </summary>
    static bool Says(GSError error, string text) => error.Message?.Contains(text, StringComparison.Ordinal) == true;
}
