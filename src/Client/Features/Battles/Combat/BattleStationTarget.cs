/*
 * Gives shots a fixed target whose values are set once at construction, so the predicted position
 * equals the present one for any time and it counts as alive throughout.
 */
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>A station that is attacked, as shots see it.</summary>
public class BattleStationTarget(long id, Vector3 position, Quaternion rotation, float radius, Vector3 forward) : IBattleTarget
{
    public long ID => id;
    public Vector3 Position => position;
    public Quaternion Rotation => rotation;
    public bool IsStaticPosition => true;
    public float Radius => radius;
    public Vector3 Forward => forward;
    public bool IsAlive => true;

    public Vector3 PredictFuturePosition(float predictionTime) => position;
}
