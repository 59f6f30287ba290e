namespace Vantro.Client.Core.Systems;

public class FlatRenderableLoaderVariable : EngineRuntimeVariable<FlatRenderableLoader>;
