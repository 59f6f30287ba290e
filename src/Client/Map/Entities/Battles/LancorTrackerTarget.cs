using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Lets a beam aim at any object.</summary>
public class LancorTrackerTarget(SceneObject target) : IBattleTarget
{
    public long ID { get; set; }
    public Vector3 Position => target.Transform.Position;
    public Quaternion Rotation => target.Transform.Rotation;
    public bool IsStaticPosition => false;
    public float Radius => 1;
    public Vector3 Forward => target.Transform.Forward;
    public bool IsAlive => true;

    public Vector3 PredictFuturePosition(float predictionTime) => Position;
}
