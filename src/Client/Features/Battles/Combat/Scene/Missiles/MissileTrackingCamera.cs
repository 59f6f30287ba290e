using System;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Lets the camera of its object fly behind the last shot that hits.</summary>
public class MissileTrackingCamera : Behaviour
{
    [Stored] CameraFrameProvider _cameraFrameProvider;

    /// <summary>Makes it the view of the scene as soon as there is a shot.</summary>
    [Stored] bool _autoSwitchCamera;
    [Stored] bool _useLimitCameraZ;
    [Stored] float _maxLimitCameraZ = 750;
    [Stored] float _minLimitCameraZ = -750;

    /// <summary>The camera's place in the space of the shot.</summary>
    [Stored] Vector3 _offsetVector = new(0, 60, -60);

    /// <summary>The place where the camera waits for a shot.</summary>
    [Stored] Transform _startingTransform;
    [Stored] public bool trackMissile = true;
    [Stored] public float smoothTime = 0.3f;

    Transform? _missile;
    Vector3 _velocity;

    /// <summary>The shot that is followed is still under way.</summary>
    [MemberNotNullWhen(true, nameof(_missile))]
    public bool IsFollowing => trackMissile && _missile != null && _missile.SceneObject.ActiveInHierarchy;

    protected override void OnStarted()
    {
        GameEvents.BATTLE_MISSILE_TRAVELING.Subscribe(MissingTraveling);
        _cameraFrameProvider.SetTargetCamera(GetComponent<Camera>());
    }

    protected override void OnDestroyed() => GameEvents.BATTLE_MISSILE_TRAVELING.Unsubscribe(MissingTraveling);

    protected override void OnUpdate()
    {
        if (!IsFollowing)
            return;

        Transform.Rotation = Turns.Look(_missile.Position - Transform.Position);
        var goal = _missile.Point(_offsetVector);
        if (_useLimitCameraZ)
            goal.Z = Math.Clamp(goal.Z, _minLimitCameraZ, _maxLimitCameraZ);
        Transform.Position = Vectors.SmoothDamp(Transform.Position, goal, ref _velocity, smoothTime, Clock.Delta);
    }

    void MissingTraveling(HashedGameEvent gameEvent, object? data)
    {
        if (!trackMissile || data is not AttackData { ShotMissed: false } attack)
            return;

        _missile = attack.MissileTransform;
        (Transform.Position, Transform.Rotation) = (_startingTransform.Position, _startingTransform.Rotation);
        if (_autoSwitchCamera)
            CameraController.SetFrameProvider(_cameraFrameProvider, false);
    }
}
