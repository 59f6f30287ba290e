using Vantro.Client.RuntimeSystem.Variables;
using Vantro.Engine.Ui;

namespace Vantro.Client.Core.Variables;

public class CanvasVariable : EngineRuntimeVariable<Canvas>;
