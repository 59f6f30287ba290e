using System;

namespace Vantro.Client.Core;

/// <summary>Says how many templates may be loaded and copied in a frame. A frame that took more leaves less to the next.</summary>
public class InstantiationManager
{
    readonly int _maxLoadsPerFrame;
    readonly int _maxInstantiationsPerFrame;
    int _loadsThisFrame;
    int _capacityDeltaForLoads;
    int _instantiationsThisFrame;

    public InstantiationManager(int loadsPerFrame, int instantiationsPerFrame)
    {
        (_maxLoadsPerFrame, _maxInstantiationsPerFrame) = (loadsPerFrame, instantiationsPerFrame);
        LifecycleManagerEvents.LifecycleUpdatedEvent += BeginFrame;
    }

    public bool CanTriggerLoad => _loadsThisFrame < _maxLoadsPerFrame - _capacityDeltaForLoads;
    public bool CanTriggerInstantiation => _instantiationsThisFrame < _maxInstantiationsPerFrame;

    /// <summary>To be told in each frame while a load runs.</summary>
    public void NotifyLoadInProgress() => _loadsThisFrame++;

    public void NotifyInstantiationInProgress() => _instantiationsThisFrame++;

    void BeginFrame()
    {
        _capacityDeltaForLoads = Math.Max(0, _loadsThisFrame - _maxLoadsPerFrame);
        _loadsThisFrame = _instantiationsThisFrame = 0;
    }
}
