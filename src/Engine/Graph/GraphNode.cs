using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vantro.Engine;

/// <summary>
/// A part of a behaviour graph: a composite of other nodes, an action or a condition. Its stored fields are its settings;
/// those of the type <see cref="BlackboardParameter{T}"/> can be linked to variables.
/// </summary>
public abstract class GraphNode
{
    private static readonly ConditionalWeakTable<Type, FieldInfo[]> ParameterFields = [];

    /// <summary>The name by which others find the node.</summary>
    [Stored] public string Tag = "";

    private string? fault;

    public NodeStatus Status { get; private set; } = NodeStatus.Resting;

    /// <summary>Whom the graph moves.</summary>
    public Component Agent { get; private set; } = null!;

    public Blackboard Blackboard { get; private set; } = null!;

    /// <summary>One line on what it does, for logs.</summary>
    public virtual string Info => GetType().Name;

    /// <summary>The nodes below, for resets and searches.</summary>
    public virtual IReadOnlyList<GraphNode> Parts => [];

    /// <summary>Runs the node once. A node that is over starts afresh.</summary>
    public NodeStatus Execute(Component agent, Blackboard blackboard)
    {
        try
        {
            if (!ReferenceEquals(Agent, agent) || !ReferenceEquals(Blackboard, blackboard))
            {
                Join(agent, blackboard);
            }

            Status = fault is null ? Tick() : NodeStatus.Error;
        }
        catch (Exception e)
        {
            Log.Exception(e, agent);
            Status = NodeStatus.Error;
        }

        return Status;
    }

    /// <summary>Interrupts it and all below, so that the next run starts afresh.</summary>
    public void Reset()
    {
        if (Status == NodeStatus.Resting)
        {
            return;
        }

        Status = NodeStatus.Resting;
        OnReset();
        var parts = Parts;
        for (var i = 0; i < parts.Count; i++)
        {
            parts[i].Reset();
        }
    }

    /// <summary>Finds this node or the first below with the tag.</summary>
    public GraphNode? Find(string tag) => Tag == tag ? this : Parts.Select(p => p.Find(tag)).FirstOrDefault(static p => p is not null);

    /// <summary>Once, before the first run; answers what is wrong, or null.</summary>
    protected virtual string? OnInit() => null;

    protected abstract NodeStatus Tick();

    protected virtual void OnReset() { }

    private protected void Join(Component agent, Blackboard blackboard)
    {
        (Agent, Blackboard) = (agent, blackboard);
        var fields = ParameterFields.GetValue(GetType(), static t =>
            [.. Cloner.StoredFields(t).Where(static f => f.FieldType.IsAssignableTo(typeof(IBlackboardParameter)))]);
        foreach (var field in fields)
        {
            ((IBlackboardParameter?)field.GetValue(this))?.Join(blackboard);
        }

        fault = OnInit();
        if (fault is not null)
        {
            Log.Error($"The graph node {GetType().Name} of \"{agent.Name}\" can't run: {fault}");
        }
    }
}
