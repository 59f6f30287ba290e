namespace Halvane;

/// <summary>Whether the player lets others follow.</summary>
public enum IDFAPermissionStatus
{
    NotDetermined, Restricted, Denied, Authorized, Invalid
}
