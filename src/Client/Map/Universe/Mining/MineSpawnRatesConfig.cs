using System;

namespace Vantro.Orvex.Universe;

/// <summary>Says from how much of a resource an hour on a mine counts as rich.</summary>
public class MineSpawnRatesConfig : SettingsAsset
{
    [Stored] MiningRatePair[] _spawnRates = [];
    [Stored] float _defaultValue;

    public float GetThresholdSpawnRate(long resourceId) => Array.Find(_spawnRates, pair => pair.ResourceId == resourceId)?.ThresholdRate ?? _defaultValue;

    public class MiningRatePair
    {
        [Stored] public long ResourceId;
        [Stored] public float ThresholdRate;
    }
}
