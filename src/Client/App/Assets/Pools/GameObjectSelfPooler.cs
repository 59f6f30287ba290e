namespace Vantro.Client.Utils;

/// <summary>Gives its object back to the pool when it is switched off.</summary>
public class GameObjectSelfPooler : Behaviour
{
    GameObjectPool? _pool;
    GameObjectPoolMetaData? _metaData;

    public void BindPoolData(GameObjectPool? pool, GameObjectPoolMetaData? metaData) => (_pool, _metaData) = (pool, metaData);

    protected override void OnDisabled()
    {
        if (_pool == null || _metaData == null)
            return;

        if (GetComponent<Widget>() is { } widget)
            widget.ReleaseDataContext();
        var (pool, metaData) = (_pool, _metaData);
        BindPoolData(null, null);
        // When the game ends, the pool may have been cleared before.
        if (metaData.PoolId >= 0)
            pool.ReturnAsset(metaData.PoolId, SceneObject, false);
    }
}
