namespace Vantro.Orvex.Combat;

/// <summary>Shows one part of what is in a set, with an object of the shared pool for each.</summary>
public abstract class CombatVisualsBaseRuntimeSystem : RuntimeSystem
{
    [Stored] protected GameObjectPoolReference _poolReference = null!;

    /// <summary>Whom this system shows.</summary>
    [Stored] protected CombatDataSet _combatDataSet = null!;

    protected IGameObjectPool _sceneObjectPool = null!;

    /// <summary>The pool of the running systems; null while there are none.</summary>
    public static GameObjectPoolReference? PoolReferenceInstance { get; private set; }

    public override void Initialize()
    {
        _sceneObjectPool = CombatSpawner.GetPool(_poolReference);
        PoolReferenceInstance = _poolReference;
    }

    public override void Update()
    {
        for (var i = 0; i < _combatDataSet.AddedItems.Count; i++)
        {
            var entity = _combatDataSet.AddedItems[i];
            if (_combatDataSet.RemovedItems.Contains(entity))
                Debug.LogErrorFormat("CombatVisualsBaseRuntimeSystem: Trying to add and remove item on same frame {0}: skipping", entity);
            else
                AddEntry(entity);
        }

        for (var i = 0; i < _combatDataSet.Items.Count; i++)
            UpdateEntry(_combatDataSet.Items[i]);
    }

    public override void LateUpdate()
    {
        foreach (var entity in _combatDataSet.RemovedItems)
            RemoveEntry(entity);
    }

    public override void Destroy()
    {
        // Nobody collects them any more. When the game ends all objects go by themselves, and some have gone already.
        if (Loop.IsPlaying)
        {
            foreach (var entity in _combatDataSet.Span)
                RemoveEntry(entity);
        }

        _combatDataSet.Clear();
        if (PoolReferenceInstance == _poolReference)
            PoolReferenceInstance = null;
    }

    protected abstract void AddEntry(CombatVisualEntity entity);
    protected abstract void UpdateEntry(CombatVisualEntity entity);
    protected abstract void RemoveEntry(CombatVisualEntity entity);

    /// <summary>Shows it on the layer of the view that is open: the pool knows none.</summary>
    protected static void Show(SceneObject visual)
    {
        if (MapView.Layer is { } layer && visual.Layer != layer)
            GameObjectUtils.SetLayerRecursive(visual, layer);
        visual.SetActive(true);
    }

    protected void RequestToken(int poolId, ref IGameObjectToken? token)
    {
        if (poolId >= 0)
            token = _sceneObjectPool.RequestAsset(poolId);
    }

    protected void ReturnToken(ref IGameObjectToken? token, ref bool isAllocatedStatus)
    {
        var returned = token;
        (token, isAllocatedStatus) = (null, false);
        if (returned == null)
            return;

        if (returned is { State: GameObjectTokenState.Allocated, Instance: { } instance } && instance != null)
            instance.SetActive(false);
        _sceneObjectPool.ReturnAsset(returned, true);
    }
}
