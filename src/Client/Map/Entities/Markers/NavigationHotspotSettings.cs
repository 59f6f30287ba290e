using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Navigation;

/// <summary>Which ranks of fighting look alike.</summary>
public class NavigationHotspotSettings : SettingsAsset
{
    public const int MaxPosition = 25;

    [Stored] float _nearScale = 1;
    [Stored] float _farScale = 5;
    [Stored] List<HotspotGrade> _grades = new();

    public float NearScale => _nearScale;
    public float FarScale => _farScale;

    /// <summary>The first that has the rank, or null.</summary>
    public HotspotGrade? GetPrefabByGrade(int grade) => _grades.Find(entry => entry.MinPosition <= grade && grade <= entry.MaxPosition);

    [Serializable]
    public class HotspotGrade
    {
        [Stored] public int MinPosition;
        [Stored] public int MaxPosition;

        /// <summary>Chooses among the entity's looks.</summary>
        [Stored] public int Index;
    }
}
