namespace Vantro.Orvex.HailingFrequencies;

/// <summary>Keeps what shows greetings above ships, as many may call at once.</summary>
public class HailingFrequenciesPool : Behaviour
{
    [Stored] GameObjectPool _pool;
    [Stored] GameObjectPoolMetaData _shipWidgetPoolMetaData;

    public bool IsReady => _pool.IsPoolReady(_shipWidgetPoolMetaData.PoolId);

    /// <summary>Fills the pool over the next frames, unless it is there.</summary>
    public void Initialize()
    {
        if (_pool.GetPoolCapacity(_shipWidgetPoolMetaData.PoolId) < 0)
            _pool.SetupPool(_shipWidgetPoolMetaData);
    }

    public void Clear() => _pool.ClearPool(_shipWidgetPoolMetaData.PoolId);

    /// <summary>Null before the pool is ready.</summary>
    public HailingFrequencyShipWidget? GetHailingFrequencyShipWidget(Transform parentTransform)
    {
        if (IsReady)
            return _pool.GetAssetImmediate(_shipWidgetPoolMetaData.PoolId, parentTransform)?.GetComponent<HailingFrequencyShipWidget>();

        Debug.LogError("[HailingFrequenciesPool] HailingFrequencyShipWidget pool not ready");
        return null;
    }

    public void Release(HailingFrequencyShipWidget hailingFrequencyShipWidget) =>
        _pool.ReturnAsset(_shipWidgetPoolMetaData.PoolId, hailingFrequencyShipWidget.SceneObject, false);
}
