/*
 * Opens the base's protected setters, replacing camera and offset together.
 */
using System.Numerics;

namespace Vantro.Orvex.Navigation;

public class MutableCameraTransformData : CameraTransformData
{
    public void Update(Camera mainCamera, Vector3 sceneOffsetPosition) => (MainCamera, SceneOffsetPosition) = (mainCamera, sceneOffsetPosition);
}
