using System.Collections;

namespace Vantro.Orvex.Starbase;

/// <summary>Keeps what floats over the modules of a station ready for use.</summary>
public class StarbaseFloatyWidgetPopulator : Behaviour
{
    [Stored] GameObjectPool _pool;
    [Stored] GameObjectPoolMetaData _floatyObjectPoolMetaData;
    [Stored] GameObjectPoolMetaData _floatyDetailsObjectPoolMetaData;
    [Stored] GameObjectPoolMetaData _harvestIconPoolMetaData;
    [Stored] GameObjectPoolMetaData _upgradePopUpPoolMetaData;
    [Stored] GameObjectPoolMetaData _warehouseFullMetaData;

    Routine? _setupCoroutine;

    GameObjectPoolMetaData[] All =>
        [_floatyObjectPoolMetaData, _floatyDetailsObjectPoolMetaData, _harvestIconPoolMetaData, _upgradePopUpPoolMetaData, _warehouseFullMetaData];

    /// <summary>Fills the pools, once.</summary>
    public void Setup() => _setupCoroutine ??= SetupPools().RunApart();

    public bool IsPoolsReady() => System.Array.TrueForAll(All, data => _pool.IsPoolReady(data.PoolId));

    public SceneObject GetMainFloatyWidget(Transform parent) => _pool.GetAssetImmediate(_floatyObjectPoolMetaData.PoolId, parent)!;
    public SceneObject GetFloatyDetailsWidget(Transform parent) => _pool.GetAssetImmediate(_floatyDetailsObjectPoolMetaData.PoolId, parent)!;

    // These give themselves back when they have ended.
    public SceneObject GetHarvestIconWidget(Transform parent) => GetItemWithSelfPooler(_harvestIconPoolMetaData, parent);
    public SceneObject GetUpgradePopoUpWidget(Transform parent) => GetItemWithSelfPooler(_upgradePopUpPoolMetaData, parent);
    public SceneObject GetWarehouseFullWidget(Transform parent) => GetItemWithSelfPooler(_warehouseFullMetaData, parent);

    public void ReturnMainFloatyWidget(SceneObject widget) => _pool.ReturnAsset(_floatyObjectPoolMetaData.PoolId, widget, false);
    public void ReturnFloatyDetailsWidget(SceneObject widget) => _pool.ReturnAsset(_floatyDetailsObjectPoolMetaData.PoolId, widget, false);

    IEnumerator SetupPools()
    {
        foreach (var data in All)
            yield return _pool.SetupPoolCoroutine(data);
    }

    SceneObject GetItemWithSelfPooler(GameObjectPoolMetaData data, Transform parent)
    {
        var item = _pool.GetAssetImmediate(data.PoolId, parent)!;
        item.GetComponent<GameObjectSelfPooler>()?.BindPoolData(_pool, data);
        return item;
    }
}
