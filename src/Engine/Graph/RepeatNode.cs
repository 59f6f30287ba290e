namespace Vantro.Engine;

/// <summary>Runs its first child again and again, one round a tick at most.</summary>
public sealed class RepeatNode : CompositeNode
{
    /// <summary>How often; a number below 1 means for ever.</summary>
    [Stored] public int Times;

    /// <summary>Ends with success at the child's first failure.</summary>
    [Stored] public bool UntilFailure;

    private int done;

    protected override NodeStatus Tick()
    {
        var status = Execute(0);
        if (status is NodeStatus.Running or NodeStatus.Error)
        {
            return status;
        }

        if (UntilFailure && status == NodeStatus.Failure || ++done == Times)
        {
            done = 0;
            return NodeStatus.Success;
        }

        Children[0].Reset();
        return NodeStatus.Running;
    }

    protected override void OnReset() => done = 0;
}
