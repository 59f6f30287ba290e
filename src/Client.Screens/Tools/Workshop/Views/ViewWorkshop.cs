using System;
using System.Numerics;
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Client.Tools;

/// <summary>
/// Two views of a ship, found by what they are for: one that this class flies by itself, and an orbit for the player's hand, whose beginning and limits
/// the sliders change.
/// </summary>
public sealed class ViewWorkshop : Behaviour
{
    /// <summary>Seconds that a round trip takes.</summary>
    const float Round = 24;

    static readonly Vector3 Way = new(34, 9, 26);

    [Stored] SceneObject _views;
    [Stored] FrameProviderTag _flown;
    [Stored] FrameProviderTag _turned;
    [Stored] EditableOrbitSnapshot _beginning;
    [Stored] EditableOrbitConstraint _limits;
    [Stored] AudioListenerMonitor _aboard;

    public void Film(bool isFlown) => Rig.SetFrameProvider(_views.GetFrameProviderWithTag<FrameProvider>(isFlown ? _flown : _turned)!, clearNextTransition: false);

    public void Listen(bool isAboard)
    {
        if (isAboard)
            _aboard.RequestAudioListener();
        else
            _aboard.ReleaseAudioListener();
    }

    public void SetHeight(float degrees)
    {
        _beginning.ElevationAngle = degrees;
        Begin();
    }

    public void SetDistance(float distance)
    {
        _beginning.Radius = distance;
        Begin();
    }

    /// <summary>Sets how far the player may go away.</summary>
    public void SetFarthest(float distance) => _limits.Radius = new Constraint.FloatData { Enabled = true, Min = _limits.Radius.Min, Max = distance };

    protected override void OnStarted()
    {
        var flown = _views.GetFrameProviderWithTag<CodeDrivenFrameProvider>(_flown)!;
        flown.SetInitialFrame(new EditableCameraFrame { Position = PlaceAt(0), FOV = 40, NearClipPlane = 0.1f, FarClipPlane = 4000 });
        Film(isFlown: true);
    }

    protected override void OnUpdate()
    {
        var frame = _views.GetFrameProviderWithTag<CodeDrivenFrameProvider>(_flown)!._primaryFrame;
        frame.Position = PlaceAt((float)Clock.Time / Round);
        frame.Rotation = Turns.Look(-frame.Position, Vector3.UnitY);
    }

    static Vector3 PlaceAt(float round) => Way * new Vector3(MathF.Cos(round * MathF.Tau), MathF.Sin(round * 2 * MathF.Tau), MathF.Sin(round * MathF.Tau));

    void Begin() => _views.GetFrameProviderWithTag<OrbitFrameProvider>(_turned)!.ResetProvider(ResetMethod.Instant);
}
