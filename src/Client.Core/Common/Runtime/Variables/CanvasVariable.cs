namespace Vantro.Client.Core.Variables;

public class CanvasVariable : EngineRuntimeVariable<Canvas>;
