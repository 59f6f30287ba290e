/*
 * Records the current login error and steers the login sequence once it is cleared. The Set
 * methods fix the stage to resume at, store the error through Record and leave a breadcrumb
 * through Report. Reset clears the error and moves LoginSequence to the resume stage. Recording
 * over an outstanding error runs Reset first, so the login stage can change during a Set call.
 */
using static Vantro.Orvex.Login.LoginSequence;

namespace Vantro.Orvex.Login;

/// <summary>
/// What keeps the player out, and at which stage the way into the game goes on after it was read. There is one record; a new
/// error takes the place of the last.
/// </summary>
public class LoginError
{
    public const string BlackboardName = "LoginError";

    public enum ErrorState
    {
        /// <summary>
        /// Ok comes first and is therefore the state of a new record.
        /// </summary>
        Ok, NetworkError, LogicError, NetworkNotReachableError, UpdateRequired, BadAccountState, ServerTransferInProgress, TrafficThrottlingError
    }

    public enum LogicErrorTypes
    {
        Localization_InitializeDatabase, Localization_CacheFreshness, Localization_CategoryDownload, AssetBundles_NullUrl,
        AssetIndex_AssetBundlesNotYetReady, AssetIndex_FailToInitialize, AutoLogin_SocialGetAccountDetailsFail, Session_MasterSessionException,
        Session_MasterSessionEmptyModel, Session_LinkAccountEmptyModel, Session_CreateInstanceEmptyModel, Validation_InvalidPassword,
        Validation_UserNotFound, Validation_MissingData, Validation_Banned, Validation_AccountAlreadyExists, GameLogic_NoInstanceSessionID,
        GameLogic_LoadHomeSDKNotReady, AssetBundles_FullDisk, Account_CannotBeKept
    }

    /// <summary>
    /// Put down by Report and raised again by Reset, except when Record calls it.
    /// </summary>
    bool _shouldSendErrorLog = true;

    public ErrorState State { get; private set; }
    /// <summary>
    /// Not emptied when the error is cleared, so it has meaning only while State is LogicError.
    /// </summary>
    public LogicErrorTypes LogicError { get; set; }

    /// <summary>The request that failed, if one did.</summary>
    public GSError? NetworkError { get; set; }

    public LoginStage? ResumeStage { get; set; }

    /// <summary>Why the player was banned.</summary>
    public string? AdditionalMessage { get; set; }

    public bool HasError => State != ErrorState.Ok;

    static LoginStage CurrentStage => LoginSequence.Instance.CurrentLoginStage;

    /// <param name="stage">Where to go on; null for the current one.</param>
    public void SetNetworkFailureError(GSError? error, LoginStage? stage = null)
    {
        // Settled before Record, whose reset of an older error may change the current stage.
        stage ??= CurrentStage;
        // A missing error also ends as NetworkError, as does category "network" with a code other
        // than 429.
        var state = error switch
        {
            { Category: "player_consistency", Code: 0 } => ErrorState.BadAccountState,
            { Category: "network", Code: 429 } => ErrorState.TrafficThrottlingError,
            _ => ErrorState.NetworkError
        };
        Record(state, error, stage.Value);
        Report($"SetNetworkFailureError: Stage = {stage} | State = {state}");
    }

    /// <inheritdoc cref="SetNetworkFailureError"/>
    public void SetLogicError(LogicErrorTypes logicError, GSError? error = null, LoginStage? stage = null)
    {
        stage ??= CurrentStage;
        Record(ErrorState.LogicError, error, stage.Value);
        LogicError = logicError;
        Report($"LogicError: Stage = {stage} | Type = {logicError} - {error}");
    }

    public void SetNetworkNotReachableError()
    {
        // Repeated reports of a lost network are ignored; each would otherwise reset the login to
        // the stage stored by the first.
        if (State != ErrorState.NetworkNotReachableError)
            SetState(nameof(SetNetworkNotReachableError), ErrorState.NetworkNotReachableError, CurrentStage);
    }

    public void SetUpdateRequiredError() => SetState(nameof(SetUpdateRequiredError), ErrorState.UpdateRequired, LoginStage.LoadingEndpoints);

    public void SetServerTransferInProgressError() =>
        SetState(nameof(SetServerTransferInProgressError), ErrorState.ServerTransferInProgress, LoginStage.Login2_0);

    /// <summary>Clears the error and goes back to the stage at which the login resumes.</summary>
    public void Reset()
    {
        Clear();
        _shouldSendErrorLog = true;
        // With no stage stored, a login that stands at one of the two sign-in stages starts that
        // step afresh; at other stages it stays where it is.
        if (ResumeStage == null && CurrentStage is LoginStage.LoginDetails or LoginStage.Login2_0)
            GoBackToLoginStage();
        if (ResumeStage is not { } stage)
            return;

        // Emptied because a resume stage is used only once.
        ResumeStage = null;
        LoginSequence.Instance.CurrentLoginStage = stage;
    }

    /// <summary>
    /// Only stores the stage; the sequence moves there when Reset runs.
    /// </summary>
    public void GoBackToLoginStage()
    {
        // Read before the session variables are reset, so that the reset can't influence the
        // choice.
        var isAutomatic = LoginSequence.Instance.Blackboard.GetValue<bool>(BlackboardVariables.AutoLogin);
        LoginUtils.ResetLoginSessionBlackboardVariables();
        ResumeStage = isAutomatic ? LoginStage.Login2_0 : LoginStage.LoginDetails;
    }

    public void CheckAndResetLastError(ErrorState newErrorState)
    {
        if (HasError)
            Reset();
    }

    public override string ToString() => $"[LoginError: HasError={HasError}, State={State}, NetworkError={NetworkError}]";

    void SetState(string operation, ErrorState state, LoginStage stage)
    {
        Record(state, null, stage);
        Report($"{operation}: Stage = {stage} | State = {state}");
    }

    /// <summary>Leaves one breadcrumb for all errors until the player has seen them.</summary>
    void Record(ErrorState state, GSError? error, LoginStage stage)
    {
        // Reset raises the flag, so it is saved and put back. A network failure followed by a
        // logic error, with no Reset by a caller between them, leaves only the first breadcrumb.
        var shouldSendErrorLog = _shouldSendErrorLog;
        CheckAndResetLastError(state);
        _shouldSendErrorLog = shouldSendErrorLog;
        (State, NetworkError, ResumeStage) = (state, error, stage);
    }

    void Report(string breadcrumb)
    {
        if (_shouldSendErrorLog)
            HalvanePlatform.LeaveErrorReportingBreadcrumb(breadcrumb);
        _shouldSendErrorLog = false;
    }

    /// <summary>
    /// Leaves ResumeStage for Reset to use. Set AdditionalMessage after the error is recorded,
    /// since recording over an older error empties it here.
    /// </summary>
    void Clear()
    {
        NetworkError = null;
        State = ErrorState.Ok;
        AdditionalMessage = null;
    }
}
