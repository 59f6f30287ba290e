namespace Vantro.StateMachine;

/// <summary>A state that is ticked at its own pace while it is the current one.</summary>
public abstract class AbstractUpdatingState(string queueName, double updateInterval, int priority, StateMachineManager manager) : IState, ITicked
{
    public virtual int Priority { get; set; } = priority;
    public virtual double TickLength { get; set; } = updateInterval;
    public virtual string Name => nameof(AbstractUpdatingState);

    protected StateMachineManager Manager => manager;

    public virtual void OnTicked()
    {
    }

    public virtual void OnEnter() => Start();

    public virtual void OnExit() => DeQueue();

    public void Start() => TickQueue.Of(queueName).Add(this);

    public void Stop() => DeQueue();

    public void DeQueue() => TickQueue.Of(queueName).Remove(this);
}
