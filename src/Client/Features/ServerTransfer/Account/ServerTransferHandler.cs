/*
 * Starts moves to another server, for callers with callbacks or with an operation to look at, and
 * polls how far they are. The requests go through the ServerTransferRequestHandler of the login
 * controller, so Reset has to run first; until then a start is refused. StartWatched runs one of
 * the starts and leaves it to the coroutine Watch to report the outcome, while
 * PollServerTransferProgress has a second coroutine that goes on asking. The last operation, a
 * refused one included, stays in _transferOperation until it is replaced or forgotten.
 */
using System;
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Vantro.Engine.Login.Orvex;
using static Vantro.OrvexPlatform.Models.PlatformError;

namespace Vantro.Orvex.Accounts;

/// <summary>Moves the player to another server and watches how that goes. One start at a time is watched.</summary>
public class ServerTransferHandler
{
    const int NotPossible = 432;

    /// <summary>The code with which a second wish is answered while the first is on its way.</summary>
    public const int StartedAlready = 433;

    readonly AccountSystem _accountSystem;
    ILoginController? _loginController;
    float _trottleTime;
    object? _checkPollProgress;
    /// <summary>
    /// Set while Watch runs, and so also the sign that a start is under way and another has to be
    /// refused.
    /// </summary>
    object? _checkLegacyRequests;
    IServerTransferOperation? _transferOperation;

    public ServerTransferHandler(AccountSystem parent) => _accountSystem = parent ?? throw new ArgumentNullException(nameof(parent));

    /// <summary>
    /// The shape that the three starts share, so that StartWatched can run any of them; the lambdas
    /// bind the ids.
    /// </summary>
    delegate bool Start([NotNull] ref IServerTransferOperation? operation);

    ICoroutineAdapter Routines => _accountSystem.LoginAdapter.CoroutineAdapter;
    ServerTransferRequestHandler Requests => _loginController!.TransferRequestHandler;

    /// <param name="trottleTime">Seconds between two questions.</param>
    public void Reset(ILoginController loginController, float trottleTime) => (_loginController, _trottleTime) = (loginController, trottleTime);

    /// <summary>The state of the last move, until the player knows how it ended.</summary>
    public ServerTransferState GetServerTransferStatus() => _transferOperation?.State ?? ServerTransferState.Unknown;

    /// <summary>Why it has failed; 0 when the server hasn't said.</summary>
    public int GetServerTransferFailure() => _transferOperation?.Error is { Type: GSError.ErrorType.PLATFORM } error ? error.Code : 0;

    public void ForgetTransfer() => _transferOperation = null;

    public void StartServerTransfer(uint serverInstanceId, CallbackContainer<int> callbacks) =>
        StartWatched(([NotNull] ref IServerTransferOperation? operation) => StartServerTransfer(serverInstanceId, ref operation), callbacks);

    public void StartTemporaryServerTransfer(uint serverInstanceId, string tournamentId, CallbackContainer<int> callbacks) =>
        StartWatched(([NotNull] ref IServerTransferOperation? operation) => StartTemporaryTransfer(serverInstanceId, tournamentId, ref operation), callbacks);

    public void StartRecallToHomeServerTransfer(uint serverInstanceId, CallbackContainer<int> callbacks) => StartWatched(StartRecallHome, callbacks);

    /// <summary>
    /// IsPossible comes first because Requests can't be reached without a login controller.
    /// Arguments are evaluated from left to right, so the operation that RequestTransfer puts out
    /// is the one that Keep stores.
    /// </summary>
    public bool StartServerTransfer(uint serverInstanceId, [NotNull] ref IServerTransferOperation? transferOperation) =>
        IsPossible(ref transferOperation) && Keep(Requests.RequestTransfer(serverInstanceId, out transferOperation), transferOperation);

    public bool StartTemporaryTransfer(uint serverInstanceId, string temporaryTransferId, [NotNull] ref IServerTransferOperation? transferOperation)
    {
        if (!IsPossible(ref transferOperation))
            return false;
        // The request handler takes an empty id for a move for good, so it has to be refused here.
        if (string.IsNullOrEmpty(temporaryTransferId))
            return Refuse("Missing temporary transfer source ID.", out transferOperation);
        return Keep(Requests.RequestTransfer(serverInstanceId, temporaryTransferId, out transferOperation), transferOperation);
    }

    public bool StartRecallHome([NotNull] ref IServerTransferOperation? transferOperation) =>
        IsPossible(ref transferOperation) && Keep(Requests.RequestRecallHome(out transferOperation), transferOperation);

    /// <summary>Goes on asking until the move has ended.</summary>
    public bool PollServerTransferProgress([NotNull] ref IServerTransferOperation? transferOperation)
    {
        if (!IsPossible(ref transferOperation))
            return false;
        Requests.PollProgress(out transferOperation);
        _transferOperation = transferOperation;
        // The old routine is stopped first, so that only one goes on asking.
        StopServerTransferPolling();
        _checkPollProgress = Routines.StartCoroutine(Poll(transferOperation));
        return true;
    }

    public void StopServerTransferPolling()
    {
        if (_checkPollProgress != null)
            Routines.StopCoroutine(_checkPollProgress);
        _checkPollProgress = null;
    }

    void StartWatched(Start start, CallbackContainer<int> callbacks)
    {
        if (_checkLegacyRequests != null)
        {
            callbacks.OnError?.Invoke(ClientError(StartedAlready, "A server transfer is being started already.", "Server Transfer", 400));
            return;
        }
        IServerTransferOperation? operation = null;
        if (start(ref operation))
            _checkLegacyRequests = Routines.StartCoroutine(Watch(operation, callbacks));
        else
            callbacks.OnError?.Invoke(operation.Error);
    }

    IEnumerator Watch(IServerTransferOperation operation, CallbackContainer<int> callbacks)
    {
        // Waits at least once, so that StartWatched has stored the coroutine before the field is
        // cleared below, even if the answer came at once. The loop ends when the state has moved
        // on or no request is on its way any more.
        do
            yield return null;
        while (operation.State is ServerTransferState.Unknown or ServerTransferState.Request && Requests.IsRequestInProgress);
        // Cleared before the callbacks, so that they can start another move at once.
        _checkLegacyRequests = null;
        if (operation.State is ServerTransferState.InProgress or ServerTransferState.Completed)
            callbacks.OnSuccess?.Invoke((int)operation.Progress);
        else
            callbacks.OnError?.Invoke(operation.Error ?? ClientError((int)ReponseCodes.ServerTransferFailed, "Inconsistent internal transfer operation state.", "CLIENT", 200));
    }

    IEnumerator Poll(IServerTransferOperation operation)
    {
        while (!operation.IsDone && !operation.HasError)
        {
            while (Requests.IsRequestInProgress)
                yield return null;
            yield return _trottleTime;
            // Looks again after the pause, because the answer may have ended the move meanwhile.
            // The request handler drops a finished operation, and asking once more would begin a
            // new one there. A poll lost on the network leaves no error, so the loop goes on.
            if (!operation.IsDone)
                Requests.PollProgress(out _);
        }
        _checkPollProgress = null;
    }

    bool IsPossible([NotNullWhen(false)] ref IServerTransferOperation? operation) =>
        _loginController != null || Refuse("Internal login controller has not been initialized.", out operation);

    /// <summary>
    /// Becomes the last operation, too, so the status turns to Failed. The error is of type CLIENT,
    /// for which GetServerTransferFailure answers 0.
    /// </summary>
    bool Refuse(string reason, out IServerTransferOperation operation)
    {
        operation = _transferOperation =
            new ServerTransferOperation(ServerTransferState.Failed, 0, ClientError(NotPossible, reason, "Server Transfer", 400));
        return false;
    }

    /// <summary>
    /// Also stores an operation whose start was turned down, so that its failure can be read
    /// afterwards.
    /// </summary>
    bool Keep(bool isStarted, IServerTransferOperation operation)
    {
        _transferOperation = operation;
        return isStarted;
    }

    static GSError ClientError(int code, string message, string category, int httpCode) => new(code, message, category, "", GSError.ErrorType.CLIENT, "", httpCode);
}
