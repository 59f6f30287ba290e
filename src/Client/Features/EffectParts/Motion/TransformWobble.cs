using System.Numerics;

namespace Vantro.Client.Effects;

/// <summary>Lets an object drift by what unsettles cameras.</summary>
public class TransformWobble : Behaviour
{
    [Stored] Effect[] _effects = [];

    EditableCameraFrame _frame = new();
    Vector3 _cachedPos;
    Quaternion _cachedRot;

    protected override void OnStarted() => (_cachedPos, _cachedRot) = (Transform.Position, Transform.Rotation);

    protected override void OnUpdate()
    {
        _frame.Zero();
        foreach (var effect in _effects)
        {
            if (effect.IsEnabled)
                effect.UpdateFrame(null, ref _frame);
        }

        Transform.Position = _cachedPos + _frame.Position;
        Transform.Rotation = _cachedRot * _frame.Rotation;
    }
}
