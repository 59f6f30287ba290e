#nullable enable
namespace Vantro.Client.CameraController;

public enum EffectPass
{
    PreUpdate,
    PostUpdate,
}
