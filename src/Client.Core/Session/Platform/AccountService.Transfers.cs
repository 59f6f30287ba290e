/*
 * Starts a move of the player's account between servers and reports its progress. The three
 * starting methods differ in path and places and meet in ServerTransferInternal, which reports
 * success once the server has accepted the move, not when it is finished. After that the caller
 * polls: PollServerTransferProgress asks for an instance session with the transfer flag and turns
 * its status into a percentage. RequestServerTransferStatus does a compact login instead, whose
 * reply replaces the combined account in the chosen slot.
 */
using System.Collections.Generic;
using static Vantro.OrvexPlatform.Models.PlatformError;
using ResponseRootData = Vantro.OrvexPlatform.Models.ResponseRootData;

namespace Vantro.OrvexPlatform.Services;

// Moving the player to another server: for good, for an event, and home again. The server takes its time and is asked how far it is.
public partial class AccountService
{
    public const int ServerTransferProgressComplete = 100;

    /// <summary>
    /// The HTTP status for a request that is taken on but not yet carried out.
    /// </summary>
    const int Accepted = 202;
    const string Category = "PLATFORM";

    public void StartServerTransfer(uint serverInstanceId, CallbackContainer<int> callbacks)
    {
        const string path = GamePlatformEndpoints.TRANSFER_INSTANCE_ACCOUNT;
        ServerTransferInternal(CreateRequest<PostRequest>(Fill(path, GetMasterAccountId(), GetInstanceAccountId(), serverInstanceId.ToString()), path,
            RequestDispatcher.DataType.Unspecified, RequestDispatcher.DataType.JSON), callbacks);
    }

    public void StartTemporaryServerTransfer(uint serverInstanceId, string tournamentId, CallbackContainer<int> callbacks)
    {
        const string path = GamePlatformEndpoints.SERVER_TRANSFER_EVENT;
        ServerTransferInternal(CreateRequestForTemporaryServerTransfer(Fill(path, GetInstanceAccountId(), tournamentId, serverInstanceId.ToString()), path,
            RequestDispatcher.DataType.Unspecified, RequestDispatcher.DataType.JSON), callbacks);
    }

    public void StartRecallToHomeServerTransfer(CallbackContainer<int> callbacks)
    {
        const string path = GamePlatformEndpoints.RECALL_HOME_SERVER;
        ServerTransferInternal(CreateRequest<PostRequest>(Fill(path, GetInstanceAccountId()), path,
            RequestDispatcher.DataType.Unspecified, RequestDispatcher.DataType.JSON), callbacks);
    }

    public void PollServerTransferProgress(CallbackContainer<int> callbacks) => CreateInstanceSessionId(GetMasterSessionId(), GetInstanceAccountId(),
        new CallbackContainer<InstanceSessionModel?>(session =>
        {
            // In progress gives the server's own figure, say 40. Any status other than in progress
            // or failed counts as finished and gives 100, so a caller can stop at
            // ServerTransferProgressComplete. A missing session becomes an error with code 0 and
            // HTTP code 0.
            if (session == null || session.ServerTransferStatusCode == (int)ReponseCodes.ServerTransferFailed)
                callbacks.OnError?.Invoke(new GSError(session?.Code ?? 0, session?.Message, Category, "", GSError.ErrorType.PLATFORM, "", session?.HttpCode ?? 0));
            else
                callbacks.OnSuccess?.Invoke(session.ServerTransferStatusCode == (int)ReponseCodes.ServerTransferInProgress ? session.ServerTransferProgress : ServerTransferProgressComplete);
        }, callbacks.OnError, callbacks.OnRetry), true, true);

    public void PollCompactTransferProgress(CallbackContainer<int> callbacks) => PollServerTransferProgress(callbacks);

    /// <summary>Signs in anew to read how the move is going.</summary>
    public void RequestServerTransferStatus(string platform, string authProvider, string authToken, string adhocUsername, string adhocPassword,
        string email, string password, CallbackContainer<CombinedAccountModel?> callbacks, bool setPrimary)
    {
        // Names the provider even when it is "login", which an ordinary login leaves out.
        Dictionary<string, string> form = Credentials(authProvider, authToken, adhocUsername, adhocPassword, email, password, alwaysNamesProvider: true);
        PostRequest request = CreateFormRequest(GamePlatformEndpoints.LOGIN, [platform], form);
        request.MaxRetries = 0;
        DispatchCompactLogin(request, callbacks, setPrimary, CallbackErrorHandling.Ignore);
    }

    PostRequest CreateRequestForTemporaryServerTransfer(string endpoint, string rawEndpoint, RequestDispatcher.DataType requestDataType,
        RequestDispatcher.DataType acceptDataType)
    {
        // CreateRequest would use the accounts URL of this service, so the request is built here
        // with the contents URL and has to add the version and the session header itself.
        PostRequest request = Dispatcher.GetDefaultPostRequest(GamePlatformEndpoints.CONTENTS_URL_KEY, GetVersion() + endpoint, rawEndpoint, SyncLevel.None,
            requestDataType, acceptDataType);
        if (Authenticated)
            request.Headers[PlatformServer.AUTH_HEADER] = GetMasterSessionId();
        return request;
    }

    /// <summary>A reply without an error may still say no.</summary>
    void ServerTransferInternal(PostRequest request, CallbackContainer<int> callbacks)
    {
        // Without an answer the login starts anew, and finds the player where the player is.
        (request.MaxRetries, request.TakesRefusals) = (1, true);
        // The reply is looked for with FetchModel first and then among the volatile models; if
        // neither has it, the error carries zeros.
        Dispatch(request, new CallbackContainer<ResponseRootData?>(reply =>
        {
            // Both have to match: HTTP 202 with code Ok is success, while HTTP 200 with code Ok,
            // or no reply at all, goes to OnError.
            if (reply is { HttpCode: Accepted, Code: (int)ReponseCodes.Ok })
                callbacks.OnSuccess?.Invoke(0);
            else
                callbacks.OnError?.Invoke(new GSError(reply?.Code ?? 0, reply?.Message, Category, request.URL, GSError.ErrorType.PLATFORM, request.Uid, reply?.HttpCode ?? 0));
        }, callbacks.OnError), () => Models.FetchModel<ResponseRootData>() ?? Models.PopVolatileModel<ResponseRootData>(), errorHandling: CallbackErrorHandling.LeaveToCaller);
    }
}
