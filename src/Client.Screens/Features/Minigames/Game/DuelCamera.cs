using System;
using System.Numerics;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>Looks at the duel: it leans a little to where the pointer is, and trembles when the player's ship is hit.</summary>
public class DuelCamera : Behaviour
{
    const float SmoothTime = 0.35f;
    const int TremblesASecond = 22;

    [Stored] Transform _view;

    /// <summary>How far it leans at the edge of the screen.</summary>
    [Stored] Vector3 _lean = new(2.2f, 1.2f, 0);
    [Stored] Vector3 _shake = new(1.1f, 0.9f, 0.3f);
    [Stored] float _shakeTime = 0.5f;

    Camera? _before;
    Vector3 _home;

    protected override void OnCreated()
    {
        _home = Transform.LocalPosition;
        (_before, CameraUtility.CurrentPrimaryCamera) = (CameraUtility.CurrentPrimaryCamera, _view.SceneObject.GetComponent<Camera>()!);
        MinigameEvents.EndedFireEvent += OnEndedFire;
    }

    protected override void OnUpdate()
    {
        var pointer = Vector2.Clamp(Mouse.Position / Vector2.Max(Screen.Size, Vector2.One) * 2 - Vector2.One, -Vector2.One, Vector2.One);
        var wanted = _home + new Vector3(pointer, 0) * _lean;
        Transform.LocalPosition = Vector3.Lerp(Transform.LocalPosition, wanted, 1 - MathF.Exp(-Clock.Delta / SmoothTime));
    }

    protected override void OnDestroyed()
    {
        CameraUtility.CurrentPrimaryCamera = _before!;
    }

    void OnEndedFire(bool lightWeapon, bool attackPlayer)
    {
        if (!attackPlayer)
            return;
        Tweens.Kill(_view);
        _view.LocalPosition = Vector3.Zero;
        Tweens.Shake(_view, _shake, _shakeTime, TremblesASecond);
    }
}
