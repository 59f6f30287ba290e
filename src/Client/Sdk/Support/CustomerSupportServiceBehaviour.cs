/*
 * Drives the customer support provider through the application's life. Start initialises it, hands
 * over the push token, logs the current player in, and then subscribes to later changes of user
 * and to opened notifications. Focus, pause and quit are passed straight on.
 */
namespace Halvane;

/// <summary>Tells the provider who plays and how to reach them, and follows the messages that it sends.</summary>
public class CustomerSupportServiceBehaviour(
    IEngineFacade engineFacade, INotificationApi? notificationApi, ICustomerSupportService customerSupportService, IUserIdProvider userIdProvider)
    : AbstractServiceBehaviour(engineFacade)
{
    public override int Priority() => CustomerSupportPackage.PackageInfo.Priority;

    public override void Start()
    {
        // Comes first, because the token and login below go to a provider that must already be set
        // up.
        customerSupportService.Init();
        // Hands over a token that is known already; the callback below covers one that arrives or
        // changes later.
        if (notificationApi?.GetPushToken() is { Length: > 0 } token)
            customerSupportService.RegisterPushToken(token);
        notificationApi?.SetOnPushTokenReceived(customerSupportService.RegisterPushToken);

        if (!string.IsNullOrEmpty(userIdProvider.UserId))
            Login(userIdProvider.UserId);
        userIdProvider.OnUserIdChanged += newUserID =>
        {
            // The old player is logged out before the new one is logged in.
            customerSupportService.LogOut();
            Login(newUserID);
        };
        notificationApi?.SetOnNotificationOpen((isRemote, data) =>
        {
            if (isRemote && data.TryGetValue("origin", out var origin) && origin as string == customerSupportService.GetPushOrigin())
                customerSupportService.StartSupportConversation();
        });
    }

    public override void OnApplicationFocus(bool hasFocus) => customerSupportService.OnApplicationFocus(hasFocus);
    public override void OnApplicationPause(bool paused) => customerSupportService.OnApplicationPause(paused);
    public override void OnApplicationQuit() => customerSupportService.OnApplicationQuit();

    void Login(string? userId)
    {
        customerSupportService.Login(userId);
        // Repeated at each login, so the metadata names the current player.
        customerSupportService.AddCustomMetadata("user_id", userId);
    }
}
