using System;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Login;

[NotBuilt]
public class LoginSequence : Behaviour
{
    public enum LoginStage
    {
        LoadingEndpoints, Localization, Environment, LoadingAssets, LoginDetails, LoadingGame, Login2_0, CheckMaintenance, CloudStorageCheck
    }

    /// <summary>None outside of the login section.</summary>
    public static LoginSequence Instance => null;

    public LoginStage CurrentLoginStage { set { } }

    public void OpenMaintenanceModePopup(DateTime endTime, Action onButtonClick)
    {
    }

    public void CloseErrorPopup()
    {
    }
}
