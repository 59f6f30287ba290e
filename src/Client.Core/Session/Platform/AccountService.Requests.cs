/*
 * Builds the forms and queries for logins, new accounts, sessions and account changes, and sends
 * each with a function that turns the reply into the caller's result. Unless it only polls a
 * transfer, a reply that describes an account or session is stored in the slot chosen by
 * setPrimary, and the same object goes to the caller. A login is either compact, where one reply
 * fills Combined and turns on _useCompactEndpoint, or goes step by step through master session,
 * account list and instance session. The later steps need ids from the earlier ones, which the
 * caller passes in.
 */
using System.Collections.Generic;

namespace Vantro.OrvexPlatform.Services;

// The requests that sign in, make accounts and change them. The fields of each form are sent in the order in which they stand here.
public partial class AccountService
{
    const string CombinedParser = "combined_account_model_parser";
    const string MasterSessionParser = "master_session_parser";
    const string InstanceSessionParser = "instance_session_parser";
    const string OwnProvider = "login";

    /// <summary>
    /// Works out as "vantro_Android", which is sent as channel or source_channel.
    /// </summary>
    static string Channel => "vantro_" + GetPublishChannelName();

    public static string GetPublishChannelName() => "Android";

    public void RequestLoginExistingAccount(string platform, string authProvider, string authToken, string adhocUsername, string adhocPassword,
        string email, string password, string partnerId, CallbackContainer<CombinedAccountModel?> callbacks, bool setPrimary)
    {
        Dictionary<string, string> form = Credentials(authProvider, authToken, adhocUsername, adhocPassword, email, password);
        form["partner_id"] = partnerId;
        PostRequest request = CreateFormRequest(GamePlatformEndpoints.LOGIN, [platform], form);
        // A failed login isn't sent again by itself; the caller decides what follows.
        request.MaxRetries = 0;
        DispatchCompactLogin(request, callbacks, setPrimary, CallbackErrorHandling.Ignore);
    }

    /// <summary>
    /// The requestId travels in the transaction header and not in the form; null leaves the
    /// request's headers as they were made.
    /// </summary>
    public void RequestLoginCreateAccount(string platform, string authProvider, string authToken, string adhocUsername, string adhocPassword,
        string email, string password, string username, string languageCode, int instanceId, string partnerId, string referrer, string campaign,
        CallbackContainer<CombinedAccountModel?> callbacks, bool setPrimary, string? requestId = null)
    {
        Dictionary<string, string> form = Credentials(authProvider, authToken, adhocUsername, adhocPassword, email, password);
        form["username"] = username;
        form["language"] = languageCode;
        form["instance_id"] = instanceId.ToString();
        form["partner_id"] = partnerId;
        form["referrer"] = referrer;
        form["campaign"] = campaign;
        PostRequest request = CreateFormRequest(GamePlatformEndpoints.CREATE_ACCOUNT, [platform], form);
        request.TakesRefusals = true;
        if (requestId != null)
            request.Headers[HttpRequest.TransactionHeader] = requestId;
        DispatchCompactLogin(request, callbacks, setPrimary, CallbackErrorHandling.HandleError);
    }

    public void CreateNewAccount(string method, int instanceId, string email, string username, string password, string nickname, string language,
        string auth_device, bool forceUnique, bool noAckToS, CallbackContainer<NewAccountDetails> callbacks, bool setPrimary)
    {
        var form = new Dictionary<string, string>
        {
            ["source"] = method,
            ["instance_id"] = instanceId.ToString(),
            ["email"] = email,
            ["password"] = password,
            ["force_unique"] = Flag(forceUnique),
            ["nickname"] = nickname,
            ["name"] = nickname,
            ["product_code"] = _productCode,
            ["no_ack_tos"] = Flag(noAckToS),
            ["language"] = language,
        };
        // An empty user name is left out altogether, while auth_device below is added even when
        // empty.
        if (!string.IsNullOrEmpty(username))
            form["extra_username"] = username;
        form["auth_device"] = auth_device;
        form["source_channel"] = Channel;
        // Two models are taken from the one reply. The account is also kept in the slot, so the
        // caller and the slot share one object; the extra data goes only to the caller.
        Dispatch(CreateFormRequest(GamePlatformEndpoints.ACCOUNTS, [], form), callbacks, () => new NewAccountDetails
        {
            Account = Slot(setPrimary).NewAccount = Models.TakeVolatileModel<AccountModel>(),
            ExtraData = Models.TakeVolatileModel<ExtraDataModel>(),
        });
    }

    public void GetInstanceAccounts(string masterAccountId, string masterSessionId, CallbackContainer<InstanceAccountList?> callbacks, bool setPrimary)
    {
        GetRequest request = CreateQuery(GamePlatformEndpoints.INSTANCE_ACCOUNTS, masterAccountId, masterSessionId);
        // The assignment is also the result, so the caller gets the very list that the slot keeps.
        // ActiveIndex isn't touched and now counts in the new list.
        Dispatch(request, callbacks, () => Slot(setPrimary).InstanceAccounts = Models.TakeVolatileModel<InstanceAccountList>());
    }

    public void CreateInstanceAccount(string masterAccountId, string masterSessionId, int instanceId, string language, string nickname,
        bool forceUnique, CallbackContainer<AccountModel?> callbacks, bool setPrimary)
    {
        var form = new Dictionary<string, string>
        {
            ["session_id"] = masterSessionId,
            ["instance_id"] = instanceId.ToString(),
            ["language"] = language,
            ["name"] = nickname,
            ["source_channel"] = Channel,
            ["force_unique"] = Flag(forceUnique),
            ["product_code"] = _productCode,
        };
        Dispatch(CreateFormRequest(GamePlatformEndpoints.INSTANCE_ACCOUNTS, [masterAccountId], form), callbacks, () =>
        {
            var account = Models.TakeVolatileModel<AccountModel>();
            Slot(setPrimary).NewInstanceAccount = account;
            // Adding at the end leaves an ActiveIndex already set on the same account. Without a
            // loaded list nothing is added, and the caller still gets the account.
            _primary.InstanceAccounts?.Accounts?.Add(account);
            return account;
        });
    }

    public void CreateMasterSessionId(string method, string username, string password, string partnerTrackingName, string partnerTrackingId,
        string? authDevice, CallbackContainer<MasterSessionModel?> callbacks, bool setPrimary)
    {
        var form = new Dictionary<string, string>
        {
            ["method"] = method,
            ["username"] = username,
            ["password"] = password,
            ["partner_tracking_name"] = partnerTrackingName,
            ["partner_tracking_id"] = partnerTrackingId,
            ["product_code"] = _productCode,
            ["channel"] = Channel,
        };
        if (!string.IsNullOrEmpty(authDevice))
            form["auth_device"] = authDevice;
        PostRequest request = CreateFormRequest(GamePlatformEndpoints.SESSIONS, [], form);
        request.MaxRetries = 0;
        // GetMasterSessionId and GetMasterAccountId read this session only while
        // _useCompactEndpoint is off; after a compact login they read Combined.
        Dispatch(request, callbacks, () => Slot(setPrimary).MasterSession = Models.TakeVolatileModel<MasterSessionModel>(), MasterSessionParser);
    }

    /// <summary>With the flag the answer only tells how a move to another server is going, and isn't kept.</summary>
    public void CreateInstanceSessionId(string masterSessionId, string instanceAccountId, CallbackContainer<InstanceSessionModel?> callbacks,
        bool pollServerTransferStatus, bool setPrimary)
    {
        var form = new Dictionary<string, string> { ["account_id"] = instanceAccountId, ["server_transfer"] = Flag(pollServerTransferStatus) };
        Dispatch(CreateFormRequest(GamePlatformEndpoints.INSTANCE_SESSIONS, [masterSessionId], form), callbacks, () =>
        {
            var session = Models.TakeVolatileModel<InstanceSessionModel>();
            // A poll must not replace the session in use: outside the compact path
            // GetInstanceSessionId would then hand out the polled one, and the heartbeat sends
            // that id.
            if (!pollServerTransferStatus)
                Slot(setPrimary).InstanceSession = session;
            return session;
        }, InstanceSessionParser);
    }

    /// <summary>The new name shows at once; the old one comes back when the server refuses.</summary>
    public void SetAccountName(string languageCode, string newName, CallbackContainer<int> callbacks)
    {
        // Without a local profile the request still goes out, and only the local update and its
        // event are left out.
        UserProfile? profile = Services.GetService<UserProfileService>()?.GetLocalUserProfile();
        // Taken before the change below, because the refusal branch needs it to undo the name.
        string? oldName = profile?.Name;
        if (profile != null)
            profile.Name = newName;
        var form = new Dictionary<string, string> { ["session_id"] = GetMasterSessionId(), ["language"] = languageCode, ["name"] = newName };
        PostRequest request = CreateFormRequest(GamePlatformEndpoints.INSTANCE_ACCOUNT, OwnAccount, form);
        request.MaxRetries = 1;
        Dispatcher.DispatchRequest(request, successful =>
        {
            if (successful)
                callbacks.OnSuccess?.Invoke(0);
            else
            {
                // The name goes back before OnError runs, so a handler that reads the profile sees
                // the old one.
                if (profile != null)
                    profile.Name = oldName;
                callbacks.OnError?.Invoke(Errors.FetchError(request.Uid));
            }
            // Signalled after either outcome, since a refusal has changed the name a second time.
            profile?.DirtyFlagsObservable.TriggerReactiveEvent();
            if (profile != null)
                UserProfileEvents.TriggerUserProfileUpdatedEvent([profile]);
        }, null, CallbackErrorHandling.HandleError);
    }

    public void SetAccountLanguage(string languageCode, CallbackContainer<int> callbacks)
    {
        var form = new Dictionary<string, string> { ["session_id"] = GetMasterSessionId(), ["language"] = languageCode };
        Dispatch(CreateFormRequest(GamePlatformEndpoints.INSTANCE_ACCOUNT, OwnAccount, form), callbacks, () => 0);
    }

    public void AcknowledgeTermsOfService(CallbackContainer<int> callbacks)
    {
        var form = new Dictionary<string, string> { ["session_id"] = GetMasterSessionId() };
        // The order matters: Fill puts the first id into place {0} of the path and the second into
        // {1}.
        string[] places = [GetMasterAccountId(), GetInstanceAccountId()];
        Dispatch(CreateFormRequest(GamePlatformEndpoints.ACCEPT_TERMS_OF_SERVICE, places, form), callbacks, () => 0);
    }

    /// <summary>
    /// Both ids come from the active primary account and are read at each use, so the account must
    /// be known before a call. Fill turns a missing id into an empty segment.
    /// </summary>
    string?[] OwnAccount => [GetInstanceAccount(true)?.MasterAccountId, GetInstanceAccountId()];

    static string Flag(bool value) => value ? "1" : "0";

    static Dictionary<string, string> Credentials(string authProvider, string authToken, string adhocUsername, string adhocPassword,
        string email, string password, bool alwaysNamesProvider = false)
    {
        var form = new Dictionary<string, string>();
        // With "login" the field is missing by default and present when alwaysNamesProvider is
        // true; any other provider is named in both cases.
        if (alwaysNamesProvider || authProvider != OwnProvider)
            form["auth_provider"] = authProvider;
        form["auth_token"] = authToken;
        form["ad_hoc_username"] = adhocUsername;
        form["ad_hoc_password"] = adhocPassword;
        form["email"] = email;
        form["password"] = password;
        form["channel"] = Channel;
        return form;
    }

    GetRequest CreateQuery(string path, string masterAccountId, string masterSessionId)
    {
        var request = CreateRequest<GetRequest>(Fill(path, masterAccountId), path, RequestDispatcher.DataType.Unspecified, RequestDispatcher.DataType.Unspecified);
        // Escaped so that a character such as & can't end the parameter: "a&b" becomes "a%26b". A
        // null id is sent as an empty value.
        request.AddParam("session_id", System.Uri.EscapeDataString(masterSessionId ?? ""));
        return request;
    }

    void DispatchCompactLogin(PostRequest request, CallbackContainer<CombinedAccountModel?> callbacks, bool setPrimary, CallbackErrorHandling errorHandling)
    {
        Dispatch(request, callbacks, () =>
        {
            // From here the id getters read Combined instead of the separate sessions and list, so
            // the flag and the model have to be set together.
            _useCompactEndpoint = true;
            return Slot(setPrimary).Combined = Models.TakeVolatileModel<CombinedAccountModel>();
        }, CombinedParser, errorHandling);
    }
}
