/*
 * Tests a condition in each tick and passes the tick on to a single child.
 */
using System.Collections.Generic;

namespace Vantro.Client.BehaviourGraph;

/// <summary>Runs its child only while the condition holds.</summary>
public class GateByCondition : CompositeNode
{
    [Stored] public bool invert;
    [Stored] ConditionTask _condition = null!;

    public ConditionTask condition { get => _condition; set => _condition = value; }

    public override IReadOnlyList<GraphNode> Parts => _condition == null ? Children : [_condition, .. Children];

    /// <summary>
    /// With invert set, a condition that holds gives Failure. So does a missing condition or any
    /// number of children but one.
    /// </summary>
    protected override NodeStatus Tick() =>
        _condition != null && _condition.Check(Agent, Blackboard) != invert && Children.Count == 1 ? Execute(0) : NodeStatus.Failure;
}
