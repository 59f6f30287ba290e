/*
 * Finds the minutes of quiet for a placement: the first entry with exactly that id wins, otherwise
 * the default applies.
 */
using System;

namespace Vantro.Orvex.Interstitial;

/// <summary>How long the player is left alone after a message.</summary>
public class InterstitialFrequencies : SettingsAsset
{
    [Stored] int _defaultFreqInMins = 60;
    [Stored(Optional = true)] InterstitialFrequency[] _interstitialFrequencies = [];

    /// <summary>
    /// An entry of 0 minutes counts as found and gives 0, not the default.
    /// </summary>
    public int GetFrequencyForPlacement(string placementId) =>
        Array.Find(_interstitialFrequencies, known => known.PlacementId == placementId)?.FreqInMins ?? _defaultFreqInMins;
}

public class InterstitialFrequency
{
    [Stored] public string PlacementId = "";
    [Stored] public int FreqInMins;
}
