namespace Vantro.Client.UI;

/// <summary>Takes a context, and gives it back on request.</summary>
public interface IDataContextReceiver : ISceneComponent
{
    IDataContextProvider? DataProvider { get; }
    object? Context { get; }

    void BindDataContext(IDataContextProvider? provider, object? dataContext);
    void ReleaseDataContext();
}

/// <inheritdoc/>
public interface IDataContextReceiver<T> : IDataContextReceiver
{
    new T? Context { get; }

    void BindDataContext(IDataContextProvider? provider, T? dataContext);
}
