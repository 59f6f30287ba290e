namespace Vantro.Client.BehaviourGraph;

/// <summary>Runs all children in each round, whatever becomes of them. It never ends by itself.</summary>
public class ParallelPump : CompositeNode
{
    protected override NodeStatus Tick()
    {
        for (var i = 0; i < Children.Count; i++)
            Execute(i);
        return NodeStatus.Running;
    }
}
