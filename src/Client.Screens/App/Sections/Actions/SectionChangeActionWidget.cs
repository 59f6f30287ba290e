namespace Vantro.Orvex.SectionChange;

/// <summary>
/// A button that leads to another part of the game. What it does comes from its data context, or from its own settings. While it can't
/// be done it is off, and a click tells why.
/// </summary>
public class SectionChangeActionWidget : Widget<IContextProperty<ISectionChangeAction>>
{
    [Stored] Button _button;
    [Stored] NotificationPipWidgetHelper _pipWidget;
    [Stored] CanvasGroup _canvasGroup;
    [Stored] float _canvasAlphaOnActionDisabled = 0.5f;
    [Stored(Optional = true)] SectionChangeAction? _defaultAction;

    /// <summary>The default action holds also where the context has one.</summary>
    [Stored] bool _overrideContext;
    [Stored] ShortcutKeybindHint _shortcutKeybindHint;
    [Stored] TooltipTrigger _reason;

    readonly LocaleTextContext _notOpen = new("section_not_open", "hud");
    readonly LocaleTextContext _notBuilt = new("section_not_built", "hud");
    readonly LocaleTextContext _isHere = new("section_is_here", "hud");

    // The action gets the context as it was bound.
    object _originalContext = null!;
    float _initialCanvasAlpha;

    ISectionChangeAction? Action => Context?.Property;

    protected override void OnCreated() => _initialCanvasAlpha = _canvasGroup.Alpha;

    public override void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        _originalContext = dataContext!;
        var property = dataContext as IContextProperty<ISectionChangeAction>;
        if (property != null)
        {
            if (property.Property == null || _overrideContext)
                property.Property = _defaultAction!;
        }
        else if (_defaultAction != null)
            property = ContextProperty.Select<ISectionChangeAction>(() => _defaultAction);

        if (property?.Property is { } action)
        {
            _pipWidget.PipType = action.GetPipType() ?? new PipTypeFilter();
            _shortcutKeybindHint.SetInputAction(action.InputAction);
        }

        base.BindDataContext(provider, (object?)property);
    }

    protected override void OnDidBindContext() => OnClick(_button, OnButton_Clicked);

    protected override void SetWidgetData()
    {
        var canExecute = Action?.CanExecute(_originalContext) == true;
        _button.Interactable = canExecute;
        _canvasGroup.Alpha = canExecute ? _initialCanvasAlpha : _canvasAlphaOnActionDisabled;
        _reason.Header = Action is not SectionChangeAction place ? _notOpen : place.SectionID.IsCurrent ? _isHere : place.IsBuilt ? _notOpen : _notBuilt;
        _reason.Enabled = !canExecute;
    }

    protected override void ClearWidgetData()
    {
    }

    void OnButton_Clicked() => Sections.WhenThere(() =>
    {
        if (Action is { } action && action.CanExecute(_originalContext))
            action.Execute(_originalContext);

        // Where only the camera moves, the menu stays open.
        if (this != null)
            RefreshAppearance();
    }, this);
}
