using System.Text;

namespace Vantro.Engine.Login.Core;

public static class IAuthenticationPlatformExtensions
{
    const string MissingBuilder = "Impossible to stringify object: missing string builder.";
    const string Mask = "***";

    /// <summary>The platform's values, without its credentials.</summary>
    public static string LogAuthenticationValues(this IAuthenticationPlatform platform, StringBuilder stringBuilder)
    {
        if (stringBuilder == null)
            return MissingBuilder;
        (string Key, string Value)[] values =
        [
            ("Platform", platform.Platform),
            ("PlatformSource", platform.PlatformSource),
            ("CreateAccount", Text(platform.CreateAccount)),
            ("CreateDeviceToken", Text(platform.CreateDeviceToken)),
            ("AuthProvider", platform.AuthProvider),
            ("UserId", platform.UserId),
            ("Email", platform.Email),
            ("AuthCode", Masked(platform.AuthCode)),
            ("AdhocUsername", platform.AdhocUsername),
            ("AdhocPassword", Masked(platform.AdhocPassword)),
            ("PreventAssociation", Text(platform.PreventAssociation)),
            ("IsAuthenticated", Text(platform.IsAuthenticated)),
            ("IsAuthenticating", Text(platform.IsAuthenticating)),
            ("UserDisplayName", platform.UserDisplayName),
        ];
        stringBuilder.Clear().Append("{\n");
        for (int i = 0; i < values.Length; i++)
            stringBuilder.Append($"\t\"{values[i].Key}\" : \"{values[i].Value}\"{(i < values.Length - 1 ? "," : "")}\n");
        return stringBuilder.Append("}\n").ToString();
    }

    public static void SetProgress(this IAuthenticationPlatform authenticationPlatform, AuthenticationStep authenticationStep)
    {
        IAuthenticationService service = authenticationPlatform.AuthenticationService;
        if (authenticationPlatform.IsAuthenticating)
            service.LoginAdapter.ProgressAdapter.SetProgress(service.LoginType, (int)authenticationStep / (float)AuthenticationStep.LastStep,
                ProgressStep.Authentication, authenticationStep.ToString());
        else
            service.LoginAdapter.LoggerAdapter.Log(LogLevel.Warning, "Authentication platform {0} attempts to set progress {1} when not authenticating.",
                authenticationPlatform.PlatformSource, authenticationStep.ToString());
    }

    internal static string Masked(string credential) => string.IsNullOrEmpty(credential) ? "" : Mask;

    static string Text(bool value) => value ? "true" : "false";
}
