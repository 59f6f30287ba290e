/*
 * Keeps its place among the children between ticks, so a child that is Running is resumed without
 * trying the earlier ones again. Error counts as a failure here, and without children the result
 * is Failure.
 */
namespace Vantro.Engine;

/// <summary>Tries one child after another; ends with the first that doesn't fail.</summary>
public sealed class SelectorNode : CompositeNode
{
    private int current;

    protected override NodeStatus Tick()
    {
        for (; current < Children.Count; current++)
        {
            var status = Execute(current);
            if (status is not (NodeStatus.Failure or NodeStatus.Error))
            {
                current = status == NodeStatus.Running ? current : 0;
                return status;
            }
        }

        current = 0;
        return NodeStatus.Failure;
    }

    protected override void OnReset() => current = 0;
}
