namespace Vantro.Networking.Core;

/// <summary>Reads the protobuf replies of one server.</summary>
public abstract class ModelRegistry
{
    /// <summary>Set by the context before the first reply.</summary>
    protected PayloadProcessor _payloadProcessor = null!;
    protected IDataCompositor? _dataCompositor;

    public void RegisterComponents(RequestDispatcher requestDispatcher, ErrorContainer errorContainer, IDataCompositor? dataCompositor,
        PayloadProcessor payloadProcessor)
    {
        _payloadProcessor = payloadProcessor;
        _dataCompositor = dataCompositor;
    }

    public void RegisterDataCompositor(IDataCompositor? dataCompositor) => _dataCompositor = dataCompositor;

    public abstract void HandleResponse(HttpResponse response, RequestDispatcher.OnGSModelComplete callback, CallbackErrorHandling callbackErrorHandling);

    public abstract void Clear();
}
