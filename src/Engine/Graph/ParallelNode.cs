/*
 * Runs the children in list order within one tick. A new run resets them first; while this node is
 * Running, later ticks pass over those that have succeeded. Error ends the run just as Failure
 * does.
 */
namespace Vantro.Engine;

/// <summary>All children at once. Fails with the first that fails, else succeeds when all have.</summary>
public sealed class ParallelNode : CompositeNode
{
    protected override NodeStatus Tick()
    {
        if (Status != NodeStatus.Running)
        {
            ResetChildren();
        }

        var running = false;
        for (var i = 0; i < Children.Count; i++)
        {
            // A finished child keeps its Success here, so it isn't run twice in a round.
            var status = Children[i].Status == NodeStatus.Success ? NodeStatus.Success : Execute(i);
            if (status is NodeStatus.Failure or NodeStatus.Error)
            {
                ResetChildren();
                return status;
            }

            running |= status != NodeStatus.Success;
        }

        return running ? NodeStatus.Running : NodeStatus.Success;
    }

    private void ResetChildren() => Children.ForEach(static c => c.Reset());
}
