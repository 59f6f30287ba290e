using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>A ship or station on either side of the view. What is hidden stays loaded, out of sight.</summary>
public class FullScreenScanController : Behaviour, IVersusScreenLoader
{
    const int OutsideOfTheCameraViewPosition = 100000;

    [Stored] FullScreenSpawner _leftSpawner;
    [Stored] FullScreenSpawner _rightSpawner;

    Vector3 _leftSpawnerPosition;
    Vector3 _rightSpawnerPosition;

    /// <summary>Each ship stands beside the words about it, also where the screen is mirrored.</summary>
    protected override void OnCreated()
    {
        if (!Fonts.ReadsFromRight)
            return;

        var (left, right) = (_leftSpawner.Transform.Parent!, _rightSpawner.Transform.Parent!);
        (left.LocalPosition, right.LocalPosition) = (right.LocalPosition, left.LocalPosition);
        (left.LocalRotation, right.LocalRotation) = (right.LocalRotation, left.LocalRotation);
    }

    public void LoadLeft(TargetData? leftData) => _leftSpawner.Load(leftData);
    public void LoadRight(TargetData? rightData) => _rightSpawner.Load(rightData);

    public void UnloadAll()
    {
        _leftSpawner.ReleaseResources();
        _rightSpawner.ReleaseResources();
    }

    public void SetVisible(bool visibleLeft, bool visibleRight)
    {
        if (_leftSpawnerPosition == Vector3.Zero)
            (_leftSpawnerPosition, _rightSpawnerPosition) = (_leftSpawner.Transform.Position, _rightSpawner.Transform.Position);

        Place(_leftSpawner, _leftSpawnerPosition, visibleLeft);
        Place(_rightSpawner, _rightSpawnerPosition, visibleRight);
    }

    public void TargetLost() => _rightSpawner.SceneObject.SetActive(false);

    public void SeeThroughTarget() => _rightSpawner.SeeThrough();

    static void Place(FullScreenSpawner spawner, Vector3 place, bool isVisible)
    {
        spawner.Transform.Position = isVisible ? place : place - Vector3.UnitX * OutsideOfTheCameraViewPosition;
        spawner.SceneObject.SetActive(true);
    }
}
