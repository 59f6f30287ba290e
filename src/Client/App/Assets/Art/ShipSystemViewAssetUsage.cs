using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Ships;

/// <summary>How much memory the models of ships take in the view of a system, in bytes.</summary>
public class ShipSystemViewAssetUsage : SettingsAsset
{
    [Stored] long _defaultShipUsageBytes;
    [Stored] long _defaultArmadaUsageBytes;
    [Stored] List<Usage> _guidSizes = new();

    /// <param name="isArmadaTarget">Chooses the figure for a model that isn't listed.</param>
    public long GetAssetUsageForGuid(string guid, bool isArmadaTarget) =>
        _guidSizes.Find(usage => usage.Guid == guid)?.Bytes ?? (isArmadaTarget ? _defaultArmadaUsageBytes : _defaultShipUsageBytes);

    [Serializable]
    public class Usage
    {
        [Stored][AssetId] public string Guid = "";
        [Stored] public long Bytes;
    }
}
