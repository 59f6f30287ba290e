using System.Numerics;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>A point of the scene as shots see it: where they come from, or where they go.</summary>
public sealed class CombatEntity(long id, Transform? target) : IBattleTarget
{
    Transform? _target = target;

    public long ID => id;
    public Vector3 Position => _target != null ? _target.Position : Vector3.Zero;
    public Quaternion Rotation => _target != null ? _target.Rotation : Quaternion.Identity;
    public Vector3 Forward => _target != null ? _target.Forward : Vector3.Zero;
    public bool IsStaticPosition => true;
    public float Radius => 1;
    public bool IsAlive => true;

    public Vector3 PredictFuturePosition(float predictionTime) => Position;

    public void ChangeTarget(Transform? target)
    {
        if (target != null)
            _target = target;
    }
}
