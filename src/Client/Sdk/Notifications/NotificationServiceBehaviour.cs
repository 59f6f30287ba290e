namespace Halvane;

/// <summary>Asks again and again whether the player still lets notifications through. It is the last to start of those who want to hear of them.</summary>
public class NotificationServiceBehaviour(IEngineFacade engineFacade, INotificationNativeService nativeService, NotificationService notificationService)
    : AbstractServiceBehaviour(engineFacade)
{
    public override int Priority() => 11000;

    public override void Start()
    {
        nativeService.UpdatePushNotificationStatus();
        notificationService.SetReadyForNotificationCallbacks();
    }

    public override void OnApplicationFocus(bool hasFocus)
    {
        if (hasFocus)
            nativeService.UpdatePushNotificationStatus();
    }
}
