using System.Numerics;

namespace Vantro.Client.Core.Systems;

/// <summary>Something with a place and a reach that hears each frame whether the camera sees it.</summary>
public interface ICullingGroupMember
{
    void UnCull();
    void Cull();
    Vector3 GetPosition();
    float GetRadius();
}
