using System;

namespace Vantro.Client.UI;

/// <summary>What all widgets share. Derive from <see cref="Widget{T}"/>.</summary>
public abstract class Widget : UiBehaviour, IWidget
{
    /// <summary>Advances all widgets that move by themselves, once a frame, after the updates.</summary>
    protected static ITicker? _refreshTicker;

    protected IDataContextProvider? m_provider;
    protected object? m_untypedContext;

    HeardNews _heard;
    bool _isBinding;
    Action<IRefreshHandler>? _aboutToRefreshEventHandler;
    Action<IRefreshHandler>? _didRefreshEventHandler;

    public event Action<IRefreshHandler> AboutToRefreshEvent
    {
        add => _aboutToRefreshEventHandler = _aboutToRefreshEventHandler - value + value;
        remove => _aboutToRefreshEventHandler -= value;
    }

    public event Action<IRefreshHandler> DidRefreshEvent
    {
        add => _didRefreshEventHandler = _didRefreshEventHandler - value + value;
        remove => _didRefreshEventHandler -= value;
    }

    public RectTransform CachedRect => (RectTransform)Transform;
    public IDataContextProvider? DataProvider => m_provider;
    object? IDataContextReceiver.Context => m_untypedContext;

    /// <summary>Whether it follows the changes that a reactive context tells of.</summary>
    public abstract bool IsReactive { get; set; }

    /// <summary>Whether it got something to show and nobody had it drawn since.</summary>
    internal bool IsUndrawn { get; private protected set; }

    /// <summary>The first ticker stays.</summary>
    public static bool InitializeRefreshTicker(ITicker ticker)
    {
        if (Alive.IsAlive(_refreshTicker))
            return false;

        if (ticker == null)
        {
            Debug.LogError("[WIDGET] Impossible to inizialize LerpingWidget: provided ITicker instance is null.");
            return false;
        }

        _refreshTicker = ticker;
        return true;
    }

    protected override void OnDestroyed() => ReleaseDataContext();

    protected override void OnDiscarded() => ReleaseDataContext();

    public virtual void BindDataContext(IDataContextProvider? provider, object? dataContext) => m_untypedContext = dataContext;

    public virtual void ReleaseDataContext() => m_untypedContext = null;

    public abstract void RefreshAppearance();

    /// <summary>Called in <c>OnDidBindContext</c>, <c>Hear</c> lasts until the context is released.</summary>
    protected sealed override void KeepHeard(IListeners joined, Delegate listener)
    {
        if (IsBeingEnabled && !_isBinding)
            base.KeepHeard(joined, listener);
        else
            _heard.Keep(joined, listener);
    }

    private protected void TellBound(Action<Widget> bound)
    {
        _isBinding = true;
        OneByOne.Try(this, "when it got something to show", bound);
        _isBinding = false;
    }

    private protected void ForgetContext() => _heard.Forget();

    protected void RaiseAboutToRefresh()
    {
        IsUndrawn = false;
        _aboutToRefreshEventHandler?.Raise(this);
    }

    protected void RaiseDidRefresh() => _didRefreshEventHandler?.Raise(this);
}
