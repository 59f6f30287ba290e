using System;

namespace Vantro.Engine;

/// <summary>An authored graph. Each run works on its own copy of the nodes.</summary>
public sealed class BehaviourGraph : SettingsAsset
{
    [Stored] private GraphNode? root;

    public static BehaviourGraph Of(GraphNode root)
    {
        var graph = Create<BehaviourGraph>();
        graph.root = root;
        return graph;
    }

    /// <summary>Runs at once for the first time and then once a frame, as long as the agent is active.</summary>
    /// <param name="stopped">Told whether it succeeded; an interrupted run didn't.</param>
    /// <param name="repeats">Starts afresh in the frame after its end.</param>
    public GraphRun Start(Component agent, Blackboard blackboard, Action<bool>? stopped = null, bool repeats = false)
    {
        var run = new GraphRun(Cloner.CopyRecord(root ?? throw new InvalidOperationException($"The graph \"{Name}\" has no nodes.")), agent, blackboard, stopped);
        run.Start(repeats);
        return run;
    }
}
