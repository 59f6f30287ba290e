using System;
using System.Numerics;

namespace Vantro.Orvex.Universe;

/// <summary>A moon that comes with its planet's template, and stands still beside it. Not every planet of the kind has it.</summary>
public class Satellite : Behaviour
{
    [Stored] float _chance = 0.5f;

    /// <summary>Radii of the planet, from its middle.</summary>
    [Stored] float _distance = 2.1f;

    Vector3 _way;

    protected override void OnStarted()
    {
        var place = Transform.Parent!.Position;
        var dice = new Dice((int)(place.X * 13 + place.Z * 29 + SiblingNumber * 7));
        if (dice.Value > _chance)
        {
            SceneObject.SetActive(false);
            return;
        }

        // Not south of it: there maps have the planet's name.
        var (sin, cos) = MathF.SinCos(dice.Range(-0.3f, MathF.PI + 0.3f));
        _way = new Vector3(cos, dice.Range(0f, 0.5f), sin) * _distance * dice.Range(0.85f, 1.25f);
        KeepPlace();
        GetComponent<BuildingBlock>()?.ImportParameters([new("u_surfaceOffsetU", dice.Value)], BuildingBlockState.SystemView);
    }

    protected override void OnLateUpdate() => KeepPlace();

    /// <summary>The planet turns below it. Carried around, it would come between the planet and whoever looks from nearby, and through their camera.</summary>
    void KeepPlace() => Transform.LocalPosition = Vector3.Transform(_way, Quaternion.Inverse(Transform.Parent!.Rotation));

    int SiblingNumber => Transform.SiblingIndex;
}
