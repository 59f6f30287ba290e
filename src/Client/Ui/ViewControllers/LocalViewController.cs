using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.UI;

/// <summary>A view controller with a second context that its parent hands to it. Called in <see cref="BindDataContext"/>, <c>Hear</c> lasts until that goes.</summary>
public abstract class LocalViewController<CanvasContextType, LocalContextType> : ViewController<CanvasContextType>, IDataContextReceiver
{
    protected IDataContextProvider? m_localProvider;
    [AllowNull] protected LocalContextType m_localContext;
    HeardNews _heardOfLocalContext;

    public IDataContextProvider? DataProvider => m_localProvider;
    public object? Context => m_localContext;
    protected IDataContextProvider? localProvider => m_localProvider;
    protected LocalContextType localContext => m_localContext;

    private protected sealed override void KeepAtOtherTimes(IListeners joined, Delegate listener) => _heardOfLocalContext.Keep(joined, listener);

    protected override void OnDestroyed()
    {
        ReleaseDataContext();
        base.OnDestroyed();
    }

    public virtual void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        if (dataContext is not LocalContextType context)
            return;

        if (m_localContext is not null)
        {
            if (EqualityComparer<LocalContextType>.Default.Equals(m_localContext, context) && Equals(m_localProvider, provider))
                return;
            ReleaseDataContext();
        }

        m_localProvider = provider;
        m_localContext = context;
    }

    public virtual void ReleaseDataContext()
    {
        _heardOfLocalContext.Forget();
        m_localContext = default;
        m_localProvider = null;
    }
}
