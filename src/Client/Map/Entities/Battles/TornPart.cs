using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>What was torn off a giant: it drifts away burning, and goes when the wreck does.</summary>
public class TornPart : Behaviour
{
    /// <summary>Seconds that a wreck can be seen, and in which it gets smaller at the end.</summary>
    const float Wreckage = 7.9f, Vanishing = 1.1f;

    /// <summary>How far the burst throws it, and then what it drifts each second, in measures of the hull.</summary>
    const float Throw = 3.4f, Drift = 0.42f;
    static readonly Vector3 Way = new(1, -0.15f, -0.3f);

    /// <summary>Seconds.</summary>
    const float Soon = 2;

    /// <summary>Degrees each second.</summary>
    static readonly Vector3 Spin = new(5, 7, -11);

    /// <summary>The middle of the part, seen from that of the hull.</summary>
    [Stored] Vector3 _middle;

    Vector3 _place;
    Quaternion _rotation;
    float _scale;
    double _begun;
    double _end;
    long? _system;

    public void ComeOff(Transform hull, float since, float left)
    {
        (_place, _rotation, _scale) = (hull.Position, hull.Rotation, hull.WorldScale.X);
        (_begun, _end, _system) = (Clock.Time - since, Clock.Time + left + Wreckage, MapView.Address?.System);
        GameObjectUtils.SetLayerRecursive(SceneObject, hull.SceneObject.Layer);
        OnUpdate();
    }

    /// <summary>Stays where it has drifted soon after.</summary>
    public void LieBeside(Transform hull)
    {
        Enabled = false;
        Transform.SetParent(hull, false);
        GameObjectUtils.SetLayerRecursive(SceneObject, hull.SceneObject.Layer);
        Transform.LocalRotation = Turns.FromDegrees(Spin * Soon);
        Transform.LocalPosition = _middle + AwayAfter(Soon) - Vector3.Transform(_middle, Transform.LocalRotation);
    }

    protected override void OnUpdate()
    {
        if (Clock.Time >= _end || MapView.Address?.System != _system)
        {
            Destroy(SceneObject);
            return;
        }

        var since = (float)(Clock.Time - _begun);
        var size = _scale * float.Min((float)(_end - Clock.Time) / Vanishing, 1);
        Transform.Rotation = _rotation * Turns.FromDegrees(Spin * since);
        Transform.LocalScale = new Vector3(size);
        Transform.Position = _place + Vector3.Transform((_middle + AwayAfter(since)) * _scale, _rotation) - Vector3.Transform(_middle * size, Transform.Rotation);
    }

    static Vector3 AwayAfter(float since) => Way * (Throw * (1 - float.Exp(-since)) + Drift * since);
}
