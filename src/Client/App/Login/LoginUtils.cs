#nullable disable
using System;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using static Vantro.Orvex.Login.BlackboardVariables;
using static Vantro.Orvex.Login.LoginError.LogicErrorTypes;

namespace Vantro.Orvex.Login;

public static class LoginUtils
{
    static readonly string[] SessionVariables =
    [
        MasterSessionComplete, CreateAccountRequired, CreateAccountComplete, InstanceAccountComplete, InstanceSessionComplete,
        MasterSessionResponseChecked, ReadyForInstanceAccount, RequiresLinking, RequiresDecision, LoadingProgressSetYet
    ];

    public static void ResetLoginSessionBlackboardVariables()
    {
        if (LoginSequence.Instance == null)
            return;
        foreach (var variable in SessionVariables)
            LoginSequence.Instance.Blackboard.SetValue(variable, false);
    }

    /// <summary>Puts what the accounts answered on the record of the login.</summary>
    /// <param name="onlyHandleNetworkErrors">Leaves alone what the player did wrong.</param>
    /// <returns>Whether that was done.</returns>
    public static bool HandlePlatformErrorResponse(GSError error, bool onlyHandleNetworkErrors)
    {
        var login = LoginSequence.Instance;
        var code = error.Type == GSError.ErrorType.PLATFORM ? error.Code : 0;
        if (MistakeOf(code) is { } mistake)
        {
            if (onlyHandleNetworkErrors)
                return false;

            login.ErrorHolder.SetLogicError(mistake, mistake == Validation_Banned ? null : error);
            login.ErrorHolder.AdditionalMessage = mistake == Validation_Banned ? error.Message : null;
            return true;
        }

        if (code is 41 or 42)
            login.OpenMaintenanceModePopup(DateTime.MinValue, Hub.MaintenanceModeManager.OnLoginMaintenanceModePopupClick);
        else if (code == 331)
            login.OpenServerTransferInProgressPopup();
        else
            login.ErrorHolder.SetNetworkFailureError(error);
        return true;
    }

    static LoginError.LogicErrorTypes? MistakeOf(int platformCode) => platformCode switch
    {
        11 => Validation_InvalidPassword,
        12 => Validation_UserNotFound,
        14 => Validation_MissingData,
        18 => Validation_AccountAlreadyExists,
        20 => Validation_Banned,
        _ => null
    };
}
