using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Starbase;

/// <summary>
/// What one sees from home while others attack the player's station: their ships around it, shots to and fro, and the light of the alarm. Who wins is decided on the
/// server, and can't be told from this.
/// </summary>
public class StationSiege : Behaviour
{
    /// <summary>How far from the middle of a target shots strike, in units of the station.</summary>
    const float Spread = 1.2f;

    /// <summary>How often the alarm goes round in a second.</summary>
    const float AlarmPace = 0.55f;

    /// <summary>Is there as long as the attack lasts.</summary>
    [Stored] SceneObject _fight;

    /// <summary>Each child is an attacker.</summary>
    [Stored] Transform _attackers;
    [Stored] BriefBeam[] _attacks = [];
    [Stored] BriefBeam[] _answers = [];
    [Stored] Light[] _alarm = [];

    /// <summary>What is fired at, and whose guns answer.</summary>
    [Stored] Vector3[] _targets = [];

    /// <summary>Seconds from shot to shot.</summary>
    [Stored] FloatRange _pause = new(0.12f, 0.5f);

    CachedService<StarbaseService> _starbases;
    Dice _dice;
    float _left;
    float _brightness;

    protected override void OnCreated()
    {
        _dice = new Dice(InstanceId);
        _brightness = _alarm.Length > 0 ? _alarm[0].Intensity : 0;
    }

    protected override void OnEnabled()
    {
        Hear(ref StarbaseEvents.PlayerStarbaseUpdated, OnStarbaseUpdated);
        Show();
    }

    protected override void OnUpdate()
    {
        if (!_fight.ActiveSelf)
            return;

        for (var i = 0; i < _alarm.Length; i++)
            _alarm[i].Intensity = _brightness * MathF.Pow(MathF.Max(0, MathF.Sin((float)Clock.Time * MathF.Tau * AlarmPace + i * MathF.PI)), 2);

        _left -= Clock.Delta;
        if (_left > 0 || _attackers.Children.Count == 0)
            return;

        _left = _dice.In(_pause);
        var attacker = _attackers.Children[_dice.Range(0, _attackers.Children.Count)];
        var place = _targets[_dice.Range(0, _targets.Length)] + new Vector3(_dice.Range(-Spread, Spread), _dice.Range(-Spread, Spread), _dice.Range(-Spread, Spread));
        if (_dice.Value < 0.65f)
            Free(_attacks)?.Fire(attacker, null, place);
        else
            Free(_answers)?.Fire(null, attacker, place);
    }

    static BriefBeam? Free(IEnumerable<BriefBeam> beams)
    {
        foreach (var beam in beams)
            if (!beam.SceneObject.ActiveSelf)
                return beam;
        return null;
    }

    void OnStarbaseUpdated(OrvexServer.Models.Starbase station) => Show();

    void Show() => _fight.SetActive(_starbases.Service?.GetLocalUserStarbase() is { State: StarbaseState.BATTLING });
}
