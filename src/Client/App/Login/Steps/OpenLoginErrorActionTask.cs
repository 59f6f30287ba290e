using static Vantro.Orvex.Login.LoginError;
using static Vantro.Orvex.Login.LoginErrorPopup;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Tells the player what is on the record, in one window.</summary>
public class OpenLoginErrorActionTask : LoginStep
{
    /// <summary>The HTTP status of a server on this machine whose disk is full.</summary>
    const int ServerHasNoRoom = 507;

    [Stored] public bool ForMaintenance;

    protected override void OnExecute()
    {
        if (!Hub.App.IsReloading)
            Open(Login);
        EndAction();
    }

    void Open(LoginSequence login)
    {
        var error = Blackboard.GetValue<LoginError>(BlackboardName);
        if (error == null)
            Blackboard.SetValue(BlackboardName, error = new LoginError());
        if (login.ErrorPopup.SceneObject.ActiveSelf)
            return;

        if (ForMaintenance)
        {
            login.OpenMaintenanceModePopup(Maintenance.ExpectedEndTime, Maintenance.OnLoginMaintenanceModePopupClick);
            return;
        }

        if (error.State == ErrorState.ServerTransferInProgress)
            login.OpenErrorPopup(Modes.Retry, Retry, null, error, false);
        else if (error.State == ErrorState.UpdateRequired)
            login.OpenErrorPopup(Modes.Update, UpdateApp, null, error, false);
        else
            login.OpenErrorPopup(HasAnswer(error) ? Modes.HelpRetry : Modes.Retry, Retry, ShowHelpActionTask.ShowHelp, error, true);

        SetText(login.ErrorPopup.PopupTextLocalizer, login.LocalizationData, error);
    }

    static void SetText(TextLocalizer place, LocalizationLoginData texts, LoginError error)
    {
        if (error is { State: ErrorState.LogicError, LogicError: LogicErrorTypes.Validation_Banned } && !string.IsNullOrEmpty(error.AdditionalMessage))
        {
            texts.UserBannedMessage.Set(place, error.AdditionalMessage);
            return;
        }

        (error.State switch
        {
            ErrorState.LogicError when error.LogicError == LogicErrorTypes.Validation_Banned => texts.UserBanned,
            ErrorState.LogicError when error.LogicError == LogicErrorTypes.AssetBundles_FullDisk => texts.FullDiskMessage,
            ErrorState.LogicError when error.LogicError == LogicErrorTypes.Account_CannotBeKept => texts.AccountNotKeptMessage,
            ErrorState.NetworkError when error.NetworkError is { HttpResponseCode: ServerHasNoRoom } => texts.FullDiskMessage,
            ErrorState.NetworkError when error.NetworkError is { HttpResponseCode: >= 500 } => texts.ServerFailedMessage,
            ErrorState.NetworkError when error.NetworkError is { } failure && IsOfTheLine(failure) => texts.AnswerLostMessage,
            ErrorState.NetworkNotReachableError => texts.LoginNoNetworkError,
            ErrorState.UpdateRequired => texts.UpdateRequiredMessage,
            ErrorState.BadAccountState => texts.BadAccountStateMessage,
            ErrorState.ServerTransferInProgress => texts.ServerTransferInProgressMessage,
            ErrorState.TrafficThrottlingError => texts.LoginHighTrafficError,
            _ => texts.LoginGenericError
        }).Set(place);
    }

    /// <summary>Nothing came, or one of both sides couldn't read the other: no server has refused anything.</summary>
    static bool IsOfTheLine(GSError error) =>
        error is { HttpResponseCode: <= 0 or 400 } or { Code: 400 } or { Type: GSError.ErrorType.UNKNOWN } or { Type: GSError.ErrorType.NETWORK, HttpResponseCode: < 400 };

    /// <summary>Help is a page of the publisher's: whoever reaches no server can't read it.</summary>
    static bool HasAnswer(LoginError error) =>
        error.State != ErrorState.NetworkNotReachableError && error.NetworkError is not { HttpResponseCode: < 0 };

    static void Retry() => Login.ErrorPopup.Close();

    /// <summary>Where no browser opens, the player reads the address.</summary>
    static void UpdateApp()
    {
        var (login, address) = (Login, Settings.PlatformConfig?.UpdateConfig.AppStoreURL ?? "");
        if (!App.OpenUrl(address) && !string.IsNullOrEmpty(address) && login.ErrorPopup.PopupTextLocalizer != null)
            login.LocalizationData.UpdateAddressMessage.Set(login.ErrorPopup.PopupTextLocalizer, address);
    }
}
