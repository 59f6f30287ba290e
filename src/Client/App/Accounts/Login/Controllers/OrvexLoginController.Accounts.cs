/*
 * Holds the requests behind the login's states. Each action sends one through OrvexServiceAdapter,
 * with callbacks from Callbacks; a reply is stored through AuthenticationService, and
 * GotoNextState then gets null for success or an error. The derived controllers decide there what
 * comes next, so an action must call it once its data is saved. Automatic and manual logins share
 * the code and differ in which master session they use and in whether the stored account may be
 * cleared.
 */
using OrvexLib.ServerInfo.Events;
using Vantro.Engine.Login.Platforms;
using static Vantro.OrvexPlatform.Models.PlatformError;

namespace Vantro.Engine.Login.Orvex;

// The actions of the states: each sends a request, takes what it brings into the account record, and goes on.
public abstract partial class OrvexLoginController
{
    const int BadRequest = 400;

    /// <summary>
    /// A manual login works with the master account it has signed in to, which may be another than
    /// the one in AccountInfo.
    /// </summary>
    string MasterAccountId => LoginType == LoginType.Manual ? LoggedInMasterAccountId : AccountInfo.MasterAccountId;
    string MasterSessionId => LoginType == LoginType.Manual ? LoggedInMasterSessionId : AccountInfo.MasterSessionId;
    bool HasMasterSession => !string.IsNullOrEmpty(MasterAccountId) && !string.IsNullOrEmpty(MasterSessionId);

    protected abstract void LoginExistingAccount();
    protected abstract void CreateNewAccount();

    /// <summary>
    /// The name of the request goes along because OnAccountReceived handles both replies and has to
    /// tell them apart.
    /// </summary>
    protected void RequestLoginExistingAccount() => OrvexServiceAdapter.RequestLoginExistingAccount(
        Callbacks<CombinedAccountModel?>(reply => OnAccountReceived(reply, nameof(RequestLoginExistingAccount))), IsPrimary);

    protected void RequestLoginCreateAccount() => OrvexServiceAdapter.RequestLoginCreateAccount(
        Callbacks<CombinedAccountModel?>(reply => OnAccountReceived(reply, nameof(RequestLoginCreateAccount))), IsPrimary);

    protected void CreateMasterSession() => OrvexServiceAdapter.CreateMasterSession(Callbacks<MasterSessionModel?>(session =>
    {
        if (session == null)
        {
            GotoNextState(OrvexUtils.CreateError(LoginErrorCode.MissingData));
            return;
        }
        // Saved before Succeed, since the next request needs the master session.
        SaveMasterSessionData(session);
        Succeed("\tCreate new master session succeeded");
    }), IsPrimary);

    protected void CreateNewMasterAccount() => OrvexServiceAdapter.CreateNewMasterAccount(Callbacks<AccountService.NewAccountDetails>(details =>
    {
        SaveInstanceAccountData(details.Account, details.ExtraData);
        Succeed("\tCreate new master account succeeded");
    }), IsPrimary, AccountInfo.ManualServerInstanceId);

    protected void ChangePlatform()
    {
        if (AuthenticationService.ChangeToNextPlatform())
        {
            SetCurrentState(State.Authenticate);
            // A login at the start begins anew by itself and is past this state now.
            GotoNextState(null);
            return;
        }
        Logger.Log(LogLevel.Error, "Login failed with all authentication types");
        GotoNextState(OrvexUtils.CreateError(LoginErrorCode.NoAuthenticationMethods, message: "All authentication methods failed"));
    }

    protected void GetAuthenticationMethods()
    {
        // RequireMasterSession has already reported the error when it returns false, so nothing
        // more is to be done here.
        if (RequireMasterSession())
            OrvexServiceAdapter.GetAuthenticationMethods(MasterAccountId, MasterSessionId, Callbacks<AuthMethodList?>(OnGetAuthenticationMethodsSuccess), IsPrimary);
    }

    /// <summary>
    /// Links the player's new sign-in to the master account of the manual login, hence the LoggedIn
    /// values and not those of AccountInfo.
    /// </summary>
    protected void AssociateAccount() => OrvexServiceAdapter.AssociateAccountToMasterAccount(LoggedInMasterAccountId, LoggedInMasterSessionId,
        Callbacks<int>(_ => Succeed("\tLink new authentication method succeeded")));

    protected void ReAssociate() => OrvexServiceAdapter.ReAssociateAuthToMasterAccount(LoggedInMasterSessionId,
        Callbacks<int>(_ => Succeed("\tRe-Associating authentication method succeeded")));

    protected void GetInstanceAccounts() => OrvexServiceAdapter.GetInstanceAccounts(Callbacks<InstanceAccountList?>(list =>
    {
        // Only the first account of the list is used. A null or empty list becomes
        // EmptyInstanceAccounts, which leaves it to GotoNextState what to do.
        if (list?.Accounts is { Count: > 0 } accounts)
        {
            SaveInstanceAccountData(accounts[0], null);
            Succeed("\tGet instance accounts succeeded");
            return;
        }
        Logger.Log(LogLevel.Warning, "\tNo instance accounts available");
        GotoNextState(OrvexUtils.CreateError(LoginErrorCode.EmptyInstanceAccounts));
    }), IsPrimary);

    protected void CreateInstanceAccount() => OrvexServiceAdapter.CreateInstanceAccount(Callbacks<AccountModel?>(account =>
    {
        SaveInstanceAccountData(account, null);
        Succeed("\tCreate instance account succeeded");
    }), IsPrimary);

    protected void CreateInstanceSession() => OrvexServiceAdapter.CreateInstanceSession(Callbacks<InstanceSessionModel?>(session =>
    {
        if (session == null)
        {
            GotoNextState(OrvexUtils.CreateError(LoginErrorCode.MissingData));
            return;
        }
        // A refusal can also arrive as a successful reply, so the codes are checked here.
        // Maintenance counts only together with HTTP status 400; the two transfer codes count with
        // any status.
        bool isClosed = session.Code == (int)ReponseCodes.InstanceInMaintenance && session.HttpCode == BadRequest;
        if (isClosed || (ReponseCodes)session.Code is ReponseCodes.ServerTransferInProgress or ReponseCodes.ServerTransferFailed)
        {
            GotoNextState(ReplyError(session.Code, session.HttpCode));
            return;
        }
        // Reached only by replies that let the player in; an ended transfer is noted and doesn't
        // stop the login.
        NoteTransfer(session.Code, session.ServerTransferStatusCode);
        AuthenticationService.SetInstanceSessionId(session.InstanceSessionId);
        Succeed("\tCreate instance session succeeded");
    }), IsPrimary);

    void OnAccountReceived(CombinedAccountModel? reply, string request)
    {
        // These replies carry no usable account and go on as errors. A null reply doesn't match;
        // SaveLoginData rejects it below as missing data.
        if ((ReponseCodes?)reply?.Code is ReponseCodes.InstanceInMaintenance or ReponseCodes.ServerTransferInProgress or ReponseCodes.ServerTransferFailed)
        {
            GotoNextState(ReplyError(reply.Code, reply.HttpCode));
            return;
        }
        // Only a login with existing credentials closes the request for a new account, as it shows
        // that they work. After a creation it stays open, so that TryHandleMissingAccount can ask
        // again if the reply was damaged.
        if (request == nameof(RequestLoginExistingAccount))
            NewAccountRequest.End(LoginAdapter.UserPrefsAdapter);
        NoteTransfer(reply?.Code ?? 0, reply?.ServerTransferStatusCode ?? 0);
        Logger.Log(LogLevel.Info, "\t{0} succeeded", request);
        bool isSaved = SaveLoginData(reply);
        LogAccount();
        GotoNextState(isSaved
            ? null
            : OrvexUtils.CreateError(LoginErrorCode.MissingData, message: $"Failed to save account due to missing data from {request}"));
    }

    /// <summary>
    /// Both values are written each time, so an earlier transfer leaves no trace. The failure is
    /// the reply's own code, and only if the status says that the transfer failed; otherwise it is
    /// 0.
    /// </summary>
    void NoteTransfer(int code, int status) => (IsServerTransferCompleteFlag, ServerTransferFailure) =
        (code == (int)ReponseCodes.ServerTransferComplete, status == (int)ReponseCodes.ServerTransferFailed ? code : 0);

    bool SaveLoginData(CombinedAccountModel? reply)
    {
        // Without an instance account id nothing is taken over, and the caller turns false into
        // MissingData.
        if (reply?.AccountModel is not { InstanceAccountId.Length: > 0 } account)
        {
            Logger.Log(LogLevel.Error, "Not saving account due to missing data");
            return false;
        }
        // A manual login leaves the stored account alone until the player has agreed to change it.
        bool isAnother = !string.IsNullOrEmpty(AccountInfo.MasterAccountId) && AccountInfo.MasterAccountId != account.MasterAccountId;
        // Local data of the former account has to go before the new one is taken, or the two would
        // mix. An empty stored id means that there was no former account. If clearing fails, the
        // login still goes on.
        if (isAnother && LoginType == LoginType.Automatic && !AccountSerializer.TryClear())
            Logger.Log(LogLevel.Warning, "Clear account local data failed.");
        TakeAccount(account);
        AuthenticationService.SetSessionDetails(reply.MasterSessionId, reply.InstanceSessionId, reply.SocialAuthId);
        // Copied before SetAdhocCredentials below, so that a reassociation has the credentials
        // with which this login was made.
        if (!string.IsNullOrEmpty(AccountInfo.Password))
            KeepForReassociation();
        // Many replies need no new device credentials; the account and its sessions are saved by
        // now.
        if (string.IsNullOrEmpty(reply.AdHocPassword))
            return true;
        // Kept only for a silent login by device, the one case in which TryAcceptedToken turns to
        // it after a refusal.
        if (LoginType == LoginType.Automatic && AuthenticationService.AuthenticationPlatform is DeviceAuthentication)
            AcceptedToken.Keep(LoginAdapter.UserPrefsAdapter, AccountInfo, reply.AdHocUserName, reply.AdHocPassword);
        AuthenticationService.SetAdhocCredentials(reply.AdHocUserName, reply.AdHocPassword);
        return true;
    }

    void SaveMasterSessionData(MasterSessionModel session)
    {
        // Another master account makes the old login details worthless; they are cleared before
        // the new ids are written, not after, or these would be lost too.
        if (!string.IsNullOrEmpty(AccountInfo.MasterAccountId) && AccountInfo.MasterAccountId != session.MasterAccountId)
            ClearLoginDetails();
        AuthenticationService.SetMasterAccountDetails(session.MasterAccountId, session.MasterSessionId);
        if (session.ExtraData is { } extra)
        {
            // Has to come before the device credentials are set, as in SaveLoginData.
            KeepForReassociation();
            AuthenticationService.SetAdhocCredentials(extra.DeviceUsername, extra.DevicePassword);
        }
        Logger.Log(LogLevel.Debug, "Save master session details");
    }

    /// <summary>
    /// Either part may be null and is then left as it was. Only a new master account brings extra
    /// data; the instance requests pass null.
    /// </summary>
    void SaveInstanceAccountData(AccountModel? account, ExtraDataModel? extraData)
    {
        if (extraData != null)
        {
            AuthenticationService.SetAdhocCredentials(extraData.DeviceUsername, extraData.DevicePassword);
            Logger.Log(LogLevel.Debug, "Save account extra data");
        }
        if (account != null)
            TakeAccount(account);
    }

    void TakeAccount(AccountModel account)
    {
        AuthenticationService.SetAccountDetails(account.Name, account.MasterAccountId, account.InstanceAccountId, account.InstanceId);
        OrvexServiceAdapter.SetActiveInstanceAccount(account, IsPrimary);
        // A secondary login runs beside the game and must not announce its server instance as the
        // game's own.
        if (IsPrimary)
            ServerEvents.TriggerServerInstanceIdSetEvent(account.InstanceId);
        Logger.Log(LogLevel.Debug, "Save account details");
    }

    void KeepForReassociation() =>
        (OrvexServiceAdapter.ReassociationUserId, OrvexServiceAdapter.ReassociationPassword) = (AccountInfo.UserId, AccountInfo.Password);

    /// <summary>Success means that the player's sign-in belongs to the master account.</summary>
    void OnGetAuthenticationMethodsSuccess(AuthMethodList? list)
    {
        // An empty list is logged as an error, a list without a match is not; both end in
        // NoAuthenticationMethods. A match needs the same master account and a user name of this
        // player.
        if (list?.AuthMethods is not { Count: > 0 } methods)
            Logger.Log(LogLevel.Error, "Get authentication methods returned empty data");
        else if (methods.Exists(method => method.MasterId == MasterAccountId && IsOwn(method.UserName)))
        {
            Succeed("\tGet authentication methods succeeded");
            return;
        }
        GotoNextState(OrvexUtils.CreateError(LoginErrorCode.NoAuthenticationMethods));

        // The player may be known by his user id or by his device's user name; either will do.
        bool IsOwn(string userName) => userName == AccountInfo.UserId || userName == AccountInfo.AdHocUsername;
    }

    /// <summary>
    /// When this returns false, it has already sent the login on with an error; a caller that went
    /// on would move it twice.
    /// </summary>
    bool RequireMasterSession()
    {
        if (HasMasterSession)
            return true;
        Logger.Log(LogLevel.Warning, "Master account and master session not valid - unable to get authentication methods");
        GotoNextState(OrvexUtils.CreateError(LoginErrorCode.NoAuthenticationMethods));
        return false;
    }

    void Succeed(string message)
    {
        Logger.Log(LogLevel.Info, message);
        LogAccount();
        GotoNextState(null);
    }

    /// <summary>Sessions and passwords in it are masked.</summary>
    void LogAccount() => Logger.Log(LogLevel.Verbose, AccountInfo, pretty: true);

    /// <summary>
    /// Errors go straight to GotoNextState, so each state handles its success and its failure in
    /// one place. Retries are counted in the log for both kinds of login, but only an automatic one
    /// passes them to its caller, if that one listens.
    /// </summary>
    CallbackContainer<T> Callbacks<T>(OnSuccess<T> success) =>
        new(success, GotoNextState, (retry, maxRetry) =>
        {
            Logger.Log(LogLevel.Info, "Retry {0}/{1}", retry, maxRetry);
            if (LoginType == LoginType.Automatic)
                AutomaticResultCallback?.OnRetry?.Invoke(retry, maxRetry);
        });

    /// <summary>
    /// The callers pass only the three codes for maintenance and transfer, so the last arm means a
    /// failed transfer. Type PLATFORM makes the controllers treat the error as a refusal by the
    /// service and not as a failed connection.
    /// </summary>
    static GSError ReplyError(int code, int httpCode) => new(code, (ReponseCodes)code switch
    {
        ReponseCodes.InstanceInMaintenance => "Instance in maintenance mode",
        ReponseCodes.ServerTransferInProgress => "Server transfer in progress",
        _ => "Server transfer failed",
    }, "", "", GSError.ErrorType.PLATFORM, "", httpCode);
}
