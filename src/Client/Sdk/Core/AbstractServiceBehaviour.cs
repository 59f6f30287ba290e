/*
 * Base for services that follow the life of the application: it keeps the engine facade and
 * answers each event with nothing, so a subclass has to give its Priority and overrides just the
 * events it needs.
 */
namespace Halvane;

public abstract class AbstractServiceBehaviour(IEngineFacade engineFacade) : IServiceBehaviour
{
    protected IEngineFacade EngineFacade { get; } = engineFacade;

    public abstract int Priority();

    public virtual void Start()
    {
    }

    public virtual void Update()
    {
    }

    public virtual void OnApplicationFocus(bool hasFocus)
    {
    }

    public virtual void OnApplicationPause(bool paused)
    {
    }

    public virtual void OnApplicationQuit()
    {
    }
}
