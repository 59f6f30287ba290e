using System;

namespace Vantro.Orvex.Navigation;

/// <summary>What stations look like to the player.</summary>
public class NavigationStarbaseSettings : SettingsAsset
{
    [Stored] StarbaseState _playerBase = new();
    [Stored] StarbaseState _otherBase = new();

    /// <summary>The look of a station that wasn't scanned yet.</summary>
    [Stored] StarbaseState _inactive = new();
    [Stored] float _nearScale = 0.6f;
    [Stored] float _farScale = 1.6f;

    public StarbaseState PlayerBase => _playerBase;
    public StarbaseState OtherBase => _otherBase;
    public StarbaseState Inactive => _inactive;
    public float NearScale => _nearScale;
    public float FarScale => _farScale;

    [Serializable]
    public class StarbaseState
    {
        [Stored(Optional = true)] public Material? Station;
        [Stored(Optional = true)] public Material? Shield;
    }
}
