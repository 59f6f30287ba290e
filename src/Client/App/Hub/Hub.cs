using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Vantro.Client.Core;

/// <summary>
/// Where every part of the client finds the services of the session. A reload ends it, and makes them anew.
/// </summary>
public static partial class Hub
{
    static bool initializing;
    static Routine? reclaiming;

    public static bool Initialized { get; private set; }

    /// <summary>What the session before this one has left.</summary>
    internal static Bequest Bequest { get; set; }

    public static RumManager RumManager { get => Late.Of(field); private set; }
    public static Model Model { get => Late.Of(field); private set; }
    public static HubGameObject HubGameObject { get => Late.Of(field); private set; }
    public static AudioEventCreator AudioEventCreator { get => Late.Of(field); private set; }
    public static DownloadCacheManager DownloadCacheManager { get => Late.Of(field); private set; }
    public static OrvexApp App { get => Late.Of(field); private set; }
    public static ICoroutine Coroutine { get => Late.Of(field); private set; }
    public static Behaviour CoroutineMonoBehaviour { get => Late.Of(field); private set; }
    public static AssetBundles AssetBundles { get => Late.Of(field); private set; }
    public static VFXPool VfxPool { get => Late.Of(field); private set; }
    public static AssetViewer AssetViewer { get => Late.Of(field); private set; }
    public static Locale Locale { get => Late.Of(field); private set; }
    public static SceneTransition SceneTransition { get => Late.Of(field); private set; }
    public static User User { get => Late.Of(field); private set; }
    public static Events Events { get => Late.Of(field); private set; }
    public static UIRegistry UIRegistry { get => Late.Of(field); private set; }
    public static SectionManager SectionManager { get => Late.Of(field); private set; }
    public static FrameSectionManager FrameSectionManager { get => Late.Of(field); private set; }
    public static WifiChecker WifiChecker { get => Late.Of(field); private set; }
    public static ErrorDialogManager ErrorDialogMan { get => Late.Of(field); private set; }
    public static GsErrorHandler GsErrorHandler { get => Late.Of(field); private set; }
    public static PushNotificationManager PushNotificationManager { get => Late.Of(field); private set; }
    public static AnalyticsSystem AnalyticsSystem { get => Late.Of(field); private set; }
    public static Reporting Reporting { get => Late.Of(field); private set; }
    public static UIElements UI { get => Late.Of(field); private set; }

    // These come with their scenes.
    public static TapEventDriver? TapEventDriver { get; set; }
    public static MaintenanceModeManager MaintenanceModeManager { get => Late.Of(field); set; }
    public static DeepLinkingManager? DeepLinkingManager { get; set; }

    /// <summary>The services that stand beside their features.</summary>
    internal static IEnumerable<PropertyInfo> OfFeatures => typeof(Hub).GetProperties().Where(property => property.IsDefined(typeof(HubServiceAttribute)));

    /// <summary>Makes the services. Each may rely on those before it.</summary>
    public static void Init()
    {
        if (initializing)
        {
            Debug.LogError("HUB is already initialized!");
            return;
        }

        initializing = true;
        RumManager = new RumManager();
        VantroThread.Init();
        GeneratedJSONDeserializer.Init();
        Model = new Model();
        Model.LoadConfigs();
        HubGameObject = new HubGameObject();
        AudioEventCreator = HubGameObject.AddComponent<AudioEventCreator>()!;
        DownloadCacheManager = HubGameObject.AddComponent<DownloadCacheManager>()!;
        App = new OrvexApp();
        App.SaveSystem.Initialize();
        CoroutineMonoBehaviour = HubGameObject.AddComponent<HubCoroutine>()!;
        Coroutine = (ICoroutine)CoroutineMonoBehaviour;
        VantroThread.SetCoroutineStarter(Coroutine);
        AssetBundles = new AssetBundles(HubGameObject.gameObject!);
        VfxPool = VFXPool.CreateVFXPool();
        AssetViewer = AssetViewer.CreateAssetViewer();
        Locale = new Locale();
        SceneTransition = new SceneTransition();
        User = new User();
        Events = new Events();
        UIRegistry = new UIRegistry();
        SectionManager = new SectionManager(Coroutine);
        FrameSectionManager = new FrameSectionManager();
        WifiChecker = new WifiChecker(Model.AppConfig.PlatformSettingsUrl, Coroutine);
        ErrorDialogMan = new ErrorDialogManager();
        GsErrorHandler = new GsErrorHandler();
        PushNotificationManager = HubGameObject.AddComponent<PushNotificationManager>()!;
        Achievements.Initialise();
        HalvanePlatform.EnsureInstantiated();
        AnalyticsSystem = new AnalyticsSystem();
        Reporting = new Reporting();
        QualityManager.Instance.PostAnalytics();
        UI = new UIElements();
        PlatformLogger.Init();
        OneByOne.Do(OfFeatures, "while it was made", static service => service.SetValue(null, Activator.CreateInstance(service.PropertyType)));
        Initialized = true;
        RumManager.OnHubInitialized();
    }

    /// <summary>Lets a session begin with services of its own, which those of before don't hear.</summary>
    internal static void Forget()
    {
        Action[] ofTheSession = !Initialized ? [] :
        [
            PlatformLogger.Forget, RumManager.OnApplicationQuit, PipManager.Forget, LifecycleManagerEvents.Forget, UserPrefs.Forget,
            StreamingLoadingScreenManager.Forget, SectionDirectorMemoryManager.Forget, NavigationZoom.ForgetListeners, GameSettingsManager.Forget,
            UIEvents.OnInteractionUIStateChange.ClearAllCallbacks, EndedGame.Forget, GalaxyNode.ClearRequiredDataServices, static () => GalaxyNode.UpdateGalaxy(null)
        ];
        // The ways of signing in register themselves in each start, and the next session may go by the clock of another server.
        Action[] all = [.. ofTheSession, CorePackage.Forget, AuthenticationPlatformFactory.Reset, DateTimeUtils.ResetDelta];
        OneByOne.Do(all, "when the session was forgotten", static step => step());
        (Bequest, initializing, Initialized) = (default, false, false);
    }

    /// <summary>Frees what nobody holds any more. Whoever asks while that runs gets the same routine to wait for.</summary>
    public static Routine ReclaimMemory()
    {
        return reclaiming is { IsDone: false } ? reclaiming : reclaiming = Coroutine.StartCoroutine(Reclaim());

        static IEnumerator Reclaim()
        {
            yield return null;
            yield return AssetBundles.AssetBundleManager.SafeUnloadUnusedAssets(null);
            // Collected beside the game: nobody waits for it.
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
            yield return null;
        }
    }

    /// <summary>Null once the host has been destroyed, when the application ends.</summary>
    public static ICoroutine? SafeGetCoroutine() => Alive.IsAlive(Coroutine) ? Coroutine : null;
}
