using System.Collections.Generic;

namespace Vantro.Orvex.Starbase;

/// <summary>While it hangs on a building, the lights there are mostly out, and flicker.</summary>
public class FailingLights : Behaviour
{
    const float Least = 0.06f;
    static readonly int BrightnessId = NameHash.Of("_scriptbrightness");

    readonly List<DetailRenderer> _lit = [];
    Dice _dice;
    float _brightness;
    float _left;

    protected override void OnEnabled()
    {
        _dice = new Dice(InstanceId);
        if (GetComponentInParent<BuildingSubAssetSpawner>() is { } building)
            building.SceneObject.GetComponentsInChildren(_lit);
    }

    protected override void OnDisabled()
    {
        Shine(1);
        _lit.Clear();
    }

    protected override void OnUpdate()
    {
        _left -= Clock.Delta;
        if (_left <= 0)
            (_left, _brightness) = _dice.Value > 0.75f ? (_dice.Range(0.04f, 0.2f), _dice.Range(0.4f, 1.2f)) : (_dice.Range(0.1f, 1.6f), Least);
        Shine(_brightness);
    }

    void Shine(float brightness)
    {
        foreach (var renderer in _lit)
        {
            if (renderer != null)
                renderer.Values.SetFloat(BrightnessId, brightness);
        }
    }
}
