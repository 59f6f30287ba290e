using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Core;

/// <summary>Where game code finds its settings: the device's own, and those that the platform server sends.</summary>
public class GameSettingsManager : MonoSingleton<GameSettingsManager>
{
    const string ExtendedZoomKey = "options/extended_zoom";

    public static QualityUserSetting QualitySetting { get; private set; } = new();

    CachedService<PlatformSettingsService> _platformSettingsServiceCache;
    bool? _isExtendedZoomOn;

    public IUserSettingsRegistry UserSettingsRegistry { get; } = new UserSettingsRegistry();

    public UrlConfig? PrimaryUrlConfig => Service.PrimaryUrlConfig;
    public Dictionary<string, UrlConfig> AllUrlConfigs => Service.AllUrlConfigs;

    /// <summary>Null before the login has fetched it.</summary>
    public PlatformConfig? PlatformConfig => _platformSettingsServiceCache.Service?.PlatformConfig;

    /// <summary>The player's wish, which only the highest quality can fulfil.</summary>
    public bool IsExtendedZoomOn
    {
        get
        {
            if (QualitySetting.Get() != QualityManagerSetting.HD)
                return false;
            PersistentPrefsManager preferences = PersistentPrefsManager.Instance;
            bool wish = _isExtendedZoomOn ?? preferences.GetBool(ExtendedZoomKey, false, false);
            // The camera asks each frame, but before the player's values are there the answer isn't final.
            if (preferences.IsLoaded)
                _isExtendedZoomOn = wish;
            return wish;
        }
        set
        {
            _isExtendedZoomOn = value;
            PersistentPrefsManager.Instance.SetBool(ExtendedZoomKey, value, true);
        }
    }

    PlatformSettingsService Service => _platformSettingsServiceCache.Required;

    /// <summary>The next session reads the level that is stored.</summary>
    internal static void Forget() => QualitySetting = new();

    protected override void Initialize()
    {
        SceneObject.KeepAcrossScenes();
        CreateUserSettings();
    }

    public void RequestPrimaryEndpoint(string endpoint, CallbackContainer<UrlConfig> callbacks, bool forceError) =>
        Service.RequestPrimaryEndpoint(endpoint, callbacks, forceError);

    public void RequestAllEndpoints(string[] endpoints, CallbackContainer<int> callbacks) => Service.RequestAllEndpoints(endpoints, callbacks);

    public void RequestPlatformSettings(string endpoint, CallbackContainer<PlatformConfig> callbacks, bool forceError) =>
        Service.RequestPlatformSettings(endpoint, callbacks, forceError);

    public UrlConfig? SetPrimaryEndpoint(string endpoint) => Service.SetPrimaryEndpoint(endpoint);

    public void UpdateCurrentlyUsedAssetbundleVersion(string version) => Service.UpdateCurrentlyUsedAssetbundleVersion(version);

    public T GetSetting<T>() where T : IUserSetting, new() => UserSettingsRegistry.GetSetting<T>();

    public bool TryGetSetting<T>([NotNullWhen(true)] ref T? value) where T : class, IUserSetting => UserSettingsRegistry.TryGetSetting(ref value);

    public bool TryRegisterSetting(IUserSetting setting) => UserSettingsRegistry.TryRegisterSetting(setting);

    void CreateUserSettings()
    {
        UserSettingsRegistry.Init();
        // The mode of the window comes before its size, which depends on it.
        IUserSetting[] settings =
        [
            QualitySetting, new AnisotropicUserSetting(), new AntialiasingUserSetting(), new FullscreenUserSetting(), new ResolutionUserSetting(),
            new TargetFPSUserSetting(), new ShadowsUserSetting(), new ShadowResolutionUserSetting(), new PlanetTesselationUserSetting(),
            new PlanetSurfaceSizeUserSetting(), new BlendWeightsUserSetting(), new StarfieldStarsCountUserSetting(), new SkySphereTesselationUserSetting(),
            new LensFlareAtlasSizeUserSetting(), new IBLTextureSizeUserSetting(), new HasDirtyLensFlareUserSetting(), new HasStarCoronaPlateUserSetting(),
            new HasStarFlaresUserSetting(), new CanInterpolateBlurredBackgroundUserSetting(), new DisableCameraWhenBackgroundBlurredUserSetting(),
            new VSyncCountUserSetting(),
        ];
        foreach (IUserSetting setting in settings)
            UserSettingsRegistry.TryRegisterSetting(setting);
    }

    protected override void Listen()
    {
        Hear(ref LifecycleManagerEvents.GameSessionStartedEvent, OnGameSessionStarted);
        Hear(ref CloudSaveModule.CloudFileLoadedEvent, OnCloudFileLoaded);
    }

    void OnGameSessionStarted() => UserSettingsRegistry.InitialiseSettings((int)UserSettingInitOrder.SessionStart);

    void OnCloudFileLoaded(CloudFileType fileType) => UserSettingsRegistry.InitialiseSettings((int)UserSettingInitOrder.Cloud);
}
