/*
 * Resumes at the child that was Running, so those that have succeeded aren't run again. Any other
 * end goes back to the first child. Without children the result is Success.
 */
namespace Vantro.Engine;

/// <summary>One child after another; ends with the first that doesn't succeed.</summary>
public sealed class SequenceNode : CompositeNode
{
    private int current;

    protected override NodeStatus Tick()
    {
        for (; current < Children.Count; current++)
        {
            var status = Execute(current);
            if (status != NodeStatus.Success)
            {
                current = status == NodeStatus.Running ? current : 0;
                return status;
            }
        }

        current = 0;
        return NodeStatus.Success;
    }

    protected override void OnReset() => current = 0;
}
