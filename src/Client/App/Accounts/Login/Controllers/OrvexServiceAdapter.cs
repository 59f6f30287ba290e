using System;
using System.Collections.Generic;

namespace Vantro.Engine.Login.Orvex;

/// <summary>Turns the steps of a login into requests of the account service, with what its record, platform and game know.</summary>
public class OrvexServiceAdapter : IAccountServiceAdapter
{
    const string EmailSource = "login";
    const string PrivacyPolicyKey = "pp";
    const string TermsOfServiceKey = "tos";

    readonly ILoginAdapter _loginAdapter;
    readonly AccountService _accountService;
    readonly GatewayService _gatewayService;

    public OrvexServiceAdapter(IAuthenticationService authenticationService, AccountService accountService, GatewayService gatewayService)
    {
        AuthenticationService = authenticationService ?? throw new ArgumentNullException(nameof(authenticationService));
        _accountService = accountService ?? throw new ArgumentNullException(nameof(accountService));
        _gatewayService = gatewayService ?? throw new ArgumentNullException(nameof(gatewayService));
        _loginAdapter = authenticationService.LoginAdapter;
    }

    public IAuthenticationService AuthenticationService { get; }
    public string PrivacyPolicyUrl { get; private set; } = "";
    public string TermsOfServiceUrl { get; private set; } = "";
    public string ReassociationUserId { get; set; } = "";
    public string ReassociationPassword { get; set; } = "";

    /// <summary>What the last look at the instance has found.</summary>
    public DateTime MaintenanceModeEndTime { get; private set; }

    public bool IsStackInMaintenanceMode => _gatewayService.GameInfo?.Product is { InStackMaintenanceMode: true };

    public bool IsInstanceInMaintenanceMode
    {
        get
        {
            DateTime endTime = DateTime.MinValue;
            bool isClosed = _gatewayService.GameInfo?.Product is { } product && product.InInstanceMaintenanceMode((uint)Record.ServerInstanceId, ref endTime);
            MaintenanceModeEndTime = endTime;
            return isClosed;
        }
    }

    IAccountInfo Record => AuthenticationService.AccountInfo;
    IAuthenticationPlatform Platform => AuthenticationService.AuthenticationPlatform;
    IAnalyticsAdapter Partner => _loginAdapter.AnalyticsAdapter;
    ILoggerAdapter Logger => _loginAdapter.LoggerAdapter;

    public void CheckMaintenance(Action<GSError?> onFinished)
    {
        Logger.Log(LogLevel.Info, "Check maintenance...");
        _gatewayService.RequestGameInfo(new CallbackContainer<int>(_ => onFinished(
            IsStackInMaintenanceMode ? OrvexUtils.CreateError(LoginErrorCode.StackMaintenanceMode, GSError.ErrorType.PLATFORM, "Stack maintenance mode")
            : IsInstanceInMaintenanceMode ? OrvexUtils.CreateError(LoginErrorCode.InstanceMaintenanceMode, GSError.ErrorType.PLATFORM, "Instance maintenance mode")
            : null), error =>
        {
            Logger.Log(LogLevel.Error, "Check maintenance failed: {0}", error);
            onFinished(error);
        }), false);
    }

    public void SetActiveInstanceAccount(AccountModel accountDetails, bool isPrimary) => _accountService.SetActiveInstanceAccount(accountDetails, isPrimary);

    public void RequestLoginExistingAccount(CallbackContainer<CombinedAccountModel?> callback, bool isPrimary)
    {
        Announce($"Request Login Existing Account... (using platform {Platform.Platform})");
        Credentials credentials = FetchAuthDetails(Platform);
        _accountService.RequestLoginExistingAccount(Platform.Platform, credentials.AuthProvider, credentials.AuthToken, credentials.AdhocUsername,
            credentials.AdhocPassword, credentials.Email, credentials.Password, Partner.Token, WithDocuments(callback, reply => reply?.ToSURL), isPrimary);
    }

    public void RequestLoginCreateAccount(CallbackContainer<CombinedAccountModel?> callback, bool isPrimary)
    {
        IAccountInfo wishes = _loginAdapter.UserDefinedAccountDetails;
        int instance = wishes.ManualServerInstanceId;
        Announce(instance >= 1 ? $"\tRequest Login Create Account on server instance {instance}..." : "\tRequest Login Create Account");
        CheckPartner();
        Credentials credentials = FetchAuthDetails(Platform);
        if (NewAccountRequest.Begin($"{Platform.Platform} {credentials.Email} {instance}") is not { } requestId)
        {
            callback.OnError?.Invoke(OrvexUtils.CreateError(LoginErrorCode.CannotKeepAccount));
            return;
        }
        string language = string.IsNullOrEmpty(Record.LanguageCode) ? wishes.LanguageCode : Record.LanguageCode;
        // The server makes the device's credentials.
        _accountService.RequestLoginCreateAccount(Platform.Platform, credentials.AuthProvider, credentials.AuthToken, "", "", credentials.Email,
            credentials.Password, Record.UserDisplayName, language, instance, Partner.Token, Partner.Referrer, Partner.Campaign,
            WithDocuments(callback, reply => reply?.ToSURL), isPrimary, requestId);
    }

    /// <summary>The device's own credentials go before those of the platform.</summary>
    public void CreateMasterSession(CallbackContainer<MasterSessionModel?> callback, bool isPrimary)
    {
        Announce("Create new master session...");
        CheckPartner();
        bool hasDeviceToken = !string.IsNullOrEmpty(Record.AdHocUsername) && !string.IsNullOrEmpty(Record.AdHocPassword);
        (string method, string username, string password) = hasDeviceToken
            ? (PlatformConstants.CurrentDevicePlatform, Record.AdHocUsername, Record.AdHocPassword)
            : (Platform.PlatformSource, Record.UserId, Record.Password);
        _accountService.CreateMasterSessionId(method, username, password, Partner.Name, Partner.Token,
            Platform.CreateDeviceToken ? PlatformConstants.CurrentDevicePlatform : null, callback, isPrimary);
    }

    public void CreateNewMasterAccount(CallbackContainer<AccountService.NewAccountDetails> callback, bool isPrimary, int serverInstanceId)
    {
        Announce(serverInstanceId >= 1
            ? $"\tCreate new master account on server instance {serverInstanceId}..."
            : "\tCreate new master account (let platform decide server instance)...");
        string source = Record.AuthSource, device = "";
        bool isEmail = source == EmailSource;
        if (isEmail && (string.IsNullOrEmpty(Record.UserId) || string.IsNullOrEmpty(Record.Password)))
        {
            source = device = PlatformConstants.CurrentDevicePlatform;
            isEmail = false;
        }
        _accountService.CreateNewAccount(source, serverInstanceId, isEmail ? Record.UserId : "", isEmail ? "" : Record.UserId, Record.Password,
            Record.UserDisplayName, Record.LanguageCode, device, true, false, callback, isPrimary);
    }

    public void GetAuthenticationMethods(string masterAccount, string masterSession, CallbackContainer<AuthMethodList?> callback, bool isPrimary)
    {
        Announce("Getting authentication methods...");
        _accountService.GetAuthMethodsForAccount(masterAccount, masterSession, callback, isPrimary);
    }

    public void AssociateAccountToMasterAccount(string loggedInMasterAccountId, string loggedInMasterSessionId, CallbackContainer<int> callback)
    {
        Announce("Link new auth method to master account...");
        _accountService.AddAuthMethodToAccount(loggedInMasterAccountId, loggedInMasterSessionId, Record.UserId, Record.Password, Record.AuthSource, callback);
    }

    public void ReAssociateAuthToMasterAccount(string loggedInMasterSessionId, CallbackContainer<int> callback)
    {
        Announce("Link new auth method to master account...");
        _accountService.SwapAuthMethodToAccount(Record.MasterAccountId, Record.MasterSessionId, Record.AuthSource, ReassociationUserId, ReassociationPassword,
            loggedInMasterSessionId, callback);
    }

    public void GetInstanceAccounts(CallbackContainer<InstanceAccountList?> callback, bool isPrimary)
    {
        Announce("Get instance accounts...");
        _accountService.GetInstanceAccounts(Record.MasterAccountId, Record.MasterSessionId, callback, isPrimary);
    }

    public void CreateInstanceAccount(CallbackContainer<AccountModel?> callback, bool isPrimary)
    {
        Announce("Creating instance account...");
        _accountService.CreateInstanceAccount(Record.MasterAccountId, Record.MasterSessionId, Record.ServerInstanceId, Record.LanguageCode,
            Record.UserDisplayName, true, callback, isPrimary);
    }

    public void CreateInstanceSession(CallbackContainer<InstanceSessionModel?> callback, bool isPrimary)
    {
        Announce("Create new instance session...");
        AuthenticationService.SetInstanceSessionId("");
        string? fault = string.IsNullOrEmpty(Record.MasterAccountId) ? "MasterAccountId is invalid"
            : string.IsNullOrEmpty(Record.InstanceAccountId) ? "InstanceAccountId is invalid" : null;
        if (fault == null)
        {
            _accountService.CreateInstanceSessionId(Record.MasterSessionId, Record.InstanceAccountId, WithDocuments(callback, reply => reply?.ToSURL), false, isPrimary);
            return;
        }
        Logger.Log(LogLevel.Error, "Create instance session failed. {0}", fault);
        callback.OnError?.Invoke(OrvexUtils.CreateError(LoginErrorCode.InstanceSessionCreationFailed, message: fault));
    }

    /// <summary>What proves the player's identity to the account server, by the platform's kind.</summary>
    static Credentials FetchAuthDetails(IAuthenticationPlatform platform)
    {
        var credentials = new Credentials { AuthProvider = platform.AuthProvider };
        switch (platform.AuthenticationPlatformConfiguration.Type)
        {
            case AuthenticationPlatformConfiguration.LoginType.AdHoc:
                credentials.AdhocUsername = platform.AdhocUsername;
                credentials.AdhocPassword = platform.AdhocPassword;
                credentials.Email = platform.UserId;
                if (platform.AuthProvider == EmailSource)
                    credentials.AuthProvider = credentials.Email = "";
                break;
            case AuthenticationPlatformConfiguration.LoginType.Token:
                credentials.AuthToken = platform.AuthCode;
                break;
            case AuthenticationPlatformConfiguration.LoginType.EmailPassword:
                credentials.Email = platform.Email;
                credentials.Password = platform.AuthCode;
                break;
            default:
                throw new ArgumentOutOfRangeException("AuthenticationPlatformConfiguration.Type", platform.AuthenticationPlatformConfiguration.Type, null);
        }
        return credentials;
    }

    /// <summary>Keeps the links to the terms and the privacy policy that a reply may bring.</summary>
    CallbackContainer<T> WithDocuments<T>(CallbackContainer<T> callback, Func<T, Dictionary<string, string>?> documentsOf) => new(reply =>
    {
        if (documentsOf(reply) is { } documents)
        {
            PrivacyPolicyUrl = documents.GetValueOrDefault(PrivacyPolicyKey, "");
            TermsOfServiceUrl = documents.GetValueOrDefault(TermsOfServiceKey, "");
        }
        callback.OnSuccess?.Invoke(reply);
    }, callback.OnError, callback.OnRetry);

    void Announce(string request)
    {
        Logger.Log(LogLevel.Info, request);
        Logger.Log(LogLevel.Verbose, Record, true);
    }

    void CheckPartner()
    {
        if (string.IsNullOrEmpty(Partner.Token))
            Logger.Log(LogLevel.Warning, "Missing partner tracking token.");
    }

    sealed class Credentials
    {
        public string AuthProvider = "";
        public string AuthToken = "";
        public string AdhocUsername = "";
        public string AdhocPassword = "";
        public string Email = "";
        public string Password = "";
    }
}
