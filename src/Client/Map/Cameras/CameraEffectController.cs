/*
 * Takes a request to blur the frame and changes nothing.
 */
using Vantro.Client.Core;

namespace Vantro.Client.CameraController;

[NotBuilt]
public class CameraEffectController
{
    public void BlurFrame(bool postProcessingEnabled)
    {
    }
}
