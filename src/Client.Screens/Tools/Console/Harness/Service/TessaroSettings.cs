namespace Halvane.Tessaro;

/// <summary>Where the harness's service is, and what opens it.</summary>
public sealed class TessaroSettings : SettingsAsset
{
    const string AssetName = "Tessaro Project Settings";

    static TessaroSettings? _instance;

    /// <summary>Empty for the service that the launch or the program names.</summary>
    [Stored] string _customTessaroServicesApiRoot = "";

    /// <summary>Takes the place of a sign-in.</summary>
    [Stored] string _customAuthToken = "";

    public static TessaroSettings Instance
    {
        get
        {
            if (_instance == null)
                _instance = PackagedResources.Load<TessaroSettings>(AssetName) is { } packaged ? packaged : Create<TessaroSettings>();
            return _instance!;
        }
    }

    public string CustomAuthToken => _customAuthToken.Trim();

    /// <summary>Every request's address begins with it. It ends with a slash.</summary>
    public string StarbaseUrl => _customTessaroServicesApiRoot.Trim() is { Length: > 0 } root ? AutomationConfigProvider.WithSlash(root) : AutomationConfigProvider.StarbaseUrl;
}
