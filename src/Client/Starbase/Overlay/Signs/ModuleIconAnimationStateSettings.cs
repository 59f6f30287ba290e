using System;

namespace Vantro.Orvex.Starbase;

/// <summary>What a module's name plate may say in each state, and from how near.</summary>
public class ModuleIconAnimationStateSettings : SettingsAsset
{
    /// <summary>The price of a finish is only told up to this zoom.</summary>
    [Stored] float _zoomThresholdForPrice = 0.5f;
    [Stored] float _zoomThresholdForTime = 0.5f;
    [Stored] ModuleIconAnimationState _0EmptyState = new();
    [Stored] ModuleIconAnimationState _1UpgradeAvailable = new();
    [Stored] ModuleIconAnimationState _2UpgradeInProgress = new();
    [Stored] ModuleIconAnimationState _3ReadyToCollect = new();

    public float ZoomThresholdForPrice => _zoomThresholdForPrice;
    public float ZoomThresholdForTime => _zoomThresholdForTime;

    public ModuleIconAnimationState GetStateSettings(ModuleIconState state) => state switch
    {
        ModuleIconState.UpgradeAvailable => _1UpgradeAvailable,
        ModuleIconState.UpgradeInProgress => _2UpgradeInProgress,
        ModuleIconState.ReadyToCollect => _3ReadyToCollect,
        _ => _0EmptyState,
    };
}

[Serializable]
public class ModuleIconAnimationState
{
    [Stored] bool _price;
    [Stored] bool _free;
    [Stored] bool _time;
    [Stored] bool _canCollapse;

    public bool EnablePrice => _price;

    /// <summary>Whether it shows that it can be finished for nothing.</summary>
    public bool EnableFree => _free;
    public bool EnableTime => _time;

    /// <summary>A first tap only tells the price.</summary>
    public bool CanCollapse => _canCollapse;
}
