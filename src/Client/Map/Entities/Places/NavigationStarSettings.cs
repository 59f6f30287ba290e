using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Navigation;

/// <summary>What the stars of the galaxy have in common.</summary>
public class NavigationStarSettings : SettingsAsset
{
    [Stored] StarMaterialState _recticule = new();
    [Stored] StarMaterialState _center = new();
    [Stored] StarColorState _widget = new();
    [Stored] float _homeMinX = 50;
    [Stored] float _homeMaxX = 200;
    [Stored] float _nearScale = 1;
    [Stored] float _farScale = 5;
    [Stored] StarScaleState _scaleFactor = new();
    [Stored] List<StarKind> _kinds = [];
    [Stored] List<NavigationFleetStrengthParameters> _thresholdList = NavigationFleetStrengthParameters.Defaults();

    public StarMaterialState Recticule => _recticule;
    public StarMaterialState Center => _center;
    public StarColorState WidgetColors => _widget;
    public float MinHomeLabelX => _homeMinX;
    public float MaxHomeLabelX => _homeMaxX;
    public float NearScale => _nearScale;
    public float FarScale => _farScale;
    public StarScaleState ScaleFactor => _scaleFactor;
    public List<NavigationFleetStrengthParameters> ThresholdList => _thresholdList;

    /// <summary>Finds the colour by the id of the star's model.</summary>
    public Color ColorOf(long artId)
    {
        foreach (var kind in _kinds)
        {
            if (kind.ArtId == artId)
                return kind.Color;
        }

        return Color.White;
    }

    [Serializable]
    public class StarKind
    {
        [Stored] public long ArtId;
        [Stored] public Color Color;
    }

    [Serializable]
    public class StarMaterialState
    {
        [Stored] public Material Visited = null!;
        [Stored] public Material NotVisited = null!;
        [Stored] public Material Home = null!;
    }

    [Serializable]
    public class StarColorState
    {
        [Stored] public Color Visited = Color.White;
        [Stored] public Color NotVisited = Color.White;
        [Stored] public Color Home = Color.White;
    }

    [Serializable]
    public class StarScaleState
    {
        [Stored] public float Visited = 1;
        [Stored] public float NotVisited = 1;
        [Stored] public float VisitedMinor = 1;
        [Stored] public float VisitedMajor = 1;
        [Stored] public float VisitedLandmark = 1;
    }
}
