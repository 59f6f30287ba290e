namespace Vantro.Engine.Login.Orvex;

/// <summary>Where a login is. Its names show in logs and as the small step of the progress.</summary>
public enum State
{
    Error = -1, Begin, MaintenanceCheck, Authenticate, ChangePlatform, LoginExistingAccount, Associate, ReAssociate, CreateNewAccount,
    GetInstanceAccounts, GetAuthenticationMethods, CreateInstanceAccount, CreateInstanceSession, MigrateAuthentication, MigrateAuthenticationLight,
    Completed
}
