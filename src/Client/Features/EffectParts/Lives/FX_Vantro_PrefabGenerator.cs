using System;
using System.Numerics;

namespace Vantro.Client.Effects;

/// <summary>Spreads copies of its templates around itself, one after the other: a row of explosions, a swarm of sparks.</summary>
public class FX_Vantro_PrefabGenerator : Behaviour
{
    [Stored] SceneObject[] _createThis = [];

    /// <summary>The effect makes so many in that time, and one more.</summary>
    [Stored] int _thisManyTimes = 3;
    [Stored] float _overThisTime = 1;

    /// <summary>The box that they appear in.</summary>
    [Stored] float _xWidth;
    [Stored] float _yWidth;
    [Stored] float _zWidth;

    /// <summary>Degrees that they are turned by at most, either way.</summary>
    [Stored] float _xRotMax;
    [Stored] float _yRotMax = 180;
    [Stored] float _zRotMax;
    [Stored] bool _allUseSameRotation;

    /// <summary>Whether the copies stay behind when this object moves.</summary>
    [Stored] bool _detachToWorld = true;

    Quaternion? _turn;
    float _timeCounter;
    int _effectCounter;

    protected override void OnUpdate()
    {
        var times = Math.Max(_thisManyTimes, 1);
        var interval = _overThisTime / times;
        _timeCounter += Clock.Delta;
        if (_timeCounter <= interval || _effectCounter > times)
            return;

        Spawn();
        _effectCounter++;
        _timeCounter -= interval;
    }

    void Spawn()
    {
        if (!_allUseSameRotation || _turn == null)
            _turn = Turns.FromDegrees(Within(_xRotMax * 2, _yRotMax * 2, _zRotMax * 2));
        var copy = Instantiate(_createThis[SharedDice.Range(0, _createThis.Length)]);
        copy.Transform.Position = Transform.Position + Within(_xWidth, _yWidth, _zWidth);
        copy.Transform.Rotation = Transform.Rotation * _turn.Value;
        if (!_detachToWorld)
            copy.Transform.SetParent(Transform);
        copy.SetActive(true);
    }

    static Vector3 Within(float x, float y, float z) =>
        new(SharedDice.Range(-x / 2, x / 2), SharedDice.Range(-y / 2, y / 2), SharedDice.Range(-z / 2, z / 2));
}
