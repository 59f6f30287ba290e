namespace Vantro.Client.BehaviourGraph;

/// <summary>One child a round. It keeps its place, also between runs.</summary>
public class ResumableSequence : CompositeNode
{
    int current;

    /// <summary>Goes back to the first child after the last; otherwise it stays there.</summary>
    [Stored] public bool reset;

    protected override NodeStatus Tick()
    {
        var status = Execute(current);
        if (status == NodeStatus.Success)
            current = current + 1 < Children.Count ? current + 1 : reset ? 0 : current;
        return status;
    }

    protected override void OnReset() => current = current < Children.Count ? current : 0;
}
