/*
 * Holds the packaged error report settings: API keys by release mode and platform, and the
 * publisher's starting values for what is reported. GetConfig loads the one shared asset and keeps
 * it in a static field. Load then fills in only the keys from the app config, and the other
 * settings keep what the asset stores. BugsnagRemoteConfig takes those as fallbacks for values
 * without a stored preference, while BugsnagReporter reads the keys directly when it starts.
 */
using Newtonsoft.Json.Linq;

namespace Halvane;

/// <summary>The game's keys for error reports, one for each platform, and what is reported unless the publisher says otherwise.</summary>
public class BugsnagConfig : SettingsAsset, IConfig
{
    public const string BugsnagConfigName = "BugsnagConfig";

    /// <summary>
    /// Shared by GetConfig's callers. It stays null while the asset can't be loaded, so each later
    /// call looks for it again.
    /// </summary>
    static BugsnagConfig? _config;

    [Stored] string _bugsnagProdiOSApiKey = "";
    [Stored] string _bugsnagProdAndroidApiKey = "";
    [Stored] string _bugsnagProdWebglApiKey = "";
    [Stored] string _bugsnagProdAmazonApiKey = "";
    [Stored] string _bugsnagProdWindowsApiKey = "";
    [Stored] string _bugsnagProdMacApiKey = "";
    [Stored] string _bugsnagDeviOSApiKey = "";
    [Stored] string _bugsnagDevAndroidApiKey = "";
    [Stored] string _bugsnagDevWebglApiKey = "";
    [Stored] string _bugsnagDevAmazonApiKey = "";
    [Stored] string _bugsnagDevWindowsApiKey = "";
    [Stored] string _bugsnagDevMacApiKey = "";
    /// <summary>
    /// From here down the values are fallbacks for BugsnagRemoteConfig.LoadCachedValues, and Load
    /// leaves them alone. They equal the starting values of the static properties there, which stay
    /// in force when there is no config, so change both together.
    /// </summary>
    [Stored] LogKind _bugsnagNotifyLevel = LogKind.Exception;
    [Stored] int _bugsnagMaximumBreadcrumbs = 25;
    [Stored] bool _bugsnagAutoCaptureSessions = true;
    [Stored] bool _bugsnagAutoDetectAnrs = true;
    [Stored] bool _bugsnagAutoNotify = true;
    [Stored] LogKind _breadcrumbLogLevel = LogKind.Log;
    [Stored] int _uniqueLogsTimePeriod = 5;
    /// <summary>
    /// A bit mask. In -1 all 32 bits are set, so BugsnagReporter.GetEnabledBreadcrumbTypes finds no
    /// type left out and returns null, which stands for all.
    /// </summary>
    [Stored] int _enabledBreadcrumbTypes = -1;

    public string BugsnagProdiOSApiKey => _bugsnagProdiOSApiKey;
    public string BugsnagProdAndroidApiKey => _bugsnagProdAndroidApiKey;
    public string BugsnagProdWebglApiKey => _bugsnagProdWebglApiKey;
    public string BugsnagProdAmazonApiKey => _bugsnagProdAmazonApiKey;
    public string BugsnagProdWindowsApiKey => _bugsnagProdWindowsApiKey;
    public string BugsnagProdMacApiKey => _bugsnagProdMacApiKey;
    public string BugsnagDeviOSApiKey => _bugsnagDeviOSApiKey;
    public string BugsnagDevAndroidApiKey => _bugsnagDevAndroidApiKey;
    public string BugsnagDevWebglApiKey => _bugsnagDevWebglApiKey;
    public string BugsnagDevAmazonApiKey => _bugsnagDevAmazonApiKey;
    public string BugsnagDevWindowsApiKey => _bugsnagDevWindowsApiKey;
    public string BugsnagDevMacApiKey => _bugsnagDevMacApiKey;
    public LogKind BugsnagNotifyLevel => _bugsnagNotifyLevel;
    public int BugsnagMaximumBreadcrumbs => _bugsnagMaximumBreadcrumbs;
    public bool BugsnagAutoCaptureSessions => _bugsnagAutoCaptureSessions;
    public bool BugsnagAutoDetectAnrs => _bugsnagAutoDetectAnrs;
    public bool BugsnagAutoNotify => _bugsnagAutoNotify;
    public LogKind BreadcrumbLogLevel => _breadcrumbLogLevel;

    /// <summary>Seconds in which the same log counts once.</summary>
    public int UniqueLogsTimePeriod => _uniqueLogsTimePeriod;

    /// <summary>A bit for each <see cref="BreadcrumbType"/>.</summary>
    public int EnabledBreadcrumbTypes => _enabledBreadcrumbTypes;

    /// <summary>Null when the game ships without.</summary>
    public static BugsnagConfig? GetConfig(bool reload)
    {
        // A reload replaces the shared reference, but BugsnagRemoteConfig and BugsnagReporter keep
        // the one they were given when they were created.
        if (_config == null || reload)
            _config = PackagedResources.Load<BugsnagConfig>("Halvane/" + BugsnagConfigName);
        return _config;
    }

    string IConfig.Name() => BugsnagConfigName;

    public SettingsAsset GetAsset() => this;

    public void Load(string appConfig, JToken appConfigJson)
    {
        // The JSON key is the property's own name through nameof, such as "BugsnagProdiOSApiKey".
        // Renaming a property therefore changes which entry is read.
        _bugsnagProdiOSApiKey = Read(nameof(BugsnagProdiOSApiKey));
        _bugsnagProdAndroidApiKey = Read(nameof(BugsnagProdAndroidApiKey));
        _bugsnagProdWebglApiKey = Read(nameof(BugsnagProdWebglApiKey));
        _bugsnagProdAmazonApiKey = Read(nameof(BugsnagProdAmazonApiKey));
        _bugsnagProdWindowsApiKey = Read(nameof(BugsnagProdWindowsApiKey));
        _bugsnagProdMacApiKey = Read(nameof(BugsnagProdMacApiKey));
        _bugsnagDeviOSApiKey = Read(nameof(BugsnagDeviOSApiKey));
        _bugsnagDevAndroidApiKey = Read(nameof(BugsnagDevAndroidApiKey));
        _bugsnagDevWebglApiKey = Read(nameof(BugsnagDevWebglApiKey));
        _bugsnagDevAmazonApiKey = Read(nameof(BugsnagDevAmazonApiKey));
        _bugsnagDevWindowsApiKey = Read(nameof(BugsnagDevWindowsApiKey));
        _bugsnagDevMacApiKey = Read(nameof(BugsnagDevMacApiKey));

        // An entry that is absent or null overwrites the stored key with an empty one rather than
        // keeping it.
        string Read(string name) => (string?)appConfigJson[name] ?? "";
    }

    /// <summary>
    /// A missing key passes here. It is only noticed in BugsnagReporter.Init, which then doesn't
    /// start the library.
    /// </summary>
    public bool Validate() => true;
}
