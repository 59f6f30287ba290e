using System;
using System.Collections.Generic;

namespace Vantro.Engine.Login;

/// <summary>
/// Finds out who the player is: tries one platform after the other, in an order made of the content's settings and the player's
/// last choice, and keeps the account record filled from the current one.
/// </summary>
public partial class AuthenticationService : IAuthenticationService
{
    const string SELECTED_AUTHENTICATION_TYPE_KEY = "selected_authentication";
    const string EmailPlatformName = "EmailPassword";
    const string NullProgressAdapter = "LoginAdapter.ProgressAdapter is null";
    const string NullAnalyticsAdapter = "LoginAdapter.AnalyticsAdapter is null";
    const string NullUserPrefsAdapter = "LoginAdapter.UserPrefsAdapter is null";
    const string NullGlobalConfig = "loginAdapter.GlobalLoginConfiguration is null";
    const string NoPlatform = "LoginConfiguration for PrimaryPlatform is not properly assigned";

    readonly IGlobalLoginConfiguration _globalLoginConfiguration;
    readonly Version3Account _accountSerializer;

    IAuthenticationPlatform? AuthenticationPlatformField;
    Action<GSError?>? _resultCallback;
    object? _timeoutHandle;
    AccountInfo _accountInfo = new();

    public AuthenticationService(ILoginAdapter loginAdapter, LoginType loginType)
    {
        LoginAdapter = loginAdapter ?? throw new ArgumentNullException(nameof(loginAdapter), "LoginAdapter is not properly assigned");
        if (loginAdapter.ProgressAdapter == null)
            throw new ArgumentException(NullProgressAdapter);
        if (loginAdapter.AnalyticsAdapter == null)
            throw new ArgumentException(NullAnalyticsAdapter);
        if (loginAdapter.UserPrefsAdapter == null)
            throw new ArgumentException(NullUserPrefsAdapter);
        _globalLoginConfiguration = loginAdapter.GlobalLoginConfiguration ??
            throw new ArgumentException(NullGlobalConfig, "loginAdapter.GlobalLoginConfiguration");
        LoginType = loginType;
        _accountSerializer = new Version3Account(loginAdapter.UserPrefsAdapter, loginAdapter.LoggerAdapter);
        if (loginType == LoginType.Automatic)
            WarmupSequence();
        InitialiseLoginOrder();
        Log(LogLevel.Debug, "LoginService {0} created: {1}", loginType, AuthenticationPlatform.GetType().Name);
    }

    public ILoginAdapter LoginAdapter { get; }
    public LoginType LoginType { get; }
    public IAccountInfo AccountInfo => _accountInfo;
    public bool DontExecuteNextPlatformType { get; set; }
    public bool IsAuthenticating { get; private set; }
    public bool IsAuthenticated => AuthenticationPlatform.IsAuthenticated;

    /// <summary>The current platform's credential as the record took it.</summary>
    public string AuthCode { get; private set; } = "";

    public AuthenticationPlatformConfiguration AuthenticationPlatformConfiguration => AuthenticationPlatform.AuthenticationPlatformConfiguration;
    public bool HasSelectedAuthentication => SavedAuthenticationName != "";
    public bool UsesEmail => AuthenticationPlatform.UsesEmail && (LoginType == LoginType.Manual || SavedAuthenticationName == EmailPlatformName);
    public bool AnalyticsEnabled => LoginAdapter.AnalyticsAdapter.AnalyticsEnabled;

    public IAuthenticationPlatform AuthenticationPlatform
    {
        get => Late.Of(AuthenticationPlatformField);
        private set
        {
            if (value == AuthenticationPlatformField)
                return;
            AuthenticationPlatformField = value;
            LoginAdapter.OnAuthenticationPlatformChanged?.Invoke(value);
        }
    }

    public string SavedAuthenticationName
    {
        get => LoginAdapter.UserPrefsAdapter.GetString(SELECTED_AUTHENTICATION_TYPE_KEY, "");
        set
        {
            Log(LogLevel.Debug, "Saved auth: {0}", value);
            LoginAdapter.UserPrefsAdapter.SetString(SELECTED_AUTHENTICATION_TYPE_KEY, value);
        }
    }

    public void PostEvent(string eventName, Dictionary<string, object?>? parameters)
    {
        if (!AnalyticsEnabled)
            return;
        parameters ??= new Dictionary<string, object?>(1);
        parameters.TryAdd("platform", AuthenticationPlatform.PlatformSource);
        LoginAdapter.AnalyticsAdapter.PostEvent(eventName, parameters);
    }

    public void SetAuthenticationPlatform(IAuthenticationPlatform? newPlatform, bool saveSelection)
    {
        AuthenticationPlatform = newPlatform ?? throw new ArgumentException(NoPlatform);
        if (AuthenticationPlatformConfiguration.UsesStoredUsername)
        {
            Log(LogLevel.Verbose, "SetAuthenticationPlatform Calling LoadAccountInfoFromStorage && CopyAccountInfoToPlatform");
            LoadAccountInfoFromStorage();
            CopyAccountInfoToPlatform();
        }
        FetchAccountInfo(true);
        Log(LogLevel.Info, "LoginService {0} set to: {1}", LoginType, newPlatform.GetType().Name);
        if (saveSelection)
            SavedAuthenticationName = AuthenticationPlatformConfiguration.Name;
    }

    public void CopyAccountInfoToPlatform() =>
        AuthenticationPlatform.SetUserInfos(AuthenticationPlatform.UsesEmail ? LoginAdapter.UserDefinedAccountDetails : AccountInfo);

    public void LoadAccountInfoFromStorage()
    {
        Log(LogLevel.Info, "AuthenticationService::LoadAccountInfoFromStorage()");
        IAccountInfo? stored = null;
        if (!_accountSerializer.DataExists)
            Log(LogLevel.Debug, "No account found.");
        else if (_accountSerializer.TryLoad(ref stored))
            _accountInfo.CopyValues(stored);
        else
            Log(LogLevel.Error, "Error loading account from storage.");
    }

    public void SetInstanceSessionId(string instanceSessionId) => _accountInfo.InstanceSessionId = instanceSessionId;

    public void SetAccountDetails(string userDisplayName, string masterAccountId, string instanceAccountId, int instanceServerId)
    {
        _accountInfo.UserDisplayName = userDisplayName;
        _accountInfo.MasterAccountId = masterAccountId;
        _accountInfo.InstanceAccountId = instanceAccountId;
        _accountInfo.ServerInstanceId = instanceServerId;
    }

    public void SetAdhocCredentials(string adhocUsername, string adhocPassword) =>
        (_accountInfo.AdHocUsername, _accountInfo.AdHocPassword) = (adhocUsername, adhocPassword);

    public void SetMasterAccountDetails(string masterAccountId, string masterSessionId) =>
        (_accountInfo.MasterAccountId, _accountInfo.MasterSessionId) = (masterAccountId, masterSessionId);

    public void SetSessionDetails(string masterSessionId, string instanceSessionId, object extraPayload)
    {
        _accountInfo.MasterSessionId = masterSessionId;
        _accountInfo.InstanceSessionId = instanceSessionId;
        _accountInfo.ExtraPayload = extraPayload;
    }

    public void Authenticate(Action<GSError?> resultCallback)
    {
        StartTimeout();
        IsAuthenticating = true;
        _resultCallback = resultCallback;
        LoadAccountInfoFromStorage();
        AuthenticationPlatform.Authenticate(OnAuthenticationResult);
    }

    /// <summary>Signs the player out: the stored account is gone, whatever the platform says.</summary>
    public void InvalidateAuthentication(Action<GSError?> resultCallback)
    {
        if (!_accountSerializer.TryClear())
            Log(LogLevel.Warning, "Something went wrong when trying to invalidate local authentication data");
        AuthenticationPlatform.InvalidateAuthentication(resultCallback);
    }

    /// <summary>Fills the record from the current platform. A new record forgets the account and its sessions.</summary>
    void FetchAccountInfo(bool replace)
    {
        AccountInfo old = _accountInfo;
        if (replace)
            _accountInfo = new AccountInfo();
        LoginAdapter.LoggerAdapter.Log(LogLevel.Verbose, AuthenticationPlatform);
        _accountInfo.Email = AuthenticationPlatform.Email;
        _accountInfo.UserDisplayName = AuthenticationPlatform.UserDisplayName;
        _accountInfo.UserId = AuthenticationPlatform.UserId;
        _accountInfo.Password = AuthCode = AuthenticationPlatform.AuthCode;
        _accountInfo.AuthSource = AuthenticationPlatform.PlatformSource;
        _accountInfo.PreventAssociation = AuthenticationPlatform.PreventAssociation;
        _accountInfo.AdHocUsername = AuthenticationPlatform.AdhocUsername;
        _accountInfo.AdHocPassword = AuthenticationPlatform.AdhocPassword;
        _accountInfo.ManualServerInstanceId = LoginAdapter.UserDefinedAccountDetails.ManualServerInstanceId;
        _accountInfo.LanguageCode = old.LanguageCode;
        LoginAdapter.LoggerAdapter.Log(LogLevel.Verbose, _accountInfo, true);
    }

    void OnAuthenticationResult(GSError? error)
    {
        // The time limit has answered already.
        if (_resultCallback == null)
            return;
        StopTimeout();
        if (error == null)
        {
            Log(LogLevel.Info, "\tAuthentication succeeded");
            FetchAccountInfo(false);
            LoginCallback(null);
        }
        else if (!DontExecuteNextPlatformType && ChangeToNextPlatform())
        {
            Log(LogLevel.Info, "Try Authentication using next platform {0} ...", AuthenticationPlatform.GetType().Name);
            Authenticate(_resultCallback);
        }
        else
        {
            Log(LogLevel.Warning, "Authentication failed!");
            LoginCallback(error);
        }
    }

    void LoginCallback(GSError? error)
    {
        Action<GSError?>? callback = _resultCallback;
        _resultCallback = null;
        IsAuthenticating = false;
        callback?.Invoke(error);
    }

    void StartTimeout()
    {
        StopTimeout();
        int seconds = AuthenticationPlatformConfiguration.MaxLoginTimeSeconds;
        if (seconds > 0)
            _timeoutHandle = LoginAdapter.CoroutineAdapter.StartCoroutine(TimeoutRunner.TimeoutCoroutine(seconds, OnTimeout));
    }

    void StopTimeout()
    {
        if (_timeoutHandle != null)
            LoginAdapter.CoroutineAdapter.StopCoroutine(_timeoutHandle);
        _timeoutHandle = null;
    }

    /// <summary>The platform goes on, but nobody listens any more.</summary>
    void OnTimeout()
    {
        Log(LogLevel.Warning, "Login timed out");
        LoginCallback(OrvexUtils.CreateError(LoginErrorCode.Timeout));
    }

    void Log(LogLevel level, string message) => LoginAdapter.LoggerAdapter.Log(level, message);
    void Log<T>(LogLevel level, string format, T value) => LoginAdapter.LoggerAdapter.Log(level, format, value);
    void Log<T1, T2>(LogLevel level, string format, T1 first, T2 second) => LoginAdapter.LoggerAdapter.Log(level, format, first, second);
}
