namespace Vantro.Engine.Login.Core;

/// <summary>How far a platform has got with proving who the player is.</summary>
public enum AuthenticationStep
{
    Unknown, NotAuthenticated, IsAuthenticating, GettingAuthCode, AuthCodeReceived, Authenticated, AddNewAuthMethod, CreateMasterSession,
    CreateNewMasterAccount, GetInstanceAccounts, GetAuthenticationMethods, CreateInstanceAccount, CreateInstanceSession, Completed, Error, LastStep
}
