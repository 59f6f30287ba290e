namespace Vantro.Engine;

/// <summary>A question. As a child of a composite it succeeds when the answer is yes.</summary>
public abstract class ConditionTask : GraphNode
{
    [Stored] public bool Invert;

    private bool? once;

    public bool Check(Component agent, Blackboard blackboard) => Execute(agent, blackboard) == NodeStatus.Success;

    protected abstract bool OnCheck();

    /// <summary>Answers the next check in place of <see cref="OnCheck"/>, for conditions that wait for an event.</summary>
    protected void YieldReturn(bool answer) => once = answer;

    protected sealed override NodeStatus Tick()
    {
        var answer = once ?? OnCheck();
        once = null;
        return answer != Invert ? NodeStatus.Success : NodeStatus.Failure;
    }
}
