using Newtonsoft.Json.Linq;

namespace Halvane;

/// <summary>The game's account with the provider, for each store.</summary>
public class AdjustConfig : SettingsAsset, IConfig
{
    const string AssetName = "AdjustConfig";

    static AdjustConfig? _config;

    [Stored] string _adjustEnvironment = "Production";
    [Stored] string _adjustAppTokeniOS = "";
    [Stored] string _adjustAppTokenAndroid = "";
    [Stored] string _adjustAppTokenAmazonAndroid = "";
    [Stored] string _adjustSetPropsTokeniOS = "";
    [Stored] string _adjustSetUserIdTokeniOS = "";
    [Stored] string _adjustSetPropsTokenAndroid = "";
    [Stored] string _adjustSetUserIdTokenAndroid = "";
    [Stored] string _adjustSetPropsTokenAmazonAndroid = "";
    [Stored] string _adjustSetUserIdTokenAmazonAndroid = "";

    public string AdjustEnvironment => _adjustEnvironment;
    public string AdjustAppTokenAndroid => _adjustAppTokenAndroid;
    public string AdjustSetPropsTokenAndroid => _adjustSetPropsTokenAndroid;
    public string AdjustSetUserIdTokenAndroid => _adjustSetUserIdTokenAndroid;

    public bool IsAdjustAmazonConfigPresent => AreSet(_adjustAppTokenAmazonAndroid, _adjustSetPropsTokenAmazonAndroid, _adjustSetUserIdTokenAmazonAndroid);

    /// <summary>Null when the game ships without.</summary>
    public static AdjustConfig? GetConfig(bool reload)
    {
        if (_config == null || reload)
            _config = PackagedResources.Load<AdjustConfig>("Halvane/" + AssetName);
        return _config;
    }

    string IConfig.Name() => AssetName;

    public SettingsAsset GetAsset() => this;

    public void Load(string appConfig, JToken appConfigJson)
    {
        _adjustEnvironment = Read("AdjustEnvironment");
        _adjustAppTokenAndroid = Read("AdjustAndroidAppToken");
        _adjustSetPropsTokenAndroid = Read("AdjustAndroidSetPropsToken");
        _adjustSetUserIdTokenAndroid = Read("AdjustAndroidSetUserIdToken");
        _adjustAppTokeniOS = Read("AdjustIosAppToken");
        _adjustSetPropsTokeniOS = Read("AdjustIosSetPropsToken");
        _adjustSetUserIdTokeniOS = Read("AdjustIosSetUserIdToken");
        _adjustAppTokenAmazonAndroid = Read("AdjustAmazonAndroidAppToken");
        _adjustSetPropsTokenAmazonAndroid = Read("AdjustAmazonAndroidSetPropsToken");
        _adjustSetUserIdTokenAmazonAndroid = Read("AdjustAmazonAndroidSetUserIdToken");

        string Read(string name) => (string?)appConfigJson[name] ?? "";
    }

    /// <summary>A store with an app needs both of its events.</summary>
    public bool Validate() =>
        IsWhole(_adjustAppTokeniOS, _adjustSetPropsTokeniOS, _adjustSetUserIdTokeniOS)
        && IsWhole(_adjustAppTokenAndroid, _adjustSetPropsTokenAndroid, _adjustSetUserIdTokenAndroid)
        && IsWhole(_adjustAppTokenAmazonAndroid, _adjustSetPropsTokenAmazonAndroid, _adjustSetUserIdTokenAmazonAndroid);

    static bool IsWhole(string app, string properties, string userId) => app == "" || AreSet(properties, userId);

    static bool AreSet(params string[] tokens) => System.Array.TrueForAll(tokens, static token => !string.IsNullOrEmpty(token));
}
