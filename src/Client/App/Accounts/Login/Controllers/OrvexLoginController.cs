using System;

namespace Vantro.Engine.Login.Orvex;

/// <summary>
/// One login as a chain of states: each runs its action, and the outcome of that chooses the next. What follows what differs
/// between logins at the start and those that the player drives, and between the two generations of account requests.
/// </summary>
public abstract partial class OrvexLoginController : ILoginController
{
    const string SocialNamePreference = "social_username";

    /// <summary>The version of controllers that are created from now on: 1 has a request for each step, 2 one for all.</summary>
    public static int UsedAPIVersion = 1;

    protected IAccountInfoSerializer AccountSerializer => field ??= new Version3Account(LoginAdapter.UserPrefsAdapter, Logger);
    Action<State>? _onStateChanged;

    public event Action<State> OnStateChanged
    {
        add => _onStateChanged += value;
        remove => _onStateChanged -= value;
    }

    public ILoginAdapter LoginAdapter { get => Late.Of(field); private set; }
    public IAccountServiceAdapter OrvexServiceAdapter { get => Late.Of(field); private set; }
    public ServerTransferRequestHandler TransferRequestHandler { get => Late.Of(field); private set; }
    public IAuthenticationService AuthenticationService => OrvexServiceAdapter.AuthenticationService;
    public IAccountInfo AccountInfo => AuthenticationService.AccountInfo;
    public State CurrentState { get; private set; } = State.Begin;
    public bool IsServerTransferCompleteFlag { get; protected set; }
    public int ServerTransferFailure { get; private set; }

    public abstract LoginType LoginType { get; }

    /// <summary>What follows once the platform knows the player.</summary>
    protected abstract State FirstApiCallState { get; }

    protected CallbackContainer<IAccountInfo>? AutomaticResultCallback { get; set; }
    protected CallbackContainer<int>? SingleResultCallback { get; set; }
    protected Action<UserActionPoint, GSError?>? OnUserAction { get; set; }

    /// <summary>During a manual login, the account that plays.</summary>
    protected string LoggedInMasterAccountId { get; set; } = "";

    protected string LoggedInMasterSessionId { get; set; } = "";

    public bool IsLoggedIn => CurrentState == State.Completed && !string.IsNullOrEmpty(AccountInfo.MasterAccountId);
    public bool IsInMaintenanceMode => OrvexServiceAdapter.IsStackInMaintenanceMode || OrvexServiceAdapter.IsInstanceInMaintenanceMode;
    public bool PreventAssociation => AuthenticationService.AuthenticationPlatform.AuthenticationPlatformConfiguration.PreventAssociation;
    protected bool IsSameAccount => AccountInfo != null && LoggedInMasterAccountId == AccountInfo.MasterAccountId;

    public string SavedNativeSocialUsername
    {
        get => LoginAdapter.UserPrefsAdapter.GetString(SocialNamePreference, "");
        set => LoginAdapter.UserPrefsAdapter.SetString(SocialNamePreference, value);
    }

    protected ILoggerAdapter Logger => LoginAdapter.LoggerAdapter;

    /// <summary>An automatic login fills the account service's own slot, a manual one the other.</summary>
    bool IsPrimary => LoginType == LoginType.Automatic;

    public static OrvexLoginController Create(GSServiceRegistry serviceRegistry, ILoginAdapter loginAdapter, LoginType loginType)
    {
        ArgumentNullException.ThrowIfNull(serviceRegistry);
        ArgumentNullException.ThrowIfNull(loginAdapter);
        if (loginAdapter.GlobalLoginConfiguration == null)
            throw new ArgumentException("loginAdapter.GlobalLoginConfiguration is null");
        if (loginAdapter.LoggerAdapter == null)
            throw new ArgumentException("LoginAdapter.LoggerAdapter is null");
        loginAdapter.LoggerAdapter.Log(LogLevel.Info, "Initializing Login module with type: " + loginType);
        OrvexLoginController controller = Create(loginType, UsedAPIVersion, loginAdapter.LoggerAdapter);
        controller.LoginAdapter = loginAdapter;
        controller.OrvexServiceAdapter = new OrvexServiceAdapter(new AuthenticationService(loginAdapter, loginType),
            serviceRegistry.GetRequiredService<AccountService>(), serviceRegistry.GetRequiredService<GatewayService>());
        controller.TransferRequestHandler = new ServerTransferRequestHandler(controller, serviceRegistry.GetRequiredService<AccountService>(), UsedAPIVersion);
        return controller;
    }

    public static OrvexLoginController Create(LoginType loginType, int version, ILoggerAdapter loggerAdapter)
    {
        loggerAdapter.Log(LogLevel.Debug, "Creating OrvexLoginService with API client version {0}", UsedAPIVersion);
        return (loginType, version) switch
        {
            (LoginType.Automatic, 1) => new OrvexAutomaticLoginControllerV1(),
            (LoginType.Automatic, 2) => new OrvexAutomaticLoginControllerV2(),
            (LoginType.Manual, 1) => new OrvexManualLoginControllerV1(),
            (LoginType.Manual, 2) => new OrvexManualLoginControllerV2(),
            _ => throw new ArgumentException("Incorrect OrvexLoginService version"),
        };
    }

    public bool CheckMaintenanceMode(ref MaintenanceMode mode, ref DateTime endTime)
    {
        mode = OrvexServiceAdapter.IsStackInMaintenanceMode ? MaintenanceMode.StackMaintenance
            : OrvexServiceAdapter.IsInstanceInMaintenanceMode ? MaintenanceMode.InstanceMaintenance
            : MaintenanceMode.None;
        // The look at the instance has just found it.
        endTime = OrvexServiceAdapter.MaintenanceModeEndTime;
        return mode != MaintenanceMode.None;
    }

    public virtual void Login(CallbackContainer<IAccountInfo> loginCallback)
    {
    }

    public void Reset()
    {
        CurrentState = State.Begin;
        AccountInfo.Reset();
        ((AuthenticationService)AuthenticationService).InitialiseLoginOrder();
        LoggedInMasterAccountId = LoggedInMasterSessionId = "";
    }

    public void SetDontExecuteNextPlatformType(bool state) => AuthenticationService.DontExecuteNextPlatformType = state;

    public void SetAuthenticationPlatform(string platformConfigurationName, IGlobalLoginConfiguration globalLoginConfiguration, bool saveSelection)
    {
        if (string.IsNullOrEmpty(platformConfigurationName))
            throw new ArgumentNullException(nameof(platformConfigurationName), "platformConfigurationName parameter is null or empty");
        if (AuthenticationService.AuthenticationPlatform is { } current && current.AuthenticationPlatformConfiguration.Name == platformConfigurationName)
        {
            if (!current.AuthenticationPlatformConfiguration.UsesStoredUsername)
                return;
            Logger.Log(LogLevel.Verbose, "SetAuthenticationPlatform Calling CopyAccountInfoToPlatform()");
            AuthenticationService.CopyAccountInfoToPlatform();
            return;
        }
        string id = globalLoginConfiguration.GetPlatformId(platformConfigurationName);
        if (globalLoginConfiguration.GetPlatform(id, AuthenticationService) is { } platform)
            AuthenticationService.SetAuthenticationPlatform(platform, saveSelection);
        else
            Logger.Log(LogLevel.Error, "Failed to set Authentication platform to {0}", platformConfigurationName);
    }

    /// <summary>Chooses the next state by how the action of the current one went.</summary>
    protected abstract void GotoNextState(GSError? error);

    protected void SetCurrentState(State state, GSError? error = null)
    {
        if (state == CurrentState)
            return;
        Logger.Log(LogLevel.Debug, "Set current state: {0}", state);
        CurrentState = state;
        _onStateChanged?.Raise(state);
        if (state == State.Error)
        {
            OnError(error);
            return;
        }
        LoginAdapter.ProgressAdapter.SetProgress(LoginType, Math.Max(0, (int)state) / (float)State.Completed, ProgressStep.AccountLogin, state.ToString());
        if (state == State.Completed)
            OnCompleted();
        else
            ExecuteCurrentState();
    }

    protected virtual bool ExecuteCurrentState()
    {
        Action? action = CurrentState switch
        {
            State.ChangePlatform => ChangePlatform,
            State.LoginExistingAccount => LoginExistingAccount,
            State.Associate => AssociateAccount,
            State.ReAssociate => ReAssociate,
            State.CreateNewAccount => CreateNewAccount,
            State.GetInstanceAccounts => GetInstanceAccounts,
            State.GetAuthenticationMethods => GetAuthenticationMethods,
            State.CreateInstanceAccount => CreateInstanceAccount,
            State.CreateInstanceSession => CreateInstanceSession,
            State.MigrateAuthentication => MigrateAuthentication,
            State.MigrateAuthenticationLight => MigrateAuthenticationLight,
            _ => null,
        };
        action?.Invoke();
        return action != null;
    }

    protected void CheckMaintenance(Action<GSError?> callback)
    {
        CurrentState = State.MaintenanceCheck;
        OrvexServiceAdapter.CheckMaintenance(callback);
    }

    protected void PerformFullLogin()
    {
        Logger.Log(LogLevel.Info, "Logging in as {0} ", LoginType);
        CurrentState = State.Authenticate;
        AuthenticationService.Authenticate(error => SetCurrentState(error == null ? FirstApiCallState : State.Error, error));
    }

    protected void Save()
    {
        SaveSelectedAuth();
        SaveDeviceToken();
    }

    protected void SaveSelectedAuth()
    {
        IAuthenticationPlatform platform = AuthenticationService.AuthenticationPlatform;
        string? name = platform.UseSocialUsername || string.IsNullOrEmpty(AccountInfo.UserDisplayName) ? SocialUser.Local?.UserName : AccountInfo.UserDisplayName;
        Logger.Log(LogLevel.Info, "SaveSelectedAuth() UseSocialUsername {0}. Setting SavedNativeSocialUsername to {1}", platform.UseSocialUsername, name);
        if (name != null)
            SavedNativeSocialUsername = name;
        AuthenticationService.SavedAuthenticationName = platform.AuthenticationPlatformConfiguration.Name;
    }

    protected void SaveDeviceToken()
    {
        if (!AccountSerializer.TrySave(AccountInfo))
            Logger.Log(LogLevel.Error, "Failed to save account details.");
    }

    protected void ClearLoginDetails() => AccountInfo.ResetUserDataOnly();

    protected void MigrateOrComplete() =>
        SetCurrentState(AuthenticationService.AuthenticationMigrationRequired ? State.MigrateAuthentication : State.Completed);

    void OnCompleted()
    {
        IAuthenticationPlatform platform = AuthenticationService.AuthenticationPlatform;
        platform.OnLoginSuccess();
        Logger.Log(LogLevel.Info, "Completed {0} with: {1}", LoginType, platform.AuthenticationPlatformConfiguration.Name);
        OnUserAction = null;
        if (LoginType == LoginType.Automatic)
            AutomaticResultCallback?.OnSuccess?.Invoke(AccountInfo);
        else
            SingleResultCallback?.OnSuccess?.Invoke(1);
    }

    void OnError(GSError? error)
    {
        Logger.Log(OrvexUtils.IsDeclined(error) ? LogLevel.Info : LogLevel.Error, error?.ToString() ?? "");
        AuthenticationService.AuthenticationPlatform.OnLoginError(error);
        if (LoginType == LoginType.Automatic)
            AutomaticResultCallback?.OnError?.Invoke(error);
        else
            SingleResultCallback?.OnError?.Invoke(error);
        OnUserAction = null;
    }
}
