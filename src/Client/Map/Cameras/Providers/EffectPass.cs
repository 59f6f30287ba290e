/*
 * Tells whether an Effect belongs before or after the update; effects default to PostUpdate.
 */
namespace Vantro.Client.CameraController;

public enum EffectPass
{
    PreUpdate,
    PostUpdate,
}
