using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Whatever a shot can aim at.</summary>
public interface IBattleTarget
{
    long ID { get; }
    Vector3 Position { get; }
    Quaternion Rotation { get; }
    bool IsStaticPosition { get; }
    float Radius { get; }
    Vector3 Forward { get; }
    bool IsAlive { get; }

    /// <summary>Where it will be after these seconds.</summary>
    Vector3 PredictFuturePosition(float predictionTime);
}
