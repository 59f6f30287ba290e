using System;
using System.Linq;
using System.Numerics;
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Orvex.Ships;

/// <summary>
/// Looks at a ship that lies in its dock. The ship stays where it is: whatever would turn or move it on a stage of its own moves the view here, which
/// the camera of the station films.
/// </summary>
public class DockStage : ShipStage
{
    const float UsualLength = 11;
    const float SecondsToSize = 0.25f;
    const float SlideTime = 0.5f;
    const float SlideDistance = 9;

    /// <summary>Degrees to each side of the free view, beyond which the station would stand in the way.</summary>
    const float FreeTurn = 74;
    const float SwayTime = 44;
    const float Sway = 13;
    const float UsualNearness = 0.12f;
    const float SecondsToClear = 0.35f;

    /// <summary>Holds the ship alone, while its parts are looked at.</summary>
    static readonly int _shipLayer = Layers.IndexOf("ShipAlone");

    static readonly Color _shade = new(0.016f, 0.024f, 0.047f, 0.62f);

    /// <summary>The turns, in degrees, that show the ship from ahead and from behind on both sides.</summary>
    static readonly float[] _goodViews = [128, 232, 52, 308];
    static readonly float[] _broadsides = [108, 252];

    [Stored] CameraFrameProvider _view;

    FleetPopulator? _dock;
    float _length = UsualLength;
    float _lengthVelocity;
    float _freeYaw;
    float _broadside;
    float _swayed;
    float _clearness;
    bool _isAlone;

    /// <summary>The layers that the station's camera shows else.</summary>
    int _usuallySeen;
    float _slide;
    int _side;
    ShadowVolumeRenderer? _shadows;
    ShadowVolumeSource? _sun;

    public FrameProvider View => _view;

    protected override float DegreesASecond => 0;
    protected override float? HomeYaw => _freeYaw;
    protected override float Broadside => _broadside;

    protected override void OnCreated()
    {
        base.OnCreated();
        Parts.Camera.Enabled = false;
        _view.SetTargetCamera(Parts.Camera);
        _shadows = Rig.Instance.OrNull()?.PrimaryCamera.OrNull()?.SceneObject.AddComponent<ShadowVolumeRenderer>();
        _sun = Sun().OrNull()?.SceneObject.AddComponent<ShadowVolumeSource>();
        if (_sun != null)
            _sun.ShadowColor = _shade;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Destroy(_shadows);
        Destroy(_sun);
    }

    static Light? Sun() => Light.All.Where(static light => light.Kind == LightKind.Directional).MaxBy(static light => light.Intensity);

    /// <param name="side">From where the ship comes into view: 1 right, -1 left, 0 to be there.</param>
    public void LookAt(FleetPopulator dock, Vector3 stationMiddle, int side)
    {
        ShowAlone(false);
        (_dock, _side, _slide) = (dock, side, side == 0 ? 0 : 1);
        _length = dock.ShipLength ?? UsualLength;

        var open = Vector3.Normalize(dock.Place.Position - stationMiddle);
        var toLight = Sun() is { } light ? -light.Transform.Forward : open;
        // The lit side of the ship, and the station behind it.
        _freeYaw = FindView(_goodViews, dock.Place, open + toLight);
        _broadside = FindView(_broadsides, dock.Place, toLight);
        (Yaw, Tilt, _swayed) = (_freeYaw, -13, 0);
        _wantedNearness = IsScanned ? 0 : UsualNearness;
        OnUpdate();
    }

    public override void Turn(Vector2 degrees)
    {
        base.Turn(degrees);
        if (!IsScanned)
            Yaw = Math.Clamp(Yaw, _freeYaw - FreeTurn, _freeYaw + FreeTurn);
    }

    /// <summary>Finds the one of the views that is taken most from where the camera should be.</summary>
    static float FindView(float[] views, Transform place, Vector3 from) => views.MaxBy(yaw =>
        Vector3.Dot(from, Vector3.Transform(Vector3.Transform(-Vector3.UnitZ, Quaternion.Inverse(Turns.FromDegrees(new Vector3(0, yaw, 0)))), place.Rotation)));

    protected override void OnUpdate()
    {
        // A slow breath from side to side; turning the view by hand only shifts it.
        var sway = Sway * MathF.Sin((float)(Clock.Time % SwayTime) / SwayTime * MathF.Tau);
        if (!IsScanned)
            Yaw += sway - _swayed;
        _swayed = sway;
        base.OnUpdate();
        if (_dock == null)
            return;

        _length = Vectors.SmoothDamp(_length, _dock!.ShipLength ?? _length, ref _lengthVelocity, SecondsToSize, Clock.Delta);
        _slide = Math.Max(0, _slide - Clock.Delta / SlideTime);
        var aside = new Vector3(_side * SlideDistance * _slide * _slide * _slide, 0, 0);

        // The stage lies so that its place is that of the ship.
        var (dock, size) = (_dock.Place, _dock.Place.WorldScale.X * _length / _size);
        Transform.LocalScale = new Vector3(size);
        Transform.Rotation = dock.Rotation * Quaternion.Inverse(_place.LocalRotation);
        Transform.Position = dock.Position - Vector3.Transform((_place.LocalPosition + aside) * size, Transform.Rotation);

        _dock.CastShadows();
        if (_sun != null)
            (_sun.ExtrudeBias, _sun.ExtrudeAmount) = (0.01f * dock.WorldScale.X * _length, 3 * dock.WorldScale.X * _length);

        _clearness = Math.Clamp(_clearness + Clock.Delta / SecondsToClear * (IsScanned ? 1 : -1), 0, 1);
        EffectController.ClearView(dock.SceneObject, _clearness);
        ShowAlone(_clearness == 1);
    }

    protected override void OnDisabled()
    {
        EffectController.ClearView(null, 0);
        ShowAlone(false);
    }

    /// <summary>Whoever looks at the parts of a ship goes around it. The dock lies on all its sides, and would hide most of them.</summary>
    void ShowAlone(bool isAlone)
    {
        var camera = Rig.Instance.OrNull()?.PrimaryCamera;
        if (camera == null || _dock == null)
            return;

        // The ship gets other parts while they are improved.
        if (isAlone)
            Layers.Set(_dock!.Place.SceneObject, _shipLayer);
        else if (_isAlone)
            Layers.Set(_dock!.Place.SceneObject, _dock.SceneObject.Layer);
        if (isAlone && !_isAlone)
            (_usuallySeen, camera.CullingMask) = (camera.CullingMask, 1 << _shipLayer);
        else if (!isAlone && _isAlone)
            camera.CullingMask = _usuallySeen;
        _isAlone = isAlone;
    }
}
