#nullable disable
using System.Numerics;
using Vantro.Client.Core.Collections;
using Vantro.Engine;

namespace Vantro.Client.Core.Systems;

/// <summary>Switches an object off while no camera sees it.</summary>
public class CullingGroupMember : Behaviour, ICullingGroupMember
{
    [Stored] CullingGroupMemberRuntimeSet _set;

    /// <summary>The component's own object when empty.</summary>
    [Stored(Optional = true)] SceneObject _parent;
    [Stored] float _cullingRadius = 3;

    protected override void OnStarted()
    {
        if (_parent == null)
            _parent = SceneObject;
        _set.Add(this);
    }

    protected override void OnDestroyed() => _set.Remove(this);

    public void UnCull() => _parent.SetActive(true);
    public void Cull() => _parent.SetActive(false);
    public Vector3 GetPosition() => _parent.Transform.Position;
    public float GetRadius() => _cullingRadius;
}
