using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.UI;

/// <summary>A widget that is a part of a component instead of one of its own. It draws also while its owner is off.</summary>
[Serializable]
public abstract class SerializableWidget<T> : IWidget<T>
{
    [Stored] Behaviour _ownerComponent = null!;

    protected IDataContextProvider? m_provider;
    [AllowNull] protected T m_context;

    Action<IRefreshHandler>? _aboutToRefreshEventDelegates;
    Action<IRefreshHandler>? _didRefreshEventDelegates;

    public event Action<IRefreshHandler> AboutToRefreshEvent
    {
        add => _aboutToRefreshEventDelegates = _aboutToRefreshEventDelegates - value + value;
        remove => _aboutToRefreshEventDelegates -= value;
    }

    public event Action<IRefreshHandler> DidRefreshEvent
    {
        add => _didRefreshEventDelegates = _didRefreshEventDelegates - value + value;
        remove => _didRefreshEventDelegates -= value;
    }

    public SceneObject SceneObject => _ownerComponent.SceneObject;
    public Transform Transform => _ownerComponent.Transform;
    public bool Enabled { get => _ownerComponent.Enabled; set => _ownerComponent.Enabled = value; }
    public int InstanceId => _ownerComponent.InstanceId;
    public IDataContextProvider? DataProvider => m_provider;
    public T? Context => m_context;
    object? IDataContextReceiver.Context => m_context;

    public TComponent? GetComponent<TComponent>() where TComponent : class => _ownerComponent.GetComponent<TComponent>();

    public void BindDataContext(IDataContextProvider? provider, T? dataContext) => BindDataContext(provider, (object?)dataContext);

    public void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        if (dataContext is not T context)
            return;

        if (m_context is not null)
        {
            if (EqualityComparer<T>.Default.Equals(m_context, context))
            {
                OneByOne.Try(this, "when it got something to show", static widget => widget.OnDidBindContext());
                return;
            }

            ReleaseDataContext();
        }

        m_provider = provider;
        m_context = context;
        if (context is IReactiveObservable reactive)
            reactive.DirtyFlagsObservable.Subscribe(HandleReactiveInt);
        OneByOne.Try(this, "when it got something to show", static widget => widget.OnDidBindContext());
    }

    public void ReleaseDataContext()
    {
        if (m_context is not null)
        {
            OneByOne.Try(this, "when it was to let go of what it showed", static widget => widget.OnAboutToReleaseContext());
            if (m_context is IReactiveObservable reactive)
                reactive.DirtyFlagsObservable.Unsubscribe(HandleReactiveInt);
        }

        m_context = default;
        m_provider = null;
    }

    public void RefreshAppearance()
    {
        _aboutToRefreshEventDelegates?.Raise(this);
        if (m_context is not null)
            OneByOne.Try(this, "while it was drawn", static widget => widget.SetWidgetData());
        else
            OneByOne.Try(this, "while it was emptied", static widget => widget.ClearWidgetData());
        _didRefreshEventDelegates?.Raise(this);
    }

    protected virtual void ClearWidgetData()
    {
    }

    protected virtual void SetWidgetData()
    {
    }

    protected virtual void OnDidBindContext()
    {
    }

    protected virtual void OnAboutToReleaseContext()
    {
    }

    protected virtual void HandleReactiveInt(int dirtyFlags) => RefreshAppearance();

    protected virtual void HandleReactiveLong(long dirtyFlags) => RefreshAppearance();
}
