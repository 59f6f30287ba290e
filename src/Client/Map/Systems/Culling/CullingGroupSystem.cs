using System;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Core.Systems;

/// <summary>Tells each member whether the camera sees it. The answers are those of the frame before, for the members of that frame.</summary>
public class CullingGroupSystem : RuntimeSystem
{
    [Stored][RuntimePropertyRead] CullingGroupMemberRuntimeSet _cullingGroupSet = null!;
    [Stored] SectionID[] _enabledSections = [];

    [AllowNull] Camera _viewCamera;
    [AllowNull] CullingGroup _cullingGroup;
    BoundingSphere[] _spheres = [];
    ICullingGroupMember[] _itemCopy = [];
    int _itemCount;

    public override int Priority => 4;

    public override void Initialize()
    {
        _itemCount = 0;
        _viewCamera = CameraUtility.CurrentPrimaryCamera;
        _cullingGroup = new CullingGroup { TargetCamera = _viewCamera };
        _cullingGroup.SetSpheres(_spheres);
        _cullingGroup.SetCount(0);
    }

    public override void Update()
    {
        if (Hub.SectionManager is not { IsSectionChangeInProgress: false } sections || Array.IndexOf(_enabledSections, sections.CurrentSection) < 0)
            return;

        if (_viewCamera != CameraUtility.CurrentPrimaryCamera)
            _cullingGroup.TargetCamera = _viewCamera = CameraUtility.CurrentPrimaryCamera;

        ApplyCulling();
        TakeMembers();
    }

    public override void Destroy()
    {
        Array.Clear(_itemCopy);
        _itemCount = 0;
        _cullingGroup?.Dispose();
        _cullingGroup = null;
    }

    void ApplyCulling()
    {
        for (var i = 0; i < _itemCount; i++)
        {
            // An item that has gone since has nothing left to show.
            if (!Alive.IsAlive(_itemCopy[i]))
                continue;

            if (_cullingGroup.IsVisible(i))
                _itemCopy[i].UnCull();
            else
                _itemCopy[i].Cull();
        }
    }

    void TakeMembers()
    {
        var members = _cullingGroupSet.Span;
        if (_spheres.Length < members.Length)
        {
            var room = Math.Max(members.Length, _spheres.Length * 2);
            (_itemCopy, _spheres) = (new ICullingGroupMember[room], new BoundingSphere[room]);
            _cullingGroup.SetSpheres(_spheres);
        }

        if (_itemCount > members.Length)
            Array.Clear(_itemCopy, members.Length, _itemCount - members.Length);
        _itemCount = members.Length;
        _cullingGroup.SetCount(_itemCount);
        for (var i = 0; i < members.Length; i++)
        {
            _itemCopy[i] = members[i];
            _spheres[i] = new BoundingSphere(members[i].GetPosition(), members[i].GetRadius());
        }
    }
}
