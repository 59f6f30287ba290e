using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Combat;

/// <summary>The jets and lamps of a ship in a replayed battle. When its engines have to stop, they stutter and go out.</summary>
public class ShipEngineLights : Behaviour
{
    const float StutterSeconds = 1.4f;
    static readonly int BrightnessId = NameHash.Of("_scriptbrightness");

    readonly List<DetailRenderer> _lit = [];
    float _left;

    /// <summary>1 as ever, 0 for a dark ship.</summary>
    public float Brightness { get; private set; } = 1;

    protected override void OnEnabled() => GameEvents.SHIP_STOP_ENGINE.Subscribe(OnEngineStopped);

    protected override void OnDisabled() => GameEvents.SHIP_STOP_ENGINE.Unsubscribe(OnEngineStopped);

    protected override void OnUpdate()
    {
        if (_left <= 0)
            return;

        _left = Math.Max(_left - Clock.Delta, 0);
        Brightness = _left <= 0 ? 0 : SharedDice.Value * 1.4f * _left / StutterSeconds;
        foreach (var renderer in _lit)
            renderer.Values.SetFloat(BrightnessId, Brightness);
    }

    void OnEngineStopped(HashedGameEvent gameEvent, object? data)
    {
        if (data is not ShipEffectsData { CombatShip.ShipObject: var ship } || ship != SceneObject)
            return;

        SceneObject.GetComponentsInChildren(_lit);
        _left = StutterSeconds;
    }
}
