using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>Hands its context to every receiver beside it, and can leave on only those that take it.</summary>
public sealed class WidgetSwitch : Behaviour, IDataContextReceiver
{
    [Stored] bool _propagateToChildren;
    [Stored] bool _disableUnboundReceivers;

    List<IDataContextReceiver>? _receivers;
    object? _context;
    IDataContextProvider? _provider;

    public IDataContextProvider? DataProvider => _provider;
    public object? Context => _context;

    public void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        _context = dataContext;
        _provider = provider;
        if (_receivers == null)
        {
            _receivers = _propagateToChildren ? GetComponentsInChildren<IDataContextReceiver>(true) : GetComponents<IDataContextReceiver>();
            _receivers.Remove(this);
        }

        foreach (var receiver in _receivers)
        {
            receiver.BindDataContext(provider, dataContext);
            if (_disableUnboundReceivers)
                receiver.Enabled = receiver.Context != null;
        }
    }

    public void ReleaseDataContext()
    {
        foreach (var receiver in _receivers ?? [])
        {
            receiver.ReleaseDataContext();
            if (_disableUnboundReceivers)
                receiver.Enabled = false;
        }

        _context = null;
        _provider = null;
    }
}
