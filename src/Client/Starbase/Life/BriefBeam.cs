using System.Numerics;

namespace Vantro.Orvex.Starbase;

/// <summary>A beam between a ship and a place, all in the space of its parent. It goes out soon, and what it struck glows a little longer.</summary>
public class BriefBeam : Behaviour
{
    [Stored] LineRenderer[] _lines = [];
    [Stored] Transform _hit;

    /// <summary>Seconds for which it shines, and until its hit has burnt out.</summary>
    [Stored] float _shines = 0.45f;
    [Stored] float _burns = 2.2f;

    Transform? _source;
    Transform? _target;
    Vector3 _place;
    float _time;

    /// <param name="source">Null for a gun at the place, as the target for a hit there.</param>
    public void Fire(Transform? source, Transform? target, Vector3 place)
    {
        (_source, _target, _place, _time) = (source, target, place, 0);
        SceneObject.SetActive(true);
        foreach (var line in _lines)
            line.Enabled = true;
        Follow();
    }

    protected override void OnUpdate()
    {
        _time += Clock.Delta;
        if (_time > _burns)
            SceneObject.SetActive(false);
        else if (_time > _shines)
            foreach (var line in _lines)
                line.Enabled = false;
        else
            Follow();
    }

    void Follow()
    {
        var (from, to) = (_source.OrNull()?.LocalPosition ?? _place, _target.OrNull()?.LocalPosition ?? _place);
        foreach (var line in _lines)
            line.SetPoints([from, to]);
        _hit.LocalPosition = to;
        if (from != to)
            _hit.LocalRotation = Turns.Look(Vectors.Unit(to - from));
    }
}
