namespace Vantro.Client.BehaviourGraph;

/// <summary>One child after another. A child that doesn't succeed is tried again in the next round; only a reset leads back to the first.</summary>
public class ResettingSequence : CompositeNode
{
    int current;

    protected override NodeStatus Tick()
    {
        while (true)
        {
            var status = Execute(current);
            if (status != NodeStatus.Success)
                return status;
            if (current == Children.Count - 1)
                return NodeStatus.Success;
            current++;
        }
    }

    protected override void OnReset() => current = 0;
}
