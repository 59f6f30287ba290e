namespace Vantro.Client.Core.Variables;

public class CameraVariable : EngineRuntimeVariable<Camera>;
