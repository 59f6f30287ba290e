/*
 * Says why a login was refused; HelpshiftEventService logs it.
 */
namespace Halvane;

public enum HelpshiftAuthenticationFailureReason
{
    AUTH_TOKEN_NOT_PROVIDED, INVALID_AUTH_TOKEN, UNKNOWN
}
