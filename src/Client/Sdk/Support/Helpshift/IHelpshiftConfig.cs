namespace Halvane;

public interface IHelpshiftConfig
{
    string HelpshiftApiKey { get; }
    string HelpshiftDomain { get; }
    string HelpshiftAppId { get; }
    string HelpshiftIOSAppId { get; }
    string HelpshiftAndroidAppId { get; }
    string HelpshiftWebAppId { get; }

    /// <summary>Names the game in the provider's help centre; empty when the publisher's own pages help.</summary>
    string HelpshiftProductName { get; }

    bool EnableLogging { get; }
    bool EnableInAppNotification { get; }
    bool EnableFullPrivacy { get; }
    Color IOSNotificationColor { get; }
    Color IOSNotificationTextColor { get; }
    AndroidScreenOrientation AndroidScreenOrientation { get; }
}
