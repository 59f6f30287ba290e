using System;
using Vantro.Engine.Login.Orvex;

namespace Vantro.Orvex.Accounts;

/// <summary>
/// The game's way to the player's account: the silent login at the start, linking and changing accounts, moving to another
/// server. It lives as long as the session.
/// </summary>
public class AccountSystem
{
    const string ApiVersionPreference = "Login/AccountServiceApiVersion";
    const float TransferPollSeconds = 1;
    const int None = -1;

    APIVersion _currentApiVersion = APIVersion.Undefined;

    /// <summary>Null until the login begins, like the service.</summary>
    ILoginAdapter? _loginAdapter;
    IAccountService? _accountService;

    public AccountSystem()
    {
        Authentication = new AuthenticationHandler(this);
        ServerTransfer = new ServerTransferHandler(this);
        Metadata = new MetadataHandler(this);
        AccountLinking = new AccountLinkingHandler(this);
        _ = new ClientConfigurationHandler(this);
    }

    public bool Ready { get; private set; }
    public AuthenticationHandler Authentication { get; }
    public ServerTransferHandler ServerTransfer { get; }
    public MetadataHandler Metadata { get; }
    public AccountLinkingHandler AccountLinking { get; }

    /// <summary>There only in development builds.</summary>
    public AccountGenerator Generator { get => Late.Of(field); private set; }

    public ILoginAdapter LoginAdapter => Late.Of(_loginAdapter);
    public ILoginController? LoginController { get; private set; }
    public GSServiceRegistry ServiceRegistry { get => Late.Of(field); private set; }
    public IAccountService AccountServiceCache => Late.Of(_accountService);
    public IAccountInfo? AccountInfo => LoginController?.AccountInfo;

    /// <summary>The version of the server; another one means another login.</summary>
    public APIVersion CurrentApiVersion
    {
        get => _currentApiVersion;
        set
        {
            if (value == _currentApiVersion)
                return;
            _currentApiVersion = value;
            BeginLoginAnew();
        }
    }

    /// <summary>The server that the player is on. Setting it chooses the one for the next new account.</summary>
    public int ServerInstanceId
    {
        get => GetCurrentServerInstanceId();
        set
        {
            if (_loginAdapter != null)
                _loginAdapter.UserDefinedAccountDetails.ManualServerInstanceId = value;
        }
    }

    public int GetCurrentServerInstanceId() => _accountService?.GetCurrentServerInstanceId() ?? None;

    public int GetHomeServerInstanceId() => _accountService?.GetHomeServerInstanceId() ?? None;

    public void InitializeLoginComponent(ILoginAdapter adapter, GSServiceRegistry serviceRegistry)
    {
        var version = (APIVersion)adapter.UserPrefsAdapter.GetInt(ApiVersionPreference, (int)APIVersion.Version2);
        if (version is not (APIVersion.Version1 or APIVersion.Version2))
        {
            // The game must start, whatever a preference says.
            adapter.LoggerAdapter.Log(LogLevel.Error, "There is no version {0} of the account requests.", version);
            version = APIVersion.Version2;
        }
        InitializeLoginComponent(adapter, serviceRegistry, version);
    }

    public void InitializeLoginComponent(ILoginAdapter adapter, GSServiceRegistry serviceRegistry, APIVersion apiVersion)
    {
        ServiceRegistry = serviceRegistry;
        _accountService = serviceRegistry.GetService<IAccountService>();
        _loginAdapter = adapter;
        new OldAccountConversion(adapter.UserPrefsAdapter, adapter.LoggerAdapter, adapter.GlobalLoginConfiguration).Convert();
        _currentApiVersion = apiVersion;
        AllocateNewAutomaticLoginService();
        AccountLinking.GlobalLoginConfiguration = adapter.GlobalLoginConfiguration;
        Ready = true;
    }

    /// <summary>Takes the name of its configuration. Only that platform is tried then.</summary>
    public void SetAuthenticationPlatform(string authenticationPlatform)
    {
        if (LoginController == null)
        {
            Debug.LogError("Login Service not initialized");
            return;
        }
        LoginController.SetAuthenticationPlatform(authenticationPlatform, LoginAdapter.GlobalLoginConfiguration, false);
        LoginController.SetDontExecuteNextPlatformType(true);
    }

    void BeginLoginAnew()
    {
        if (_loginAdapter == null)
            return;
        Ready = false;
        AllocateNewAutomaticLoginService();
        Ready = true;
    }

    void AllocateNewAutomaticLoginService()
    {
        if (_currentApiVersion is not (APIVersion.Version1 or APIVersion.Version2))
            throw new ArgumentOutOfRangeException("apiVersion");
        OrvexLoginController.UsedAPIVersion = (int)_currentApiVersion;
        LoginController = OrvexLoginController.Create(ServiceRegistry, LoginAdapter, LoginType.Automatic);
        ServerTransfer.Reset(LoginController, TransferPollSeconds);
        if (AppInfo.IsDebugBuild)
            Generator = new AccountGenerator(this);
    }
}
