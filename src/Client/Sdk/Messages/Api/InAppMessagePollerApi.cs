/*
 * Passes the game's calls about polling on to the messaging service, and neither keeps state nor
 * checks the minutes.
 */
using Halvane.InAppMessaging.Api.Public;

namespace Halvane.InAppMessaging.Api.Internal;

public class InAppMessagePollerApi(IInAppMessagingService service) : IInAppMessagePollerApi
{
    public void StopInAppMessagePoller() => service.StopPoller();
    public void StartInAppMessagePoller() => service.StartPoller();
    public void ChangePollerTimer(int minutes) => service.ChangePollerTimer(minutes);
}
