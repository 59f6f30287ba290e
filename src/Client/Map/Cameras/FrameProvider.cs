using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.CameraController;

[NotBuilt]
public abstract class FrameProvider : Behaviour;
