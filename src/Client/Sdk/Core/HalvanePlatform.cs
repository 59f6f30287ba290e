using System;
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Halvane;

/// <summary>
/// The publisher's SDK as the game sees it. One object for the whole process, through which all its packages follow the life of the
/// application.
/// </summary>
public partial class HalvanePlatform : Behaviour
{
    static HalvanePlatform? instance;

    AndroidManifestPermission _androidManifestPermission = null!;
    bool internalInitComplete;

    /// <summary>Raised in the first frame, when every package has started.</summary>
    public static event Action? OnHalvaneSDKInitComplete;

    /// <summary>Raised a frame later.</summary>
    public event Action? OnSetupDeferred;

    /// <summary>How badly the system wants memory, in its own numbers.</summary>
    public event Action<int>? OnMemoryWarning;

    public event Action<bool>? OnApplicationFocusChanged;

    public static HalvanePlatform Instance
    {
        get
        {
            EnsureInstantiated();
            return instance;
        }
    }

    public string? UserId => HalvaneServiceFactory.GetService<UserIdProvider>().UserId;
    public string? GooglePlayAdId => HalvaneServiceFactory.GetService<AdvertisingIdProvider>().AdvertisingId;
    public bool GooglePlayAdTrackingEnabled => HalvaneServiceFactory.GetService<AdvertisingIdProvider>().AdTrackingEnabled;
    public ErrorReporterManager ErrorReporterManager => HalvaneServiceFactory.GetService<ErrorReporterManager>();

    [MemberNotNull(nameof(instance))]
    public static void EnsureInstantiated()
    {
        if (instance == null)
            Instantiate();
    }

    [MemberNotNull(nameof(instance))]
    public static void Instantiate()
    {
        instance = Scenes.FindAny<HalvanePlatform>();
        if (instance == null)
            instance = new SceneObject(nameof(HalvanePlatform)).AddComponent<HalvanePlatform>();
    }

    public static void LeaveErrorReportingBreadcrumb(string message) => Instance.ErrorReporterManager.Log(message);

    public void ReportException(Exception e, string? context = null, Dictionary<string, object>? metadata = null) =>
        ErrorReporterManager.ReportException(e, context, metadata);

    public void ReportException(string e) => ReportException(new HalvaneSDKException(e));

    public void SetErrorReportingCustomData(string category, string attributeName, string attributeValue) =>
        ErrorReporterManager.SetCustomData(category, attributeName, attributeValue);

    public void SetUserData(string userName, string email, string firstName, string lastName) =>
        HalvaneServiceFactory.GetService<UserDataProvider>().UserDataChanged(userName, email, firstName, lastName);

    public bool ExistsUserEmail() => HalvaneServiceFactory.GetService<UserDataProvider>().ExistsUserEmail();

    /// <param name="session">Proves it to the publisher's servers.</param>
    public void SetProfileUserId(string? userId, string session = "")
    {
        var user = HalvaneServiceFactory.GetService<UserIdProvider>();
        user.Session = session;
        user.UserIdChanged(userId);
    }

    public void RemoveProfileUserId() => SetProfileUserId(null);

    public void SetGameLocale(string gameLocale) => HalvaneServiceFactory.GetService<GameLocaleProvider>().GameLocaleChanged(gameLocale);

    public void RequestAppReview() => NativeServices.Instance.RequestAppReview();

    protected override void OnCreated()
    {
        if (instance == null)
            instance = this;
        if (instance != this)
        {
            Destroy(SceneObject);
            ZRLogger.LogError($"Another HalvanePlatform instance was created from scene: {SceneObject.Scene?.Name} object: {Name}. Check this to avoid issues.");
            return;
        }

        SceneObject.KeepAcrossScenes();
        _androidManifestPermission = GetComponent<AndroidManifestPermission>() ?? SceneObject.AddComponent<AndroidManifestPermission>();
    }

    protected override void OnStarted()
    {
        OneByOne.Do(ServiceBehaviourRegister.GetAll(), "at the start", static behaviour => behaviour.Start());

        HalvaneServiceFactory.GetService<AdvertisingIdProvider>().RequestAdvertisingId();
        HalvaneServiceFactory.GetServiceIfExists<VendorIdProvider>()?.RequestAppSetId();
        HalvaneServiceFactory.GetService<AttributedInstallProvider>().AttributeInstall();
        StartRoutine(DeferredSetup());
        NativeServices.Instance.NotifyHalvanePlatformReady();
        internalInitComplete = true;
        OnHalvaneSDKInitComplete?.Raise();
    }

    protected override void OnUpdate()
    {
        foreach (var behaviour in ServiceBehaviourRegister.GetAll())
            OneByOne.Try(behaviour, "in a frame", static behaviour => behaviour.Update());
    }

    protected override void OnFocused(bool focused)
    {
        if (!internalInitComplete)
            return;

        OneByOne.Do(ServiceBehaviourRegister.GetAll(), "when the focus changed", behaviour => behaviour.OnApplicationFocus(focused));
        OnApplicationFocusChanged?.Raise(focused);
        ErrorReporterManager.OnApplicationFocus(focused);
    }

    protected override void OnPaused(bool paused)
    {
        OneByOne.Do(ServiceBehaviourRegister.GetAll(), "when the game paused or went on", behaviour => behaviour.OnApplicationPause(paused));
        ErrorReporterManager.OnApplicationPause(paused);
        if (paused)
            return;

        NativeInfo.RefreshNativePropertiesCache();
        HalvaneServiceFactory.GetService<AdvertisingIdProvider>().RequestAdvertisingId();
    }

    protected override void OnQuit() => OneByOne.Do(ServiceBehaviourRegister.GetAll(), "at the end", static behaviour => behaviour.OnApplicationQuit());

    IEnumerator DeferredSetup()
    {
        yield return null;
        OnSetupDeferred?.Raise();
    }
}
