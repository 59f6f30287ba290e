/*
 * Follows the state of a provider with an animator, and stands between whoever binds it and the
 * other widgets on its object. Binding subscribes to the provider, hands it on with the context to
 * the neighbours, and listens to their clicks, which come out through its own OnClick; release
 * undoes this. The neighbours are looked up once and kept, so components added later aren't
 * noticed.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>
/// Puts the animator into the state that its provider is in, and is the one place where the widgets of its object get
/// their context and tell of clicks.
/// </summary>
public abstract class SwitchStateComponent<T> : Behaviour, IWidget, IClickableItem where T : struct, Enum
{
    /// <summary>
    /// The animator's parameter has to bear the full name of the enum type, namespace included.
    /// </summary>
    protected readonly int SwitchStateHash = NameHash.Of(typeof(T).FullName);

    [Stored] protected Animator _animator;
    [Stored] string _animatorLayerName = "";

    ISwitchState<T>? _provider;
    AnimatorLayerInfo _container;
    List<IWidget>? _neighbours;
    List<IClickableItem>? _clickableNeighbours;
    Action<IRefreshHandler>? _aboutToRefreshCanvasEventDelegates;
    Action<IRefreshHandler>? _didRefreshCanvasEventDelegates;

    public event Action<object>? OnClick;

    public event Action<IRefreshHandler> AboutToRefreshEvent
    {
        // Taking the handler out before adding it keeps it from being held twice.
        add => _aboutToRefreshCanvasEventDelegates = _aboutToRefreshCanvasEventDelegates - value + value;
        remove => _aboutToRefreshCanvasEventDelegates -= value;
    }

    public event Action<IRefreshHandler> DidRefreshEvent
    {
        add => _didRefreshCanvasEventDelegates = _didRefreshCanvasEventDelegates - value + value;
        remove => _didRefreshCanvasEventDelegates -= value;
    }

    public IDataContextProvider? DataProvider => _provider as IDataContextProvider;

    /// <summary>Empty, as the neighbours keep the context.</summary>
    public object? Context => null;

    /// <summary>
    /// GetComponents finds this component too. Left in, it would bind and release itself without
    /// end.
    /// </summary>
    List<IWidget> Neighbours => _neighbours ??= GetComponents<IWidget>().Where(widget => !ReferenceEquals(widget, this)).ToList();

    protected override void OnStarted() => _container = new AnimatorLayerInfo(_animator, _animatorLayerName, false);

    protected override void OnEnabled() => Listen(true);

    protected override void OnDisabled() => Listen(false);

    public void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        // Has to come before the field changes, or the former provider would go on calling this
        // component.
        Listen(false);
        // A provider without this kind of state becomes null here and leaves the animator alone,
        // while the neighbours still receive it.
        _provider = provider as ISwitchState<T>;
        Listen(true);
        foreach (var neighbour in Neighbours)
            neighbour.BindDataContext(provider, dataContext);

        _clickableNeighbours ??= GetComponents<IClickableItem>().Where(item => !ReferenceEquals(item, this)).ToList();
        foreach (var item in _clickableNeighbours)
        {
            // Rows are bound again without a release.
            item.OnClick -= RelayClick;
            item.OnClick += RelayClick;
        }
    }

    public void ReleaseDataContext()
    {
        Listen(false);
        foreach (var neighbour in Neighbours)
            neighbour.ReleaseDataContext();
        foreach (var item in _clickableNeighbours ?? [])
            item.OnClick -= RelayClick;
        // Cleared last, as Listen needs it to unsubscribe.
        _provider = null;
    }

    public void RefreshAppearance()
    {
        foreach (var neighbour in Neighbours)
            neighbour.RefreshAppearance();
    }

    public void RelayClick(object obj)
    {
        if (obj != null)
            OnClick?.Raise(obj);
    }

    public void SetSelection(bool isSelected)
    {
    }

    /// <summary>
    /// The animator gets the number behind the enum value, so renumbering the enum changes what it
    /// plays. A subclass may answer in another way.
    /// </summary>
    protected virtual void OnStateChanged(T state) => _animator.SetLayerParameter(_container, SwitchStateHash, Convert.ToInt32(state));

    void Listen(bool on)
    {
        if (_provider == null)
            return;
        // Binding and enabling both ask to listen. Unsubscribing first leaves one subscription,
        // whichever comes first and however often.
        _provider.OnStateChanged -= OnStateChanged;
        if (on)
            _provider.OnStateChanged += OnStateChanged;
    }
}
