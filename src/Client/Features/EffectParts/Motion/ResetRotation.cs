using System.Numerics;

namespace Vantro.Client.Effects;

/// <summary>Keeps its direction while what it hangs on turns.</summary>
public class ResetRotation : Behaviour
{
    Quaternion _startRot;

    protected override void OnStarted() => _startRot = Transform.Rotation;

    protected override void OnUpdate() => Transform.Rotation = _startRot;
}
