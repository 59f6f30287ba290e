/*
 * Receives the texts of the system's layer on a scene object and passes them to PushTokenProvider
 * or INotificationService. Instance creates the object when none is alive, and OnCreated keeps a
 * single one across scenes. Both services have to be registered before the first message arrives,
 * not before the object is created.
 */
namespace Halvane;

/// <summary>What the system's layer tells about notifications, each with one text. It names this object and its methods.</summary>
public class NotificationNativeBridge : Behaviour
{
    static NotificationNativeBridge? _instance;

    public static NotificationNativeBridge Instance
    {
        get
        {
            Instantiate();
            return _instance!;
        }
    }

    /// <summary>
    /// Looked up on each use, because NotificationPackage creates this object before it registers
    /// INotificationService.
    /// </summary>
    static PushTokenProvider Tokens => HalvaneServiceFactory.GetService<PushTokenProvider>();
    static INotificationService Service => HalvaneServiceFactory.GetService<INotificationService>();

    public static void Instantiate()
    {
        if (!Alive.IsAlive(_instance))
            _instance = new SceneObject(nameof(NotificationNativeBridge)).AddComponent<NotificationNativeBridge>();
    }

    public void HandleNativePushToken(string token) => Tokens.PushTokenChanged(token);
    public void HandleNativePushTokenError(string error) => Tokens.PushTokenError(error);
    /// <summary>
    /// Exactly "1" means enabled; "0", "true" or an empty text all mean disabled.
    /// </summary>
    public void HandleNativeNotificationStatus(string status) => Tokens.PushTokenStatusChanged(status == "1");
    public void HandleNativeLocalNotificationReceived(string payload) => Service.NotificationReceived(false, payload);
    public void HandleNativeRemoteNotificationReceived(string payload) => Service.NotificationReceived(true, payload);
    public void HandleNativeLocalNotificationOpen(string payload) => Service.NotificationOpened(false, payload);
    public void HandleNativeRemoteNotificationOpen(string payload) => Service.NotificationOpened(true, payload);

    protected override void OnCreated()
    {
        // An instance that is alive wins over a newcomer, whose whole scene object is destroyed.
        // Returning here keeps _instance on the first one.
        if (Alive.IsAlive(_instance) && _instance != this)
        {
            ZRLogger.LogError("Another NotificationNativeBridge was created. Check this to avoid issues.");
            Destroy(SceneObject);
            return;
        }

        _instance = this;
        SceneObject.KeepAcrossScenes();
    }
}
