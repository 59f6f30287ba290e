/*
 * Starts the service and then offers its poller a turn with each Update, leaving it to the
 * service's throttle whether one is due.
 */
namespace Halvane.InAppMessaging;

/// <summary>Lets the service follow the application.</summary>
public class InAppMessagingServiceBehaviour(IEngineFacade engineFacade, IInAppMessagingService service) : AbstractServiceBehaviour(engineFacade)
{
    public override int Priority() => 30001;

    public override void Start() => service.Init();

    public override void Update() => service.FetchInAppMessages();
}
