using System;
using Vantro.Engine.Login.Orvex;
using static Vantro.Client.UI.MessageBox;

namespace Vantro.Orvex.Login;

/// <summary>
/// Runs one sign-in beside the running game. It waits with the player for the browser, asks what the account system wants to know, and lays two
/// accounts side by side when the sign-in belongs to another one than the present.
/// </summary>
public class ConflictPanelViewController : ViewController<ConflictPanelContext>, IGSErrorHandler
{
    public enum State
    {
        NONE = -1, SPINNER, CONFLICT, SUCCESS_ERROR, CONFIRM
    }

    internal const string TextCategory = "accounts";
    const string ErrorCategory = "account";

    /// <summary>Makes room for questions, which come in boxes of their own.</summary>
    [Stored] SceneObject _box;
    [Stored] SceneObject _spinnerHolder;
    [Stored] SceneObject _conflictHolder;
    [Stored] TextLocalizer _processingTitleLocalizer;
    [Stored] TextLocalizer _processingDescriptionLocalizer;
    [Stored] TextLocalizer _conflictDescriptionLocalizer;
    [Stored] GenericButtonWidget _cancelButton;
    [Stored] GenericButtonWidget _decideLaterButton;
    [Stored] ConflictAccountDetailsWidget _currentAccount;
    [Stored] ConflictAccountDetailsWidget _otherAccount;
    [Stored] ConflictConfirmWidget _confirm;
    [Stored] ConflictSuccessFailWidget _outcome;
    [Stored] BackButtonViewController _backButtonViewController;

    State _state = State.NONE;
    bool _isLoginCancelled;
    bool _triggerOnExit;

    /// <summary>Whether the player has read already that it failed.</summary>
    bool _isFailureTold;

    /// <summary>What the player has said to a change of the account before the question came.</summary>
    bool? _changesAccount;

    /// <summary>Goes on when the player has read how it ended.</summary>
    Action? _onRead;

    /// <summary>The way back is the panel's own.</summary>
    public static bool IsOpen { get; private set; }

    static AccountLinkingHandler Linking => App.AccountSystem.AccountLinking;
    static OrvexManualLoginController Login => Linking.SecondaryLoginController;

    /// <summary>The account that the device plays.</summary>
    static IAccountInfo Current => App.AccountSystem.AccountInfo!;
    static OrvexApp App => Hub.App;

    protected override void OnCreated()
    {
        base.OnCreated();
        IsOpen = true;
        _currentAccount.Chosen += OnAccountChosen;
        _otherAccount.Chosen += OnAccountChosen;
        _confirm.Confirmed += OnChoiceConfirmed;
        _confirm.Cancelled += ShowConflict;
        _outcome.Read += OnOutcomeRead;
        _backButtonViewController.OnBackButtonClicked += OnBack;
    }

    protected override void OnDestroyed()
    {
        IsOpen = false;
        base.OnDestroyed();
    }

    protected override void AboutToShow()
    {
        _isLoginCancelled = _triggerOnExit = _isFailureTold = false;
        _changesAccount = null;
        _cancelButton.SceneObject.SetActive(m_context.AuthPlatform == AuthPlatform.HalvaneId);
        OnClick(_cancelButton, CancelLogin);
        OnClick(_decideLaterButton, DecideLater);
        _processingTitleLocalizer.SetContext(Text($"login_processing_title_{(int)m_context.AuthPlatform}"));
        _processingDescriptionLocalizer.SetContext(Text($"login_processing_description_{(int)m_context.AuthPlatform}"));
        SetState(State.SPINNER);
        Hub.GsErrorHandler.AddOverrideHandler(ErrorCategory, this);
        if (m_context.LoginRequired)
            StartLogin();
    }

    protected override void AboutToHide() => Hub.GsErrorHandler.RemoveOverrideHandler(this);

    /// <summary>A sign-in without an account is a question here, and no reason to fetch the whole state again.</summary>
    void IGSErrorHandler.OnGSError(GSError error)
    {
    }

    void StartLogin()
    {
        if (!Linking.IsSecondaryLoginInitialized)
            Linking.InitializeSecondaryLogin(App.AccountSystem.LoginAdapter.LoggerAdapter, Hub.Coroutine);
        Linking.Login(ConfigurationOf(m_context.AuthPlatform), UserAction, new CallbackContainer<int>(_ => OnLinked(), OnFailed));
    }

    static string ConfigurationOf(AuthPlatform platform) => platform switch
    {
        AuthPlatform.HalvaneId => "HalvaneIdAuthenticationConfiguration",
        AuthPlatform.GooglePlay => "GooglePlayGamesAuthenticationConfiguration",
        AuthPlatform.IosGameCenter => "IOSGameCenterAuthenticationConfiguration",
        _ => "",
    };

    void UserAction(UserActionPoint point, GSError? passThroughError)
    {
        if (_isLoginCancelled)
            return;
        _triggerOnExit |= point == UserActionPoint.AssociationSuccess;
        switch (point)
        {
            case UserActionPoint.ReAssociation:
                ShowConflict();
                break;
            case UserActionPoint.LoggedInDifferentAccount when _changesAccount is { } changes:
                Login.UserResponse(point, changes, passThroughError);
                break;
            default:
                Ask(point, passThroughError);
                break;
        }
    }

    void Ask(UserActionPoint point, GSError? passThroughError)
    {
        string text = "account_" + point.ToString().ToLowerInvariant();
        if (point is not (UserActionPoint.Association or UserActionPoint.CreateNewAccount or UserActionPoint.LoggedInDifferentAccount))
        {
            var isSuccess = point is UserActionPoint.AssociationSuccess or UserActionPoint.AlreadyLoggedIn;
            _isFailureTold = !isSuccess;
            ShowOutcome(text, isSuccess, () => Answer(true));
            return;
        }

        SetState(State.NONE);
        MessageBoxContext question = MessageBoxContext.Message(Text(text + "_title"), Text(text, Names));
        question.ButtonMode = ButtonLayoutMode.YesNo;
        question.Ask(() => Answer(true), () => Answer(false));

        void Answer(bool agrees)
        {
            SetState(State.SPINNER);
            Login.UserResponse(point, agrees, passThroughError);
        }
    }

    /// <param name="text">The message; its title has "_title" behind that.</param>
    /// <param name="isSuccess">Whether it is good news.</param>
    /// <param name="onRead">Goes on; null starts the game anew.</param>
    void ShowOutcome(string text, bool isSuccess, Action? onRead)
    {
        _onRead = onRead;
        // An animator that is shown begins anew, so its colour comes after.
        SetState(State.SUCCESS_ERROR);
        _outcome.BindDataContext(null, new ConflictSuccessFailContext
        {
            StatusText = text + "_title", BodyText = text, BodyParams = Names, IsSuccess = isSuccess, IsQuit = onRead == null
        });
    }

    void ShowConflict()
    {
        _conflictDescriptionLocalizer.SetTextParameters(Login.AccountInfo.UserId);
        _currentAccount.BindDataContext(null, DetailsOf(Current));
        _otherAccount.BindDataContext(null, DetailsOf(Login.AccountInfo));
        SetState(State.CONFLICT);
    }

    static ConflictAccountDetailsContext DetailsOf(IAccountInfo account) => new()
    {
        // The account has the name of the login, and the player may have taken another one since.
        IsCurrentAccount = account == Current, Name = account == Current && LocalPlayer.Profile is { Name: { Length: > 0 } name } ? name : account.UserDisplayName, MasterAccountID = account.MasterAccountId,
        Profile = account.ServerInstanceId == Current.ServerInstanceId ? UserProfileManager.Instance.GetUserProfile(account.InstanceAccountId, account.UserDisplayName, false) : null,
    };

    void OnAccountChosen(ConflictAccountDetailsContext chosen)
    {
        ConflictAccountDetailsContext other = chosen.IsCurrentAccount ? _otherAccount.Context : _currentAccount.Context;
        _confirm.BindDataContext(null, new ConflictConfirmContext
        {
            SelectedAccountName = chosen.Name, SelectedAccountId = chosen.MasterAccountID, OtherAccountName = other.Name,
            OtherAccountId = other.MasterAccountID, CurrentAccountId = Current.MasterAccountId,
        });
        SetState(State.CONFIRM);
    }

    /// <summary>The sign-in moves to the account of the device, or the device to the account of the sign-in.</summary>
    void OnChoiceConfirmed(ConflictConfirmContext choice)
    {
        SetState(State.SPINNER);
        _changesAccount = !choice.KeepsCurrent;
        Login.UserResponse(UserActionPoint.ReAssociation, choice.KeepsCurrent, null);
    }

    void DecideLater()
    {
        _isLoginCancelled = true;
        Login.UserResponse(UserActionPoint.LoggedInDifferentAccount, false, null);
    }

    void CancelLogin()
    {
        if (!m_context.LoginRequired)
        {
            Close();
            return;
        }

        Debug.LogError($"Canceling login. Auth platform: {m_context.AuthPlatform}; current state: {Login.CurrentState}");
        if (m_context.AuthPlatform != AuthPlatform.HalvaneId || Login.CurrentState != Engine.Login.Orvex.State.Authenticate)
            return;
        _isLoginCancelled = true;
        Login.UserResponse(UserActionPoint.AssociationFailed, false, OrvexUtils.CreateError(LoginErrorCode.UserCancelled));
    }

    void OnLinked()
    {
        if (Linking.RestartRequired)
        {
            ShowOutcome("account_restart", true, null);
            return;
        }

        Close();
        if (_triggerOnExit)
            m_context.OnExit?.Trigger(false);
    }

    void OnFailed(GSError? error)
    {
        if (_isLoginCancelled || _isFailureTold || OrvexUtils.IsDeclined(error))
            Close();
        else
            ShowOutcome("account_error", false, Close);
    }

    void OnOutcomeRead(ConflictSuccessFailContext outcome)
    {
        if (outcome.IsQuit)
            App.Reload();
        else
            _onRead?.Invoke();
    }

    /// <summary>The outcome answers for itself, and a question lies above.</summary>
    bool OnBack()
    {
        if (_state == State.SPINNER && _cancelButton.SceneObject.ActiveSelf)
            CancelLogin();
        else if (_state == State.CONFLICT)
            DecideLater();
        else if (_state == State.CONFIRM)
            ShowConflict();
        return true;
    }

    void Close()
    {
        SetState(State.NONE);
        canvasController.Hide();
    }

    void SetState(State state)
    {
        _state = state;
        _box.SetActive(state != State.NONE);
        _spinnerHolder.SetActive(state == State.SPINNER);
        _conflictHolder.SetActive(state == State.CONFLICT);
        _outcome.SceneObject.SetActive(state == State.SUCCESS_ERROR);
        _confirm.SceneObject.SetActive(state == State.CONFIRM);
    }

    /// <summary>The address that signs in, and the player whom it opens.</summary>
    static object[] Names => [Login.AccountInfo.UserId, Login.AccountInfo.UserDisplayName];

    static LocaleTextContext Text(string identifier, params object[] names) => new(identifier, TextCategory, names);
}
