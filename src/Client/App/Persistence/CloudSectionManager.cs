namespace Vantro.Client.Core;

/// <summary>
/// Keeps one section of the player's cloud file: takes it over when a login has loaded the file, and saves what has changed
/// since, all together, once in a while.
/// </summary>
public abstract class CloudSectionManager<T> : MonoSingleton<T> where T : CloudSectionManager<T>, new()
{
    const float DefaultSaveInterval = 30;

    UpdateGateKeeper _gateKeeper;

    protected static CloudSaveModule Cloud => App.SaveSystem.Cloud;

    protected abstract bool HasUnsavedChanges { get; }
    static OrvexApp App => Hub.App;

    protected override void Initialize()
    {
        SceneObject.KeepAcrossScenes();
        _gateKeeper.Initialize(DefaultSaveInterval, (float)Clock.RealTime);
        // Whoever asks first may do so long after the login.
        LoadWhatIsThere();
    }

    /// <summary>May be asked for again when all is there.</summary>
    protected abstract void LoadFromCloud();
    protected abstract void SaveToCloud();

    /// <summary>Seconds from one save to the next.</summary>
    protected abstract float SaveInterval(FeaturesConfig features);

    /// <summary>Saves in the next frame what the player would miss on another device.</summary>
    public void SaveSoon() => _gateKeeper.ForceUpdateThisFrame = true;

    protected virtual void OnLifecycleUpdated()
    {
        if (_gateKeeper.CanPass((float)Clock.RealTime) && HasUnsavedChanges && Cloud.Ready)
            SaveToCloud();
    }

    void OnGameSessionStarted()
    {
        if (Hub.App.Services.GetService<PlatformSettingsService>()?.PlatformConfig?.FeaturesConfig is { } features)
            _gateKeeper.Initialize(SaveInterval(features), (float)Clock.RealTime);

        // Nobody was told of a new player's file.
        LoadWhatIsThere();
    }

    void LoadWhatIsThere()
    {
        if (App.SaveSystem.Cloud is { Ready: true } cloud && cloud.GetFileStatus(CloudFileType.Startup) is DataStatus.Done or DataStatus.Error)
            LoadFromCloud();
    }

    void OnCloudFileLoaded(CloudFileType fileType)
    {
        if (fileType == CloudFileType.Startup)
            LoadFromCloud();
    }

    protected override void Listen()
    {
        CloudSaveModule.CloudFileLoadedEvent += OnCloudFileLoaded;
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
        LifecycleManagerEvents.LifecycleUpdatedEvent += OnLifecycleUpdated;
    }
}
