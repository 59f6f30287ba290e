using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>A node that decides which of its children run.</summary>
public abstract class CompositeNode : GraphNode
{
    [Stored] public List<GraphNode> Children = [];

    public override IReadOnlyList<GraphNode> Parts => Children;

    protected NodeStatus Execute(int child) => Children[child].Execute(Agent, Blackboard);
}
