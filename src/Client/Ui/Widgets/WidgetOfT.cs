using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.UI;

/// <summary>
/// Shows one context. Derived widgets draw it in <see cref="SetWidgetData"/>, and the empty state in
/// <see cref="ClearWidgetData"/>. Binding alone draws nothing: whoever binds asks for it. A widget that is switched off
/// catches up when it comes back.
/// </summary>
public abstract class Widget<T> : Widget, IWidget<T>
{
    [Stored] OverridableBool _isReactive = new(true);
    [Stored] protected bool _refreshIfDisabled;

    [AllowNull] protected T m_context;

    bool _isRefreshRequested;

    /// <summary>Null while nothing is bound.</summary>
    public T Context => m_context;
    object? IDataContextReceiver.Context => m_context;

    public override bool IsReactive
    {
        get => _isReactive;
        set
        {
            if (!_isReactive.TrySet(value) || m_context is not IReactiveObservable reactive)
                return;

            if (value)
                reactive.DirtyFlagsObservable.Subscribe(HandleReactiveInt, ReactiveFlags);
            else
                reactive.DirtyFlagsObservable.Unsubscribe(HandleReactiveInt);
        }
    }

    /// <summary>The bits of the bound context that this widget shows. Changes of others don't reach it.</summary>
    protected virtual int ReactiveFlags => DirtyFlagsObservable.AllFlags;

    bool HasContext => Alive.IsAlive(m_context);

    protected override void OnEnabled()
    {
        if (_isRefreshRequested)
            RefreshAppearance();
        else if (IsUndrawn)
            UndrawnWidgets.Watch(this);
    }

    public void BindDataContext(IDataContextProvider? provider, T? dataContext) => BindDataContext(provider, (object?)dataContext);

    /// <summary>Nothing happens for none and for contexts of another type.</summary>
    public override void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        if (dataContext is not T context)
            return;

        base.BindDataContext(provider, dataContext);
        if (HasContext)
        {
            if (EqualityComparer<T>.Default.Equals(m_context, context))
            {
                TellBound(static widget => ((Widget<T>)widget).OnDidBindContext());
                return;
            }

            ReleaseDataContext();
        }

        m_provider = provider;
        m_context = context;
        IsUndrawn = true;
        if (IsReactive && context is IReactiveObservable reactive)
            reactive.DirtyFlagsObservable.Subscribe(HandleReactiveInt, ReactiveFlags);
        TellBound(static widget => ((Widget<T>)widget).OnDidBindContext());
        if (IsUndrawn)
            UndrawnWidgets.Watch(this);
    }

    public sealed override void ReleaseDataContext()
    {
        // A destroyed context still has its subscribers.
        if (m_context is not null)
        {
            var reactive = m_context as IReactiveObservable;
            ForgetContext();
            OneByOne.Try(this, "when it was to let go of what it showed", static widget => widget.OnAboutToReleaseContext());
            if (reactive != null && IsReactive)
                reactive.DirtyFlagsObservable.Unsubscribe(HandleReactiveInt);
        }

        m_context = default;
        m_provider = null;
        IsUndrawn = false;
    }

    public override void RefreshAppearance()
    {
        if (!IsActiveAndEnabled)
        {
            _isRefreshRequested = true;
            return;
        }

        RaiseAboutToRefresh();
        if (HasContext)
            OneByOne.Try(this, "while it was drawn", static widget => widget.SetWidgetData());
        else
            OneByOne.Try(this, "while it was emptied", static widget => widget.ClearWidgetData());
        RaiseDidRefresh();
    }

    protected virtual void ClearWidgetData()
    {
    }

    /// <summary>Whoever calls it when bound, rather than when asked to draw, calls the base, too.</summary>
    protected virtual void SetWidgetData() => IsUndrawn = false;

    protected virtual void OnDidBindContext()
    {
    }

    /// <summary>The context can still be read.</summary>
    protected virtual void OnAboutToReleaseContext()
    {
    }

    /// <summary>One of <see cref="ReactiveFlags"/> changed. Override it to draw only what the bits name.</summary>
    protected virtual void HandleReactiveInt(int dirtyFlags) => RefreshAppearance();
}
