/*
 * Connects one view to the selection of its list. BindDataContext hands the context to the
 * receivers, finds the select handler, reads whether the view's index is selected and then listens
 * for changes. Clicks go to that handler, and its event comes back to refresh the cached state and
 * the animator. The index has to be set before binding, because the selection is read by it and
 * UpdateInstanceIdentifier does not read it again.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>A view that can be selected. It passes its clicks to the list that it belongs to, and shows whether it is chosen.</summary>
public class SelectableDisplayElement : UiBehaviour, IDataContextReceiver
{
    const int NoIdentifier = -1;
    static readonly int SelectedHash = NameHash.Of("Selected");
    static readonly int PositionStyleHash = NameHash.Of("PositionStyle");

    [Stored(Optional = true)] Button? _button;
    [Stored(Optional = true)] Button? _secondaryButton;

    /// <summary>Carries the index in the list.</summary>
    [Stored(Optional = true)] ButtonIdentifier? _identifier;
    [Stored(Optional = true)] Component[] _selectedBindList = [];
    [Stored] BindingBehaviour _binding;

    /// <summary>More than one lets rows take turns in how they look.</summary>
    [Stored] int _numberOfPositionStyles = 1;

    List<IDataContextReceiver>? _receivers;
    IDataContextProvider? _provider;
    ICarouselSelectHandler? _selectHandler;
    Animator? _selectableAnimator;
    object? _context;
    /// <summary>
    /// Read from the handler by index, so it stays false in a view without an identifier.
    /// </summary>
    bool _isSelected;

    public IDataContextProvider? DataProvider => _provider;
    public object? Context => _context;
    public bool IsSelected => _isSelected;
    public long InstanceIdentifier => _identifier != null ? _identifier.InstanceIdentifier : NoIdentifier;

    protected override void OnCreated()
    {
        if (_button == null)
            _button = GetComponent<Button>();
        if (_identifier == null)
            _identifier = GetComponent<ButtonIdentifier>();
        _selectableAnimator = GetComponent<Animator>();
    }

    protected override void OnEnabled()
    {
        ShowState();
        OnClick(_button, OnButtonClick);
        OnClick(_secondaryButton, OnElementActionButtonClick);
    }

    protected override void OnDestroyed() => ReleaseDataContext();

    public void UpdateInstanceIdentifier(int newInstanceId)
    {
        if (_identifier != null)
            _identifier.InstanceIdentifier = newInstanceId;
        ShowState();
    }

    public void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        // Another list may have it now.
        if (_selectHandler != null)
            _selectHandler.SelectedElementChangedEvent -= SelectedElementChangedEventHandler;
        (_provider, _context) = (provider, dataContext);
        foreach (var receiver in Receivers())
        {
            // Lets go of what the receiver showed before, since a view can be bound again to
            // another item.
            receiver.ReleaseDataContext();
            receiver.BindDataContext(provider, dataContext);
            if (_binding == BindingBehaviour.StopOnFirstBind && receiver.Context != null)
                break;
        }

        // A list that passes itself as provider is found directly. When it passes on the provider
        // of its items instead, the handler is looked for among the parents, even inactive ones.
        _selectHandler = provider as ICarouselSelectHandler ?? GetComponentInParent<ICarouselSelectHandler>(includeInactive: true);
        if (_selectHandler == null)
            return;

        ReadSelection();
        ShowState();
        // Together with the removal at the top, this keeps a view to one subscription however
        // often it is bound.
        _selectHandler.SelectedElementChangedEvent += SelectedElementChangedEventHandler;
    }

    public void ReleaseDataContext()
    {
        _receivers?.ForEach(static receiver => receiver.ReleaseDataContext());
        if (_selectHandler != null)
            _selectHandler.SelectedElementChangedEvent -= SelectedElementChangedEventHandler;
        _provider = null;
        _context = null;
        _isSelected = false;
    }

    /// <summary>
    /// Gathered once and kept, so receivers added later are not seen. When all components are
    /// searched, the view itself is left out, or binding would call itself without end.
    /// </summary>
    List<IDataContextReceiver> Receivers() => _receivers ??= _binding == BindingBehaviour.BindSelectedOnly
        ? [.. _selectedBindList.OfType<IDataContextReceiver>()]
        : GetComponents<IDataContextReceiver>().FindAll(receiver => !ReferenceEquals(receiver, this));

    void OnButtonClick()
    {
        if (_selectHandler == null)
            return;

        // Without an index the handler gets the view itself and looks it up by its context.
        if (InstanceIdentifier >= 0)
            _selectHandler.RequestSelect((int)InstanceIdentifier, simulated: false);
        else
            _selectHandler.RequestSelect(this, simulated: false);
    }

    void OnElementActionButtonClick()
    {
        if (_selectHandler != null && InstanceIdentifier >= 0)
            _selectHandler.ElementAction((int)InstanceIdentifier);
    }

    void SelectedElementChangedEventHandler(int index, object? item)
    {
        ReadSelection();
        ShowState();
    }

    void ReadSelection()
    {
        if (_identifier != null && _selectHandler != null)
            _isSelected = _selectHandler.IsIndexSelected((int)InstanceIdentifier);
    }

    void ShowState()
    {
        if (_selectableAnimator == null)
            return;

        _selectableAnimator.SetBoolSafe(SelectedHash, _isSelected);
        // With 3 styles, indices 0 to 4 give 0, 1, 2, 0, 1. The number of styles must not be 0, as
        // the remainder would throw.
        if (_identifier != null)
            _selectableAnimator.SetIntegerSafe(PositionStyleHash, (int)(InstanceIdentifier % _numberOfPositionStyles));
    }
}
