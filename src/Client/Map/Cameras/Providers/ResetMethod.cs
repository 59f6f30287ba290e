/*
 * Offers three paces for a reset, Instant being the default value.
 */
namespace Vantro.Client.CameraController;

public enum ResetMethod
{
    Instant,
    Slow,
    Fast,
}
