namespace Vantro.Client.BehaviourGraph;

/// <summary>Offers all children in each round, until one of them succeeds. So it waits for a choice between several ways.</summary>
public class FirstToSucceed : CompositeNode
{
    protected override NodeStatus Tick()
    {
        for (var i = 0; i < Children.Count; i++)
        {
            if (Execute(i) == NodeStatus.Success)
                return NodeStatus.Success;
        }

        return NodeStatus.Running;
    }
}
