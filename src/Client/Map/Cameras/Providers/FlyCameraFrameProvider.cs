using System;
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>Flies through a scene to look at it: arrows and Q and E move, R lets the mouse turn.</summary>
public class FlyCameraFrameProvider : FrameProvider
{
    [Stored] EditableCameraFrame _frame = new();

    // Speeds for a frame, not for a second.
    [Stored] float _moveSpeed = 2;
    [Stored] float _lookSpeed = 2;

    /// <summary>Turn for a pixel of the mouse, before the speed.</summary>
    const float MouseStep = 0.05f;

    float _rotationX;
    float _rotationY;
    bool _mouselook;
    Vector2 _lastMouse;

    public override UpdateType UpdateType => UpdateType.Primary;
    public override bool Completed => false;
    public override CameraFrame PrimaryCameraFrame => _frame;
    public override CameraFrame? SecondaryCameraFrame => null;

    public override void UpdateProvider(Camera? primaryCamera)
    {
    }

    protected override void OnStarted()
    {
        var turns = Turns.ToDegrees(_frame.Rotation);
        (_rotationX, _rotationY) = (turns.Y, -turns.X);
    }

    protected override void OnLateUpdate()
    {
        if (Keyboard.WentUp(Key.R))
            _mouselook = !_mouselook;

        var mouse = (Mouse.Position - _lastMouse) * MouseStep;
        _lastMouse = Mouse.Position;
        if (_mouselook)
        {
            _rotationX += mouse.X * _lookSpeed;
            _rotationY = Math.Clamp(_rotationY + mouse.Y * _lookSpeed, -90, 90);
            _frame.Rotation = Turns.FromDegrees(new Vector3(-_rotationY, _rotationX, 0));
        }

        var rise = Keyboard.IsDown(Key.Q) ? -1 : Keyboard.IsDown(Key.E) ? 1 : 0;
        var way = new Vector3(Axes.GetRaw("Horizontal"), rise, Axes.GetRaw("Vertical"));
        _frame.Position += Vector3.Transform(way * _moveSpeed, _frame.Rotation);
    }
}
