using System.Collections.Generic;
using Vantro.Engine;

namespace Vantro.Client.Core;

/// <summary>Joins the meshes of streamed scenery as soon as nothing of it is loading any more.</summary>
public class StaticBatchingManager : MonoSingleton<StaticBatchingManager>
{
    readonly List<SceneObject> _awaitingToCombineList = new();
    int _loadingInProgressCounter;
    bool _loadingCounterDirtyFlag;

    public void IncrementLoadingCounter() => Count(1);

    public void DecrimentLoadingCounter() => Count(-1);

    public void AddToAwaitingCobineSet(SceneObject[] objects)
    {
        foreach (var o in objects)
        {
            if (o != null)
                _awaitingToCombineList.Add(o);
        }

        Count(-1);
    }

    public void CombineAll()
    {
        StaticBatch.Combine(_awaitingToCombineList, SceneObject);
        _awaitingToCombineList.Clear();
    }

    protected override void OnLateUpdate()
    {
        if (!_loadingCounterDirtyFlag)
            return;

        _loadingCounterDirtyFlag = false;
        if (_loadingInProgressCounter == 0)
            CombineAll();
    }

    void Count(int change)
    {
        _loadingInProgressCounter += change;
        _loadingCounterDirtyFlag = true;
    }
}
