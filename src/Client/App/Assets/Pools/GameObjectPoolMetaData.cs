using System;

namespace Vantro.Client.Utils;

/// <summary>What a pool keeps, and how many.</summary>
public class GameObjectPoolMetaData : SettingsAsset
{
    public enum Mode
    {
        /// <summary>Never makes more than its capacity when asked to grow.</summary>
        Fixed,

        /// <summary>Grows beyond it on demand.</summary>
        Learning
    }

    const float SmallestShare = 0.05f;

    [Stored] public Mode PoolMode;
    [Stored] public AssetBundleResource Resource = new();
    [Stored] public int MaxCapacity;

    /// <summary>The share of the capacity that is made at first, and then each time when the pool is nearly empty.</summary>
    [Stored] public float StartInstantiationPercentage = 0.1f;
    [Stored] public float AdditionalInstantiationPercentage = 0.1f;

    bool _ready;

    public HubEvent OnPoolReadyEvent;

    public bool Ready
    {
        get => _ready;
        set
        {
            _ready = value;
            if (value)
                OnPoolReadyEvent.Raise();
        }
    }

    /// <summary>The loaded template.</summary>
    public SceneObject? PoolAsset { get; set; }

    /// <summary>-1 while there is no pool.</summary>
    public int PoolId { get; set; } = -1;

    public static GameObjectPoolMetaData Generate(
        Mode mode, AssetBundleResource resource, int maxCapacity, float startInstantiationPercentage, float additionalInstantiationPercentage)
    {
        var data = Create<GameObjectPoolMetaData>();
        data.PoolMode = mode;
        data.Resource = resource;
        data.MaxCapacity = maxCapacity;
        data.StartInstantiationPercentage = Math.Clamp(startInstantiationPercentage, SmallestShare, 1);
        data.AdditionalInstantiationPercentage = Math.Clamp(additionalInstantiationPercentage, SmallestShare, 1);
        return data;
    }
}
