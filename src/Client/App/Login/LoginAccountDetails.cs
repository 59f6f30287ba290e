/*
 * Carries the account names, ids and passwords of a sign-in, with a text form that masks the
 * passwords.
 */
namespace Vantro.Orvex.Login;

/// <summary>What a developer signs in with.</summary>
public class LoginAccountDetails
{
    const string Masked = "***";

    public string? Password;
    public string? UserName;
    public string? UserDisplayName;
    public string? AuthDevice;
    public string? SocialId;
    public string? SocialPassword;
    public string? SocialAuthSource;
    public string? XPlatformId;
    public string? AuthSource;
    public string? AdHocId;
    public string? AdHocPassword;

    /// <summary>
    /// The three passwords appear as the mask even when they are null; the other fields are written
    /// out. A new secret field needs the mask here too.
    /// </summary>
    public override string ToString() =>
        $"[LoginAccountDetails UserName`{UserName}` Password`{Masked}` UserDisplayName`{UserDisplayName}` AuthDevice`{AuthDevice}` SocialId`{SocialId}` " +
        $"SocialPassword`{Masked}` SocialAuthSource`{SocialAuthSource}` XPlatformId`{XPlatformId}` AuthSource`{AuthSource}` AdHocId`{AdHocId}` " +
        $"AdHocPassword`{Masked}`]";
}
