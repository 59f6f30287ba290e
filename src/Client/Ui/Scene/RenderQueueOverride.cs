using System;
using System.Collections.Generic;

namespace Vantro.Client.Core;

public enum BaseRenderQueue
{
    Invalid = 0, Background = 1000, Geometry = 2000, AlphaTest = 2450, Transparent = 3000, Overlay = 4000
}

public enum RenderQueueOverrideMode
{
    ApplyAll, ApplySelective
}

/// <summary>A place in the drawing order for the materials whose names begin alike.</summary>
[Serializable]
public class RenderQueueOverrideSelection
{
    [Stored] public string MaterialName = "";
    [Stored] public BaseRenderQueue BaseQueue;
    [Stored] public int QueueOffset;

    [NonSerialized] public int PrevQueue = -1;
}

/// <summary>Gives the materials of an object their place in the drawing order, all of them or some by name.</summary>
public class RenderQueueOverride : Behaviour
{
    [Stored] public RenderQueueOverrideMode Mode;

    /// <summary>Somebody else writes the order too, so ours is written every frame.</summary>
    [Stored] public bool Force;
    [Stored] public BaseRenderQueue BaseQueue = BaseRenderQueue.Geometry;
    [Stored] public int QueueOffset;
    [Stored] public bool ApplyToChildren;
    [Stored(Optional = true)] public RenderQueueOverrideSelection[] SelectiveQueues = [];

    readonly List<Material?> _materials = new();
    int _prevQueue = -1;

    public void ApplyAll()
    {
        if (HasChanged((int)BaseQueue + QueueOffset, ref _prevQueue))
            Apply(_prevQueue, "");
    }

    public void ApplySelective()
    {
        foreach (var selection in SelectiveQueues)
            if (HasChanged((int)selection.BaseQueue + selection.QueueOffset, ref selection.PrevQueue))
                Apply(selection.PrevQueue, selection.MaterialName);
    }

    protected override void OnEnabled()
    {
        _materials.Clear();
        var renderers = ApplyToChildren ? GetComponentsInChildren<Renderer>(includeInactive: true) : GetComponents<Renderer>();
        foreach (var renderer in renderers)
            _materials.AddRange(renderer.Materials);
    }

    protected override void OnLateUpdate()
    {
        if (Mode == RenderQueueOverrideMode.ApplySelective)
            ApplySelective();
        else
            ApplyAll();
    }

    /// <summary>The materials are copies made for this object.</summary>
    protected override void OnDestroyed()
    {
        foreach (var material in _materials)
            EngineObject.DestroyNow(material);
        _materials.Clear();
    }

    bool HasChanged(int queue, ref int previous)
    {
        var changed = Force || queue != previous;
        previous = queue;
        return changed;
    }

    void Apply(int queue, string namePrefix)
    {
        foreach (var material in _materials)
            if (material != null && material.Name.StartsWith(namePrefix, StringComparison.Ordinal))
                material.Queue = queue;
    }
}
