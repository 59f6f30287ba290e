/*
 * Holds the provider's settings as a packaged asset, which the rest of the code reads through
 * IHelpshiftConfig. GetConfig loads the asset from the resources and caches it, while Load
 * overwrites the account texts of an instance from the app's JSON configuration. HelpshiftXPackage
 * registers no provider when GetConfig finds nothing.
 */
using Newtonsoft.Json.Linq;

namespace Halvane;

/// <summary>The game's account with the provider.</summary>
public class HelpshiftConfig : SettingsAsset, IConfig, IHelpshiftConfig
{
    const string AssetName = "HelpshiftConfig";

    /// <summary>
    /// Shared by all callers of GetConfig until one of them asks for a reload.
    /// </summary>
    static HelpshiftConfig? _config;

    /// <summary>
    /// The texts start empty rather than null, and consumers test for empty to choose their
    /// fallback.
    /// </summary>
    [Stored] string _helpshiftApiKey = "";
    [Stored] string _helpshiftDomain = "";
    [Stored] string _helpshiftAppId = "";
    [Stored] string _helpshiftiOSAppId = "";
    [Stored] string _helpshiftAndroidAppId = "";
    [Stored] string _helpshiftWebAppId = "";
    [Stored] string _helpshiftProductName = "";
    /// <summary>
    /// The switches, colours and orientation from here on come from the asset alone; Load doesn't
    /// touch them.
    /// </summary>
    [Stored] bool _enableLogging;
    [Stored] bool _enableInAppNotification = true;
    [Stored] bool _enableFullPrivacy;
    [Stored] Color _iOSNotificationColor = Color.Black;
    [Stored] Color _iOSNotificationTextColor = Color.White;
    [Stored] AndroidScreenOrientation _androidScreenOrientation = AndroidScreenOrientation.ScreenOrientationUnspecified;

    public string HelpshiftApiKey => _helpshiftApiKey;
    public string HelpshiftDomain => _helpshiftDomain;
    public string HelpshiftAppId => _helpshiftAppId;
    public string HelpshiftIOSAppId => _helpshiftiOSAppId;
    public string HelpshiftAndroidAppId => _helpshiftAndroidAppId;
    public string HelpshiftWebAppId => _helpshiftWebAppId;
    public string HelpshiftProductName => _helpshiftProductName;
    public bool EnableLogging => _enableLogging;
    public bool EnableInAppNotification => _enableInAppNotification;
    public bool EnableFullPrivacy => _enableFullPrivacy;
    public Color IOSNotificationColor => _iOSNotificationColor;
    public Color IOSNotificationTextColor => _iOSNotificationTextColor;
    public AndroidScreenOrientation AndroidScreenOrientation => _androidScreenOrientation;

    /// <summary>Null when the game ships without.</summary>
    public static HelpshiftConfig? GetConfig(bool reload)
    {
        // A missing asset leaves the cache null, so the next call looks again. A reload replaces
        // the cached instance, and those who hold the old one keep its values.
        if (_config == null || reload)
            _config = PackagedResources.Load<HelpshiftConfig>("Halvane/" + AssetName);
        return _config;
    }

    string IConfig.Name() => AssetName;

    public SettingsAsset GetAsset() => this;

    /// <summary>
    /// Replaces all seven texts, so a name that is absent from the JSON clears what the asset had
    /// stored.
    /// </summary>
    public void Load(string appConfig, JToken appConfigJson)
    {
        _helpshiftApiKey = Read("HelpshiftApiKey");
        _helpshiftDomain = Read("HelpshiftDomain");
        _helpshiftAppId = Read("HelpshiftAppId");
        // The key has a small i before OS, unlike the property HelpshiftIOSAppId.
        _helpshiftiOSAppId = Read("HelpshiftiOSAppId");
        _helpshiftAndroidAppId = Read("HelpshiftAndroidAppId");
        _helpshiftWebAppId = Read("HelpshiftWebAppId");
        // Left empty, it makes the browser integration open the publisher's page.
        _helpshiftProductName = Read("HelpshiftProductName");

        // A missing name and a JSON null both become empty. A plain number is converted to text,
        // but an object or array makes the cast throw.
        string Read(string name) => (string?)appConfigJson[name] ?? "";
    }

    public bool Validate() => true;
}
