using System;

namespace Vantro.Orvex.Interstitial;

/// <summary>Lists the names by which the publisher knows the sections in which messages may appear.</summary>
public class InterstitialPlacements : SettingsAsset
{
    [Stored] InterstitialPlacement[] _interstitialPlacementsMapping = [];

    /// <summary>Empty for a section that has none.</summary>
    public string GetPlacementForSectionId(SectionID section)
    {
        foreach (var known in _interstitialPlacementsMapping)
            if (known.SectionId == section)
                return known.PlacementId;
        return "";
    }

    public bool IsPlacementIdValid(string placementId) => Array.Exists(_interstitialPlacementsMapping, known => known.PlacementId == placementId);
}

public class InterstitialPlacement
{
    [Stored] public SectionID SectionId;
    [Stored] public string PlacementId = "";
}
