namespace Vantro.Client.UI;

/// <summary>Keeps one entry of a list at hand beside it. Bind it to what the entry shows.</summary>
public abstract class ListDockDriver : Behaviour, IDataContextReceiver
{
    IDataContextProvider? _provider;
    object? _untypedContext;

    public IDataContextProvider? DataProvider => _provider;
    public object? Context => _untypedContext;

    public void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        if (_untypedContext != null)
        {
            if (_untypedContext.Equals(dataContext))
                return;
            ReleaseDataContext();
        }

        (_provider, _untypedContext) = (provider, dataContext);
        OnDidBindContext();
    }

    public void ReleaseDataContext()
    {
        OnAboutToReleaseContext();
        (_provider, _untypedContext) = (null, null);
    }

    protected abstract void OnDidBindContext();

    protected abstract void OnAboutToReleaseContext();
}
