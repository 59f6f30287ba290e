/*
 * Serves the login steps in two ways: it clears the session flags so that the sequence can run
 * again, and it sorts a failed account request into a player's mistake, a popup or a network
 * failure. Both work on LoginSequence.Instance. The reset does nothing without a host, while the
 * error handling needs one.
 */
using System;
using static Vantro.Orvex.Login.BlackboardVariables;
using static Vantro.Orvex.Login.LoginError.LogicErrorTypes;
using static Vantro.OrvexPlatform.Models.PlatformError;

namespace Vantro.Orvex.Login;

public static class LoginUtils
{
    /// <summary>
    /// Reset writes false to each of these, so only bool variables belong here. Session and account
    /// IDs keep their values.
    /// </summary>
    static readonly string[] SessionVariables =
    [
        MasterSessionComplete, CreateAccountRequired, CreateAccountComplete, InstanceAccountComplete, InstanceSessionComplete,
        MasterSessionResponseChecked, ReadyForInstanceAccount, RequiresLinking, RequiresDecision, LoadingProgressSetYet
    ];

    static LoginSequence Login => LoginSequence.Instance;

    public static void ResetLoginSessionBlackboardVariables()
    {
        if (Login == null)
            return;
        foreach (var variable in SessionVariables)
            Login.Blackboard.SetValue(variable, false);
    }

    /// <summary>Puts what the accounts answered on the record of the login.</summary>
    /// <param name="onlyHandleNetworkErrors">Leaves alone what the player did wrong.</param>
    /// <returns>Whether that was done.</returns>
    public static bool HandlePlatformErrorResponse(GSError error, bool onlyHandleNetworkErrors)
    {
        var login = Login;
        // Only a PLATFORM error has its number read as a platform code. Another type's number
        // becomes 0, or it could pass for a platform answer that happens to share it.
        var code = error.Type == GSError.ErrorType.PLATFORM ? (ReponseCodes)error.Code : 0;
        if (MistakeOf(code) is { } mistake)
        {
            // False tells the caller that nothing was recorded. A wrong password ends here when
            // only network errors are wanted.
            if (onlyHandleNetworkErrors)
                return false;

            // A ban is recorded without its error and hands over the message instead. Other
            // mistakes keep the error and set the message to null, so no text of an earlier ban
            // stays behind.
            login.ErrorHolder.SetLogicError(mistake, mistake == Validation_Banned ? null : error);
            login.ErrorHolder.AdditionalMessage = mistake == Validation_Banned ? error.Message : null;
            return true;
        }

        // These answers go to a popup and leave ErrorHolder alone. What is left, including codes
        // that MistakeOf does not know, counts as a network failure.
        if (code is ReponseCodes.InstanceClosed or ReponseCodes.InstanceInMaintenance)
            login.OpenMaintenanceModePopup(DateTime.MinValue, Hub.MaintenanceModeManager.OnLoginMaintenanceModePopupClick);
        else if (code == ReponseCodes.ServerTransferInProgress)
            login.OpenServerTransferInProgressPopup();
        else
            login.ErrorHolder.SetNetworkFailureError(error);
        return true;
    }

    /// <summary>
    /// Null means that the code is no mistake of the player's.
    /// </summary>
    static LoginError.LogicErrorTypes? MistakeOf(ReponseCodes platformCode) => platformCode switch
    {
        ReponseCodes.InvalidPassword => Validation_InvalidPassword,
        ReponseCodes.UserNotFound => Validation_UserNotFound,
        ReponseCodes.ValueError => Validation_MissingData,
        ReponseCodes.DuplicateEmail => Validation_AccountAlreadyExists,
        ReponseCodes.UserBanned => Validation_Banned,
        _ => null
    };
}
