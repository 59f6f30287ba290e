namespace Vantro.Engine.Login;

/// <summary>One way of signing in, as it is set up in the content.</summary>
public class AuthenticationConfiguration : SettingsAsset
{
    /// <summary>The name under which its creator is registered.</summary>
    [Stored] string platformFactoryId = "";

    [Stored]
    AuthenticationPlatformConfiguration platformConfiguration = new()
    {
        Name = nameof(AuthenticationConfiguration),
        MaxLoginTimeSeconds = 15,
        Analytics = new LoginAnalytics
        {
            EventLoginStart = "start", EventLoginSuccess = "success", EventLoginFail = "fail", ParameterErrorMessage = "error",
            ParameterLoginPlatform = "platform",
        },
    };

    [Stored(Optional = true)] SettingsAsset? _additionalConfig;

    public string PlatformFactoryId => platformFactoryId;
    public AuthenticationPlatformConfiguration PlatformConfiguration => platformConfiguration;
    public SettingsAsset? AdditionalConfig => _additionalConfig;
    public virtual bool RequireWarmup => false;
}
