/*
 * Starts a login operation, polls it in OnUpdate and ends the step when the session is handed on
 * or the error is sorted. SafeOnExecute prepares the adapter and calls Begin, which a derived step
 * may replace to ask the player first and return through LoginSelectedHandler. _loginOperation
 * holds the present attempt and is cleared once it succeeds. OnLoginSuccess stores the ids and
 * opens the game server; if there are terms to accept, the step stays open until
 * TOSAcceptanceFinished turns true. ReportError sorts failures into maintenance, accounts that
 * can't be kept and platform errors.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Halvane.Identity;
using Standard_Assets.Vantro.Shared;
using static Vantro.OrvexPlatform.Models.PlatformError;
using AccountMaintenance = Vantro.Engine.Login.Orvex.MaintenanceMode;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Signs the player in, as before or as somebody new, and opens the way to the game server of the account.</summary>
public class LoginSystemStart : ExceptionHandlingActionTask
{
    const int BadRequest = 400;

    [Stored] BlackboardParameter<float> _startingProgressPoint = 0;
    [Stored] BlackboardParameter<float> _endingProgressPoint = 1;
    [Stored] public BlackboardParameter<string> MasterSessionID = "";
    [Stored] public BlackboardParameter<string> InstanceAccountID = "";
    [Stored] public BlackboardParameter<string> InstanceSessionID = "";
    [Stored] public BlackboardParameter<bool> TOSAcceptanceFinished = false;

    AuthenticationOperation? _loginOperation;
    /// <summary>
    /// True from the moment the terms are shown until they are accepted; meanwhile only OnUpdate
    /// can end the step.
    /// </summary>
    bool _waitingForTOSAcceptance;
    /// <summary>
    /// The retry that Login was told of last; 0 when none is shown.
    /// </summary>
    int _shownRetry;

    static AccountSystem Accounts => App.AccountSystem;

    protected override void SafeOnExecute()
    {
        var loading = Login.LoadingScreen;
        (loading.StartProgress, loading.EndProgress) = (_startingProgressPoint.Value, _endingProgressPoint.Value);
        LoadingProgress.Move(0, "LoginSystemStart::SafeOnExecute");

        // The same step can run again, and OnUpdate would otherwise go on with the operation or
        // the wait of the run before.
        _waitingForTOSAcceptance = false;
        _loginOperation = null;
        if (Accounts.LoginAdapter is OrvexLoginAdapter adapter)
            adapter.UserDefinedLanguageCode = LanguageManager.Instance.SelectedLanguageCode;
        Accounts.Authentication.UpdateAuthInfo();
        // Taken off in OnStop; without that, each further run would report the same progress once
        // more.
        Accounts.LoginAdapter.ProgressAdapter.ProgressChanged += OnProgressChanged;
        Begin();
    }

    protected virtual void Begin()
    {
        // Only a start that is refused with an error is tried again, and only once. If the second
        // one fails as well, its error stays in _loginOperation and OnUpdate reports it.
        if (Accounts.Authentication.InitiateLogin(ref _loginOperation) || !_loginOperation.HasError)
            return;

        // The accounts hold on to a failure until they are told to begin anew.
        Accounts.Authentication.ResetLogin();
        Accounts.Authentication.InitiateLogin(ref _loginOperation);
    }

    /// <summary>Goes on as the player has chosen.</summary>
    /// <param name="authenticationPlatformOverride">The configuration of a way of signing in, or null.</param>
    public void LoginSelectedHandler(string? authenticationPlatformOverride)
    {
        // An operation without an error counts as still under way, so it is dropped and the
        // accounts are reset before another one starts.
        if (_loginOperation is { HasError: false })
        {
            Debug.LogError("Attempting to initiate a login operation while one is in progress. Resetting!");
            _loginOperation = null;
            Accounts.Authentication.ResetLogin();
        }

        // Null or empty keeps the platform that is already set.
        if (!string.IsNullOrEmpty(authenticationPlatformOverride))
            Accounts.SetAuthenticationPlatform(authenticationPlatformOverride);
        // Unlike in Begin, a refused start isn't repeated: the choice is closed and the step
        // fails.
        if (!Accounts.Authentication.InitiateLogin(ref _loginOperation))
        {
            Login.HideHalvaneLogin();
            EndAction(false);
        }
    }

    protected override void OnUpdate()
    {
        ShowRetry(_loginOperation?.CurrentRetry ?? 0, _loginOperation?.MaxRetries ?? 0);
        // The error is asked for before IsDone, so an operation that has ended with an error is
        // never taken for a success.
        if (_loginOperation is { HasError: true })
        {
            ReportError(_loginOperation.Error);
        }
        else if (_loginOperation is { IsDone: true })
        {
            // Cleared before the account is used, so that the next update doesn't handle the same
            // success again and can reach the branch that waits for the terms.
            _loginOperation = null;
            if (Accounts.Authentication.GetInstanceAccount() is { } account)
                OnLoginSuccess(account);
        }
        else if (_loginOperation == null && _waitingForTOSAcceptance && TOSAcceptanceFinished.Value)
        {
            _waitingForTOSAcceptance = false;
            EndAction();
        }
    }

    protected override void OnStop()
    {
        if (Accounts.Ready)
            Accounts.LoginAdapter.ProgressAdapter.ProgressChanged -= OnProgressChanged;
        // Takes the retry count off the screen and sets _shownRetry back to 0 for the next run.
        ShowRetry(0, 0);
    }

    void ShowRetry(int currentRetry, int maxRetries)
    {
        // Runs in every update but passes on only changes: counts of 0, 0, 1, 1, 2 lead to two
        // calls, for 1 and for 2. Login may already be gone when the step is stopped.
        if (currentRetry == _shownRetry || Login == null)
            return;
        _shownRetry = currentRetry;
        Login.UpdateLoginInfo(currentRetry, maxRetries);
    }

    static void OnProgressChanged(LoginType type, float total, float step, ProgressStep major, string minor) =>
        LoadingProgress.Move(total, "LoginSystemStart::ProgressAdapterOnProgressChanged");

    void OnLoginSuccess(IAccountInfo account)
    {
        MasterSessionID.Value = account.MasterSessionId;
        InstanceAccountID.Value = account.InstanceAccountId;
        InstanceSessionID.Value = account.InstanceSessionId;
        // Not the session: whoever reads the traces could act as the player.
        RumSdkController.SetAppAttribute("zelk.auth.instance_account_id", account.InstanceAccountId);
        RumSdkController.SetAppAttribute("zelk.auth.master_account_id", account.MasterAccountId);
        UserPrefs.ChangeCurrentAccount(account.InstanceAccountId);
        // On another server other people talk.
        if (Accounts.Authentication.WasServerTransferCompleteOnLogin())
            ChatManager.Instance.ClearCache();
        HalvaneIdAnalyticsService.GameUserId = account.InstanceAccountId;
        HalvanePlatform.Instance.SetProfileUserId(account.InstanceAccountId, account.InstanceSessionId);

        string tosUrl = "", ppUrl = "";
        if (Accounts.Authentication.CheckTermsOfService(ref tosUrl, ref ppUrl))
        {
            // An acceptance left from an earlier run would end the wait at once, so it is cleared
            // before the popup opens.
            TOSAcceptanceFinished.Value = false;
            _waitingForTOSAcceptance = true;
            Login.ShowTOSPopup(new GDPRData(tosUrl, ppUrl));
        }

        var urls = Settings.PrimaryUrlConfig;
        // Padded to three digits, so that instance 7 becomes "007", and put into the addresses of
        // both the game server and the gateway.
        var instance = Hub.Model.ServerInfo.InstanceId.ToString("D3");
        CustomerSupportPackage.CustomerSupportApi?.AddCustomMetadata("server_instance_id", instance);
        StarbaseEvents.OnStarbaseModulesChange += TellSupportOfLevel;
        // Opened even while the terms are still waiting for an answer; only the end of the step is
        // held back, and OnUpdate then brings it about.
        App.InitOrvexServer(string.Format(urls?.GameServerUrl ?? "", instance), string.Format(urls?.GatewayServerUrl ?? "", instance), account.InstanceSessionId);
        if (!_waitingForTOSAcceptance)
            EndAction();
    }

    /// <summary>Whoever helps the player wants to know the level.</summary>
    static void TellSupportOfLevel(List<int> modules)
    {
        // Only a change that includes the operations module matters, since its level is the one
        // given as the player's.
        if (modules.Contains(ModuleIDConsts.OperationsModuleId) && Hub.App.Services.GetService<StarbaseService>() is { } starbase)
            CustomerSupportPackage.CustomerSupportApi?.AddCustomMetadata("player_level",
                starbase.GetCurrentLevel(ModuleIDConsts.OperationsModuleId).ToString(CultureInfo.InvariantCulture));
    }

    void ReportError(GSError error)
    {
        HalvanePlatform.LeaveErrorReportingBreadcrumb($"LoginSystemStart: Error = {error}");
        var maintenance = AccountMaintenance.Unknown;
        var endTime = DateTime.MinValue;
        var isClosed = Accounts.Authentication.CheckMaintenanceMode(ref maintenance, ref endTime);
        // Either sign is enough: the account system's own check, or an error that names the
        // instance's maintenance in a bad request.
        if (isClosed || error is { Code: (int)ReponseCodes.InstanceInMaintenance, HttpResponseCode: BadRequest })
        {
            // If only the error speaks of maintenance, the check may have left the kind at
            // Unknown; everything but StackMaintenance is treated as maintenance of the one
            // instance.
            if (maintenance != AccountMaintenance.StackMaintenance)
                Maintenance.StartPerInstanceMaintenanceMode(endTime);
            else
                Maintenance.StartStackMaintenanceMode();
        }
        else if (error is { Category: "Login", Code: (int)LoginErrorCode.CannotKeepAccount })
        {
            Login.ErrorHolder.SetLogicError(LoginError.LogicErrorTypes.Account_CannotBeKept, error);
        }
        else if (!LoginUtils.HandlePlatformErrorResponse(error, onlyHandleNetworkErrors: true) && error.Code != (int)ReponseCodes.UserNotFound)
        {
            // Comes after a first pass that handles network errors alone. An unknown user never
            // gets here, since that is a question for the player and not a fault to show.
            LoginUtils.HandlePlatformErrorResponse(error, onlyHandleNetworkErrors: false);
        }

        // AskHowToSignIn goes on only when this is true. It is written on every failure, so that a
        // later error of another kind takes back an earlier true, and before the step ends, so
        // that the next one reads the new value.
        Blackboard.SetValue(BlackboardVariables.RequiresDecision, error.Code == (int)ReponseCodes.UserNotFound);
        EndAction(false);
    }
}
