using System;

namespace Vantro.Orvex.Navigation;

/// <summary>How courses look.</summary>
public class NavigationCourseSettings : SettingsAsset
{
    const float TrailAlpha = 0.7f;

    /// <summary>The colours of a course in one state.</summary>
    [Serializable]
    public class StateColors
    {
        [Stored] Color _activeCourse = Color.White;
        [Stored] Color _enemyLine = new(0, 0, 1);
        [Stored] Color _trail = new(1, 1, 1, TrailAlpha);

        public StateColors()
        {
        }

        public StateColors(Color color) => (_activeCourse, _trail) = (color, color.WithAlpha(TrailAlpha));

        public Color ActiveCourse => _activeCourse;
        public Color EnemyLine => _enemyLine;
        public Color Trail => _trail;
    }

    /// <summary>A size between the nearest and the farthest zoom.</summary>
    [Serializable]
    public class ScaleValues
    {
        [Stored] float _minScale = 1;
        [Stored] float _maxScale = 1;
        [Stored] Curve _scaleCurve = Curve.Line(0, 0, 1, 1);
        [Stored] float _galaxyMultiplier = 1;

        public float EvaluateScaleLerp(float dT, NodeDepth depth) => (_minScale + (_maxScale - _minScale) * dT) * (depth == NodeDepth.Galaxy ? _galaxyMultiplier : 1);
    }

    [Stored] StateColors _normalUnselected = new(new Color(0, 0, 1));
    [Stored] StateColors _normalSelected = new(new Color(1, 0.92f, 0.016f));
    [Stored] StateColors _battleUnselected = new(new Color(1, 0, 0));
    [Stored] StateColors _battleSelected = new(new Color(1, 0, 0));
    [Stored] StateColors _invalidUnselected = new(new Color(1, 0, 0));
    [Stored] StateColors _invalidSelected = new(new Color(1, 0, 0));
    [Stored] string _colorProperty = "_TintColor";

    /// <summary>How far a trail reaches behind its fleet.</summary>
    [Stored] float _trailMaxLength = 20;
    [Stored] float _trailMaxLengthGalaxy = 2;
    [Stored] ScaleValues _lineScaleSettings = new();
    [Stored] ScaleValues _targetScaleSettings = new();

    /// <summary>How much of a line one repeat of its picture covers.</summary>
    [Stored] float _systemUVMod = 20;
    [Stored] float _galaxyUVMod = 10;

    public StateColors NormalUnselected => _normalUnselected;
    public StateColors NormalSelected => _normalSelected;
    public StateColors BattleUnselected => _battleUnselected;
    public StateColors BattleSelected => _battleSelected;
    public StateColors InvalidUnselected => _invalidUnselected;
    public StateColors InvalidSelected => _invalidSelected;
    public int ColorPropertyID => NameHash.Of(_colorProperty);
    public float TrailMaxLength => _trailMaxLength;
    public float TrailMaxLengthGalaxy => _trailMaxLengthGalaxy;
    public ScaleValues LineScaleSettings => _lineScaleSettings;
    public ScaleValues TargetScaleSettings => _targetScaleSettings;
    public float SystemUVMod => _systemUVMod;
    public float GalaxyUVMod => _galaxyUVMod;
}
