/*
 * Drives the secondary login and shows one of its own views at a time. AboutToShow resets the
 * flags, shows the spinner and starts the login if asked to; the login then reports each decision
 * point to UserAction, which shows the conflict, answers by itself or asks in a message box. Every
 * answer goes back through Login.UserResponse, and the login ends in OnLinked or OnFailed.
 * SetState alone switches the views, and State.NONE hides the canvas.
 */
using System;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Login.Core;
using Vantro.Engine.Login.Orvex;
using Vantro.Networking.Core;
using Vantro.Orvex.Accounts;
using static Vantro.Client.UI.MessageBox;

namespace Vantro.Orvex.Login;

/// <summary>
/// Runs one sign-in beside the running game. It waits with the player for the browser, asks what the account system wants to know, and lays two
/// accounts before him when the sign-in belongs to another one than he plays.
/// </summary>
public class ConflictPanelViewController : ViewController<ConflictPanelContext>, IGSErrorHandler
{
    public enum State
    {
        /// <summary>
        /// SUCCESS_ERROR stands for an open message box and NONE for a hidden panel; neither has a
        /// view in the box.
        /// </summary>
        NONE = -1, SPINNER, CONFLICT, SUCCESS_ERROR, CONFIRM
    }

    const string TextCategory = "accounts";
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

    State _state = State.NONE;
    /// <summary>
    /// Set before the login is told of a cancellation, so that what it reports afterwards neither
    /// asks nor complains.
    /// </summary>
    bool _isLoginCancelled;
    /// <summary>
    /// Remembers that AssociationSuccess was reported, for OnLinked to act on when the login has
    /// ended.
    /// </summary>
    bool _triggerOnExit;

    /// <summary>What the player has said to changing the account before he was asked.</summary>
    bool? _changesAccount;

    /// <summary>The way back is the panel's own.</summary>
    public static bool IsOpen { get; private set; }

    static AccountLinkingHandler Linking => Hub.App.AccountSystem.AccountLinking;
    /// <summary>
    /// The login beside the game, not the one the device plays with. StartLogin makes sure it is
    /// initialised before it is used.
    /// </summary>
    static OrvexManualLoginController Login => Linking.SecondaryLoginController;

    /// <summary>The account that the device plays.</summary>
    static IAccountInfo Current => Hub.App.AccountSystem.AccountInfo;

    protected override void OnCreated()
    {
        base.OnCreated();
        // Holds from creation to destruction, also while the panel is hidden.
        IsOpen = true;
        _currentAccount.Chosen += OnAccountChosen;
        _otherAccount.Chosen += OnAccountChosen;
        _confirm.Confirmed += OnChoiceConfirmed;
        _confirm.Cancelled += ShowConflict;
    }

    protected override void OnDestroyed()
    {
        _currentAccount.Chosen -= OnAccountChosen;
        _otherAccount.Chosen -= OnAccountChosen;
        _confirm.Confirmed -= OnChoiceConfirmed;
        _confirm.Cancelled -= ShowConflict;
        IsOpen = false;
        base.OnDestroyed();
    }

    protected override void AboutToShow()
    {
        base.AboutToShow();
        // The controller can be shown again, so nothing from the last sign-in may linger: an old
        // cancellation would silence UserAction, and an old choice would answer the next question.
        _isLoginCancelled = _triggerOnExit = false;
        _changesAccount = null;
        // Only this platform offers cancelling here; CancelLogin checks the platform again.
        _cancelButton.SceneObject.SetActive(m_context.AuthPlatform == AuthPlatform.HalvaneId);
        _cancelButton.SubscribeToOnClick(CancelLogin);
        _decideLaterButton.SubscribeToOnClick(DecideLater);
        // The number of the platform is part of the text's identifier, so renumbering AuthPlatform
        // would change which text is shown.
        _processingTitleLocalizer.SetContext(Text($"login_processing_title_{(int)m_context.AuthPlatform}"));
        _processingDescriptionLocalizer.SetContext(Text($"login_processing_description_{(int)m_context.AuthPlatform}"));
        SetState(State.SPINNER);
        // While the panel is shown, errors of this category come to the empty OnGSError below.
        // AboutToHide has to remove the handler, or they would go on being swallowed.
        Hub.GsErrorHandler.AddOverrideHandler(ErrorCategory, this);
        // Otherwise the panel stays at the spinner and starts no sign-in of its own.
        if (m_context.LoginRequired)
            StartLogin();
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        _cancelButton.UnsubscribeFromOnClick(CancelLogin);
        _decideLaterButton.UnsubscribeFromOnClick(DecideLater);
        Hub.GsErrorHandler.RemoveOverrideHandler(this);
    }

    /// <summary>A sign-in without an account is a question here, and no reason to fetch the whole state again.</summary>
    void IGSErrorHandler.OnGSError(GSError error)
    {
    }

    void StartLogin()
    {
        // Initialised once and then reused by later sign-ins. It takes the logger that the main
        // login adapter has at that moment.
        if (!Linking.IsSecondaryLoginInitialized)
            Linking.InitializeSecondaryLogin(Hub.App.AccountSystem.LoginAdapter.LoggerAdapter, Hub.Coroutine);
        Linking.Login(ConfigurationOf(m_context.AuthPlatform), UserAction, new CallbackContainer<int>(_ => OnLinked(), OnFailed));
    }

    static string ConfigurationOf(AuthPlatform platform) => platform switch
    {
        AuthPlatform.HalvaneId => "HalvaneIdAuthenticationConfiguration",
        AuthPlatform.GooglePlay => "GooglePlayGamesAuthenticationConfiguration",
        AuthPlatform.IosGameCenter => "IOSGameCenterAuthenticationConfiguration",
        _ => "",
    };

    void UserAction(UserActionPoint point, GSError passThroughError)
    {
        // A cancelled sign-in gets no further answers from here; DecideLater and CancelLogin have
        // already given the last one.
        if (_isLoginCancelled)
            return;
        // Or-assignment keeps an earlier success when other points follow it.
        _triggerOnExit |= point == UserActionPoint.AssociationSuccess;
        switch (point)
        {
            case UserActionPoint.ReAssociation:
                ShowConflict();
                break;
            // The choice between the two accounts has settled this question already. Without such
            // a choice the value is null and the player is asked below.
            case UserActionPoint.LoggedInDifferentAccount when _changesAccount is { } changes:
                Login.UserResponse(point, changes, passThroughError);
                break;
            default:
                Ask(point, passThroughError);
                break;
        }
    }

    void Ask(UserActionPoint point, GSError passThroughError)
    {
        // These three can be declined and get Yes and No; every other point is only a notice with
        // an Ok button.
        var isQuestion = point is UserActionPoint.Association or UserActionPoint.CreateNewAccount or UserActionPoint.LoggedInDifferentAccount;
        SetState(State.SUCCESS_ERROR);
        // The text's identifier comes from the name of the point: Association gives
        // "account_association", with "account_association_title" as its title. A new point
        // therefore needs both texts.
        Say("account_" + point.ToString().ToLowerInvariant(), isQuestion ? ButtonLayoutMode.YesNo : ButtonLayoutMode.Ok, answer =>
        {
            // The spinner returns before the answer is given, because the login may report its
            // next point during UserResponse, and that view must not be covered again.
            SetState(State.SPINNER);
            Login.UserResponse(point, answer is ButtonResult.Confirm or ButtonResult.Yes, passThroughError);
        });
    }

    /// <summary>
    /// Also the way back from the confirmation, so it reads both accounts anew each time it runs.
    /// </summary>
    void ShowConflict()
    {
        _conflictDescriptionLocalizer.SetTextParameters(Login.AccountInfo.UserId);
        _currentAccount.BindDataContext(null, DetailsOf(Current));
        _otherAccount.BindDataContext(null, DetailsOf(Login.AccountInfo));
        SetState(State.CONFLICT);
    }

    /// <summary>
    /// IsCurrentAccount compares the objects and not the ids: it is true only for the very record
    /// that the account system holds.
    /// </summary>
    static ConflictAccountDetailsContext DetailsOf(IAccountInfo account) => new()
    {
        IsCurrentAccount = account == Current, Name = account.UserDisplayName, MasterAccountID = account.MasterAccountId,
    };

    void OnAccountChosen(ConflictAccountDetailsContext chosen)
    {
        // The two widgets hold one account each, so the account not chosen is in the other one.
        // Both must be bound, as ShowConflict does before they can be seen.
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
        // Has to be set before UserResponse, which may lead straight to LoggedInDifferentAccount.
        // Keeping the current account answers ReAssociation with true and that later question with
        // false; choosing the other one answers false and then true.
        _changesAccount = !choice.KeepsCurrent;
        Login.UserResponse(UserActionPoint.ReAssociation, choice.KeepsCurrent, null);
    }

    void DecideLater()
    {
        // The flag comes first, so that nothing the login reports because of this answer opens
        // another view.
        _isLoginCancelled = true;
        Login.UserResponse(UserActionPoint.LoggedInDifferentAccount, false, null);
    }

    void CancelLogin()
    {
        Debug.LogError($"Canceling login. Auth platform: {m_context.AuthPlatform}; current state: {Login.CurrentState}");
        // Cancelling only works while the login is still authenticating. In a later state the
        // click is logged and the sign-in goes on.
        if (m_context.AuthPlatform != AuthPlatform.HalvaneId || Login.CurrentState != Engine.Login.Orvex.State.Authenticate)
            return;
        _isLoginCancelled = true;
        Login.UserResponse(UserActionPoint.AssociationFailed, false, OrvexUtils.CreateError(LoginErrorCode.UserCancelled));
    }

    void OnLinked()
    {
        // The panel goes before anything else happens, so that the restart message doesn't lie
        // over it. A needed restart takes precedence over the exit trigger, which is then not
        // pulled.
        SetState(State.NONE);
        if (Linking.RestartRequired)
            Say("account_restart", ButtonLayoutMode.Ok, _ => Hub.App.Reload());
        else if (_triggerOnExit)
            m_context.OnExit?.Trigger(false);
    }

    void OnFailed(GSError error)
    {
        SetState(State.NONE);
        // Whoever cancelled or declined knows why it ended; only other errors get a message.
        if (!_isLoginCancelled && !OrvexUtils.IsDeclined(error))
            Say("account_error", ButtonLayoutMode.Ok, null);
    }

    void SetState(State state)
    {
        // Repeating a state does nothing, so asking for NONE twice hides the canvas once.
        if (state == _state)
            return;
        _state = state;
        // During a question the box makes way for the message box, and with NONE there is nothing
        // to show.
        _box.SetActive(state is not (State.SUCCESS_ERROR or State.NONE));
        _spinnerHolder.SetActive(state == State.SPINNER);
        _conflictHolder.SetActive(state == State.CONFLICT);
        _confirm.SceneObject.SetActive(state == State.CONFIRM);
        if (state == State.NONE)
            canvasController.Hide();
    }

    /// <param name="text">The message; its title has "_title" behind that.</param>
    /// <param name="buttons">Which answers there are.</param>
    /// <param name="onAnswer">Hears the answer.</param>
    static void Say(string text, ButtonLayoutMode buttons, Action<ButtonResult> onAnswer)
    {
        // Every message gets the sign-in's user id as its first parameter and its display name as
        // the second, whether or not the text uses them.
        string signIn = Login.AccountInfo.UserId;
        string name = Login.AccountInfo.UserDisplayName;
        MessageBoxContext message = MessageBoxContext.Message(Text(text + "_title"), new LocaleTextContext(text, TextCategory, [signIn, name]));
        message.ButtonMode = buttons;
        MessageBox.Show(message, onAnswer);
    }

    static LocaleTextContext Text(string identifier) => new(identifier, TextCategory);
}
