using System.Collections.Generic;

namespace Vantro.Client.BehaviourGraph;

/// <summary>Runs its first child while the condition doesn't hold, and its second while it does.</summary>
public class SwitchByCondition : CompositeNode
{
    [Stored] ConditionTask _condition = null!;

    public ConditionTask condition { get => _condition; set => _condition = value; }

    public override IReadOnlyList<GraphNode> Parts => _condition == null ? Children : [_condition, .. Children];

    protected override NodeStatus Tick()
    {
        if (_condition == null)
            return NodeStatus.Failure;

        var child = _condition.Check(Agent, Blackboard) ? 1 : 0;
        return child < Children.Count ? Execute(child) : NodeStatus.Failure;
    }
}
