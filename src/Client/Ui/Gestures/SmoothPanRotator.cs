using System;
using System.Numerics;

namespace Vantro.Client.Core;

/// <summary>Lets the player spin an object by dragging sideways; it goes on by itself and comes to rest.</summary>
public class SmoothPanRotator : Behaviour
{
    const float MinimumPan = 0.5f;

    // All speeds are given for 30 frames a second, whatever the player has chosen.
    const float UsualFrame = 1 / 30f;

    [Stored] Transform _transformToRotate;
    [Stored] bool _ignoreClicksOnUI = true;
    [Stored(Optional = true)] ViewportSettings _viewportSettings = new();
    [Stored] float _deltaMultiplierLeft = 110;
    [Stored] float _deltaMultiplierRight = 130;

    /// <summary>Degrees a frame, as are the two that follow.</summary>
    [Stored] float _maxVelocity = 9;
    [Stored] float _velocityMult = 0.1f;
    [Stored] float _velocityDecay = 0.15f;

    PanRecognizer? _panRecognizer;
    float _velocity;

    /// <summary>A part of the screen, in shares of its size.</summary>
    [Serializable]
    public class ViewportSettings
    {
        [Stored] public float WidthMult = 1;
        [Stored] public float HeightMult = 1;
        [Stored] public float XOffset;
        [Stored] public float YOffset;
    }

    protected override void OnEnabled()
    {
        var screen = Screen.Size / Gestures.Scale;
        _panRecognizer = new PanRecognizer(MinimumPan)
        {
            MaxTouches = 1,
            Boundary = new Rect(
                new Vector2(_viewportSettings.XOffset, _viewportSettings.YOffset) * screen,
                new Vector2(_viewportSettings.WidthMult, _viewportSettings.HeightMult) * screen)
        };
        _panRecognizer.Recognized += OnPan;
        if (_ignoreClicksOnUI)
            _panRecognizer.AddValidator(RaycastTouchValidator.RayCastBlockersNotValid);
        Gestures.Add(_panRecognizer);
    }

    protected override void OnDisabled()
    {
        if (_panRecognizer != null)
            Gestures.Remove(_panRecognizer);
    }

    protected override void OnUpdate()
    {
        if (_velocity == 0)
            return;

        var frames = Clock.Delta / UsualFrame;
        _transformToRotate.LocalRotation *= Turns.FromDegrees(new Vector3(0, _velocity * frames, 0));
        _velocity = MathF.CopySign(Math.Max(0, Math.Abs(_velocity) - _velocityDecay * frames), _velocity);
    }

    void OnPan(PanRecognizer gesture)
    {
        var delta = gesture.Translation.X * UsualFrame;
        delta *= delta >= 0 ? _deltaMultiplierLeft : _deltaMultiplierRight;
        _velocity = Math.Clamp(_velocity + delta * _velocityMult * UsualFrame, -_maxVelocity, _maxVelocity);
    }
}
