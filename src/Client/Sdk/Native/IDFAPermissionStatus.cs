namespace Halvane;

/// <summary>Whether the player lets advertisers follow them from one program to another.</summary>
public enum IDFAPermissionStatus
{
    NotDetermined, Restricted, Denied, Authorized, Invalid
}
