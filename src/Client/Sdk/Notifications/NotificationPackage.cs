/*
 * Registers the notification package with the SDK and builds its parts when Init runs. Init
 * connects the native service, analytics, the notification service and the public API, then adds
 * the behaviour that later marks the service as ready. IEngineFacade and PushTokenProvider have to
 * be registered by then, since Init fetches both from the factory.
 */
using System;

namespace Halvane;

/// <summary>Tells the player something while the game is out of sight.</summary>
public class NotificationPackage() : GenericSdkPackageSetup(PackageInfo)
{
    public const string Version = "1.0.14";
    public const string Package = "com.halvane.sdk.notification";
    public const string ShortName = "notification";
    public const string DeepLink4NotificationApproval = "halvanesdk://tryNotificationsApproval";

    public static readonly HalvaneSdkPackage PackageInfo = new(70, Package, ShortName, Version);

    /// <summary>Null until the SDK has started.</summary>
    public static INotificationApi? NotificationApi { get; internal set; }

    [BeforeFirstScene(1)]
    public static void Register() => HalvaneSdkPackageSetupRepository.RegisterPackage(new NotificationPackage());

    public override void Init()
    {
        NotificationNativeBridge.Instantiate();
        var facade = HalvaneServiceFactory.GetService<IEngineFacade>();
        var native = new NotificationNativeService(facade);
        var analytics = new NotificationAnalytics(AnalyticsPackage.AnalyticsEventApi);
        var service = new NotificationService(analytics);
        // Registered under the interface because NotificationNativeBridge looks it up by that
        // type. The behaviour below gets the same instance, so readiness and incoming payloads
        // meet in one object.
        HalvaneServiceFactory.Register<INotificationService>(service);
        var api = new NotificationApi(native, HalvaneServiceFactory.GetService<PushTokenProvider>(), service, analytics);
        NotificationApi = api;
        ServiceBehaviourRegister.Add(new NotificationServiceBehaviour(facade, native, service));

        HalvanePlatform.Instance.OnDeepLinkRequested += link =>
        {
            // The whole link has to match, whatever its case: a trailing slash or a query makes it
            // a different link. A null link matches nothing.
            if (string.Equals(link?.OriginalString, DeepLink4NotificationApproval, StringComparison.OrdinalIgnoreCase))
                api.TryToApproveNotifications(false);
        };
    }
}
