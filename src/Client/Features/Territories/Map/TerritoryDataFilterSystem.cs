/*
 * Copies territories from the total set to the filtered one while a culling group finds them in
 * the camera's view. Each Update first withdraws those that left the total set; if that set
 * changed, it rebuilds the spheres and stops, otherwise it compares each territory's visibility
 * with _isVisible. That set mirrors what was passed on, so Add and Remove are called only on a
 * change.
 */
using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>Lets only those territories through whose middle the camera sees. Few appear in one frame, all may go.</summary>
public class TerritoryDataFilterSystem : RuntimeSystem
{
    [Stored][RuntimePropertyRead] IVisibleLocationDataSet _totalTerritoryDataSet = null!;
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _totalTerritoryFilterDataSet = null!;
    [Stored] CameraVariable _navigationCamera = null!;

    /// <summary>How far around its middle a territory can be seen.</summary>
    [Stored] int _radius = 5;

    /// <summary>How many appear in a frame.</summary>
    [Stored] int _stride = 1;

    readonly HashSet<IVisibleLocationData> _isVisible = SameLocation.NewSet();
    CullingGroup? _cullingGroup;
    BoundingSphere[] _boundingSpheres = [];

    public override void Initialize() => _cullingGroup = new CullingGroup();

    public override void Update()
    {
        // Removed territories are no longer in the span, so the loop below wouldn't reach them.
        foreach (var territory in _totalTerritoryDataSet.RemovedItems)
            Withdraw(territory);
        if (_totalTerritoryDataSet.AddedItems.Count > 0 || _totalTerritoryDataSet.RemovedItems.Count > 0)
        {
            RebuildCullingGroup();
            return;
        }

        var territories = _totalTerritoryDataSet.Span;
        var admitted = 0;
        for (var i = 0; i < territories.Length; i++)
        {
            // Sphere i belongs to territory i, which holds because each change of the set rebuilds
            // the spheres in the order of the span.
            var isSeen = _cullingGroup!.IsVisible(i);
            if (isSeen == _isVisible.Contains(territories[i]))
                continue;

            // With a stride of 1, three territories coming into sight take three frames; those
            // left over aren't in _isVisible and are tried again. Three going out of sight leave
            // in one frame.
            if (!isSeen)
                Withdraw(territories[i]);
            else if (admitted++ < _stride)
            {
                _totalTerritoryFilterDataSet.Add(territories[i]);
                _isVisible.Add(territories[i]);
            }
        }
    }

    /// <summary>
    /// What Update added and removed stays tracked until here, then the next frame starts afresh.
    /// </summary>
    public override void LateUpdate() => _totalTerritoryFilterDataSet.ClearTracked();

    public override void Destroy()
    {
        _totalTerritoryFilterDataSet.Clear();
        _cullingGroup?.Dispose();
        _cullingGroup = null;
        _isVisible.Clear();
    }

    void RebuildCullingGroup()
    {
        var territories = _totalTerritoryDataSet.Span;
        _boundingSpheres = new BoundingSphere[territories.Length];
        for (var i = 0; i < territories.Length; i++)
            _boundingSpheres[i] = new BoundingSphere(MapView.Data.Place(territories[i], NodeDepth.Galaxy), _radius);
        _cullingGroup!.TargetCamera = _navigationCamera.Value;
        _cullingGroup.SetSpheres(_boundingSpheres);
        _cullingGroup.SetCount(territories.Length);
    }

    void Withdraw(IVisibleLocationData territory)
    {
        // A territory that was never passed on isn't in the set, so the filtered set is left
        // alone.
        if (_isVisible.Remove(territory))
            _totalTerritoryFilterDataSet.Remove(territory);
    }
}
