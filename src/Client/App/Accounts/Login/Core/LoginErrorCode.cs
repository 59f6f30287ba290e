/*
 * Tells apart the ways in which a login can fail, for OrvexUtils.CreateError and IsDeclined.
 */
namespace Vantro.Engine.Login.Core;

/// <summary>The codes of errors in the category "Login".</summary>
public enum LoginErrorCode
{
    /// <summary>
    /// Numbered from 0 in this order, so UserCancelled is 10. CreateError casts the number into the
    /// error, so a code put in between shifts those after it.
    /// </summary>
    SocialAuthenticationFailure, EmptyInstanceAccounts, NoAuthenticationMethods, InstanceSessionCreationFailed, StackMaintenanceMode,
    InstanceMaintenanceMode, GeneralFailure, NoDeviceToken, NotImplemented, Timeout, UserCancelled, MissingData, AuthenticationMigrationFailed,
    NotInitialized, CannotKeepAccount
}
