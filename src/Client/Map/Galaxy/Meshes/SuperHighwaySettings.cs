using System;

namespace Vantro.Orvex.Navigation;

/// <summary>How the long lanes look.</summary>
public class SuperHighwaySettings : SettingsAsset
{
    /// <summary>What holds at one zoom level.</summary>
    [Serializable]
    public struct ZoomLevelSettings
    {
        [Stored] public float PathWidth;

        /// <summary>How much of a lane one repeat of the picture covers.</summary>
        [Stored] public float UvScale;
    }

    [Stored] float _maxSegmentSize = 50;
    [Stored] ZoomLevelSettings _nearZoomSettings;
    [Stored] ZoomLevelSettings _middleZoomSettings;
    [Stored] ZoomLevelSettings _farZoomSettings;
    [Stored] Material[] _openMaterials = [];
    [Stored] Material[] _lockedMaterials = [];

    /// <summary>A longer lane has several sections.</summary>
    public float MaxSegmentSize => _maxSegmentSize;

    public Material[] OpenMaterials => _openMaterials;
    public Material[] LockedMaterials => _lockedMaterials;

    public ZoomLevelSettings GetSettingsForZoomLevel(ZoomLevels level)
    {
        switch (level)
        {
            case ZoomLevels.Far:
                return _farZoomSettings;
            case ZoomLevels.Middle:
                return _middleZoomSettings;
            case ZoomLevels.Near:
                return _nearZoomSettings;
            default:
                Debug.LogErrorFormat("Zoom level not implemented in super highway settings: {0}. Returning near zoom scale.", level);
                return _nearZoomSettings;
        }
    }
}
