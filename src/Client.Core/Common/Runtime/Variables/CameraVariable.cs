using Vantro.Client.RuntimeSystem.Variables;
using Vantro.Engine;

namespace Vantro.Client.Core.Variables;

public class CameraVariable : EngineRuntimeVariable<Camera>;
