using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>The map's camera, and where in the scene the depth on view lies. "Game space" counts from that place.</summary>
public class CameraTransformData
{
    [AllowNull] public Camera MainCamera { get; protected set; }
    public Vector3 SceneOffsetPosition { get; protected set; }

    public Vector3 GameSpaceToWorldSpace(Vector3 position) => position + SceneOffsetPosition;
    public Vector3 WorldSpaceToGameSpace(Vector3 position) => position - SceneOffsetPosition;
}
