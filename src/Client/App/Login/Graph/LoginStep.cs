namespace Vantro.Orvex.Login;

/// <summary>A step of the login, with what most of them need.</summary>
public abstract class LoginStep : ActionTask
{
    /// <summary>The login, whose screens may go before the steps that end with them.</summary>
    protected static LoginSequence Login => LoginSequence.Instance;

    protected static OrvexApp App => Hub.App;
    protected static GameSettingsManager Settings => GameSettingsManager.Instance;
    protected static MaintenanceModeManager Maintenance => Hub.MaintenanceModeManager;
}
