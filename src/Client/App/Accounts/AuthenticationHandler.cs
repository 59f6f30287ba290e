using System;
using System.Diagnostics.CodeAnalysis;
using Vantro.Engine.Login.Orvex;

namespace Vantro.Orvex.Accounts;

using MaintenanceMode = Vantro.Engine.Login.Orvex.MaintenanceMode;

/// <summary>Starts the silent login and answers what the way into the game must know about it.</summary>
public class AuthenticationHandler
{
    readonly AccountSystem _accountSystem;
    AuthenticationOperation _currentOperation = new(null, State.Begin);

    public AuthenticationHandler(AccountSystem accountSystem) => _accountSystem = accountSystem;

    ILoginController? Controller => _accountSystem.LoginController;

    /// <summary>False when a login runs or has ended and wasn't reset; then it hands out that one.</summary>
    public bool InitiateLogin([NotNull] ref AuthenticationOperation? operation)
    {
        if (Controller == null)
        {
            operation = new AuthenticationOperation(null, State.Error) { Error = OrvexUtils.CreateError(LoginErrorCode.NotInitialized) };
            return false;
        }
        if (Controller.CurrentState != State.Begin)
        {
            operation = _currentOperation;
            return false;
        }
        operation = _currentOperation = new AuthenticationOperation(Controller.AccountInfo, State.Begin);
        Controller.OnStateChanged -= OnStateChanged;
        Controller.OnStateChanged += OnStateChanged;
        Controller.Login(new CallbackContainer<IAccountInfo>(OnLoginSuccess, OnLoginError, OnLoginRetry));
        return true;
    }

    public void ResetLogin()
    {
        if (!_accountSystem.Ready)
            Debug.LogError("Account System not initialized");
        else if (Controller == null)
            Debug.LogError("Login Service not initialized");
        else
        {
            Controller.Reset();
            Controller.SetDontExecuteNextPlatformType(false);
        }
    }

    /// <summary>Has to be called when the details that the player typed in have changed.</summary>
    public void UpdateAuthInfo() => Controller?.AuthenticationService.CopyAccountInfoToPlatform();

    public IAccountInfo? GetInstanceAccount() => _accountSystem.Ready ? Controller?.AccountInfo : null;

    public bool CheckMaintenanceMode(ref MaintenanceMode mode, ref DateTime endTime) =>
        Controller != null && Controller.CheckMaintenanceMode(ref mode, ref endTime);

    /// <summary>Whether the player must accept the terms first.</summary>
    public bool CheckTermsOfService(ref string tosUrl, ref string ppUrl)
    {
        var documents = Controller is { IsLoggedIn: true } controller ? controller.OrvexServiceAdapter : null;
        tosUrl = documents?.TermsOfServiceUrl ?? "";
        ppUrl = documents?.PrivacyPolicyUrl ?? "";
        return tosUrl != "";
    }

    public void AcknowledgeTermsOfService(CallbackContainer<int> callbacks) => _accountSystem.AccountServiceCache.AcknowledgeTermsOfService(callbacks);

    public bool WasServerTransferCompleteOnLogin() => Controller is { IsServerTransferCompleteFlag: true };

    /// <summary>Why a move has failed while the game was off; 0 when none has.</summary>
    public int GetServerTransferFailureOnLogin() => Controller?.ServerTransferFailure ?? 0;

    void OnStateChanged(State state)
    {
        _currentOperation.Status = state;
        OnLoginRetry(0, 0);
    }

    void OnLoginRetry(int currentRetry, int maxRetry) => (_currentOperation.CurrentRetry, _currentOperation.MaxRetries) = (currentRetry, maxRetry);

    void OnLoginSuccess(IAccountInfo account)
    {
        if (!string.IsNullOrEmpty(account.InstanceAccountId))
            UserPrefs.ChangeCurrentAccount(account.InstanceAccountId);
    }

    /// <summary>Servers in maintenance end a login before its states do, and nobody shall wait for it.</summary>
    void OnLoginError(GSError? error)
    {
        _currentOperation.Error = error ?? new GSError();
        _currentOperation.Status = State.Error;
    }
}
