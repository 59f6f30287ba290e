/*
 * Lets code put its own values over the defaults of a button. Each value is read through a
 * property that prefers the override and falls back to the default, so removing an override is
 * enough to get the default back. The Override methods store a value and mostly put it on the
 * animator or the child widgets at once, while the plain setters and most Clear methods only mark
 * a flag or release a widget. ReactiveEvent is the full redraw and reads the same properties, so
 * both paths come to the same values. Resources have a path of their own, which may also switch
 * the layout.
 */
using System;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.UI;

/// <summary>What code may replace on a button, whatever its template and its context say.</summary>
public partial class GenericButtonWidget
{
    /// <summary>What changed, among the button's own values.</summary>
    public static class ButtonElements
    {
        /// <summary>
        /// The bits equal those of the context, so a flag means the same element in both
        /// observables.
        /// </summary>
        public const int Appearance = GenericButtonContext.Elements.Appearance;
        public const int TextLabel = GenericButtonContext.Elements.TextLabel;
        public const int Timer = GenericButtonContext.Elements.Timer;
        public const int Resources = GenericButtonContext.Elements.Resources;
        public const int Icon = GenericButtonContext.Elements.Icon;
        public const int State = GenericButtonContext.Elements.State;
        public const int DoCallout = GenericButtonContext.Elements.DoCallout;
        public const int AdditionalText = GenericButtonContext.Elements.AdditionalText;
        public const int Layout = GenericButtonContext.Elements.Layout;
        public const int Ribbon = GenericButtonContext.Elements.Ribbon;
        public const int Everything = GenericButtonContext.Elements.Everything;
    }

    /// <summary>
    /// Lies below any real tier. JobTier accepts an override from 0 upwards, so 0 is an override
    /// and not the lack of one.
    /// </summary>
    const int NoOverride = -1;

    /// <summary>
    /// Separate from the observable of the context: this one records changes to the button's own
    /// values.
    /// </summary>
    readonly DirtyFlagsObservable _dirtyFlagsObservable = new(false);
    LocaleTextContext? _portraitTextContext;
    ResourceData? _resourceData;
    ResourceCostData? _resourceCostData;
    ITimerData? _timerData;
    bool _doCallout;
    LocaleTextContext? _overrideTextContext;
    LocaleTextContext? _overrideAdditionalTextContext;
    LocaleTextContext? _overrideRibbonTextContext;
    /// <summary>
    /// Unknown stands for no override, here and for the layout and size below.
    /// </summary>
    ButtonAppearanceType _overrideAppearanceType = ButtonAppearanceType.Unknown;
    ButtonLayoutType _overrideLayoutType = ButtonLayoutType.Unknown;
    ButtonSize _overrideButtonSize = ButtonSize.Unknown;
    /// <summary>
    /// Nullable, because false must be able to override a default of true; only null means that
    /// nothing was set. The same goes for _overrideInteractable.
    /// </summary>
    bool? _overrideHasRibbon;
    string? _overrideIconIdentifier;
    bool? _overrideInteractable;
    int _overrideJobTier = NoOverride;

    public DirtyFlagsObservable DirtyFlagsObservable => _dirtyFlagsObservable;

    /// <summary>
    /// An override of Unknown never wins, so passing Unknown to OverrideAppearance is a way to
    /// return to the default.
    /// </summary>
    public ButtonAppearanceType AppearanceType => _overrideAppearanceType != ButtonAppearanceType.Unknown ? _overrideAppearanceType : _defaultAppearanceType;
    public ButtonLayoutType LayoutType => _overrideLayoutType != ButtonLayoutType.Unknown ? _overrideLayoutType : _defaultLayoutType;
    public ButtonSize ButtonSize => _overrideButtonSize != ButtonSize.Unknown ? _overrideButtonSize : _defaultButtonSize;
    public bool HasRibbon => _overrideHasRibbon ?? _DefaultHasRibbon;
    public bool Interactable => _overrideInteractable ?? _defaultInteractableFlag;
    public LocaleTextContext? MainTextContext => _overrideTextContext ?? _defaultTextContext;
    public LocaleTextContext? AdditionalTextContext => _overrideAdditionalTextContext ?? _defaultAdditionalTextContext;
    public LocaleTextContext? RibbonTextContext => _overrideRibbonTextContext ?? _defaultRibbonTextContext;
    public string? ActionIconIdentifier => _overrideIconIdentifier ?? _defaultActionIdentifier;
    /// <summary>
    /// The order is the override, then the tier of the context, then 0. With no override and a
    /// context of tier 2 the result is 2; with no context either it is 0.
    /// </summary>
    public int JobTier => _overrideJobTier >= 0 ? _overrideJobTier : m_context?.JobTier ?? 0;
    public ITimerData? TimerData => _timerData;
    public LocaleTextContext? MainTextPortraitContext { get => _portraitTextContext; set => _portraitTextContext = value; }

    /// <summary>
    /// Setting it only stores and marks; the timer widget gets it with the next ReactiveEvent.
    /// OverrideITimerDataContext binds it at once.
    /// </summary>
    public ITimerData? ITimerDataContext
    {
        get => _timerData;
        set
        {
            if (ReferenceEquals(_timerData, value))
                return;
            _timerData = value;
            Mark(ButtonElements.Timer);
        }
    }

    /// <summary>
    /// Setting it only exchanges the data and marks; OverrideResourceContext also picks the layout
    /// and binds the widgets.
    /// </summary>
    public ResourceData? ResourceData { get => _resourceData; set => ResourceData.Exchange(ref _resourceData, value, MarkResourcesDirty); }

    public bool DoCallout
    {
        get => _doCallout;
        set
        {
            if (_doCallout == value)
                return;
            _doCallout = value;
            Mark(ButtonElements.DoCallout);
        }
    }

    public void OverrideAppearance(ButtonAppearanceType appearanceType)
    {
        _overrideAppearanceType = appearanceType;
        // Applies the property and not the argument, so Unknown puts the default on the animator.
        ApplyAppearance();
    }

    public void OverrideLayout(ButtonLayoutType layoutType)
    {
        _overrideLayoutType = layoutType;
        ApplyLayout();
    }

    public void OverrideButtonSize(ButtonSize buttonSize)
    {
        _overrideButtonSize = buttonSize;
        ApplyButtonSize();
    }

    /// <summary>
    /// Null takes the override off, and the label shows the default text at once. The additional
    /// and ribbon texts work the same way.
    /// </summary>
    public void OverrideTextContext(LocaleTextContext? textContext)
    {
        _overrideTextContext = textContext;
        ApplyText(_mainText, MainTextContext, ButtonElements.TextLabel);
    }

    public void OverrideAdditionalTextContext(LocaleTextContext? textContext)
    {
        _overrideAdditionalTextContext = textContext;
        ApplyText(_additionalText, AdditionalTextContext, ButtonElements.AdditionalText);
    }

    public void OverrideRibbonTextContext(LocaleTextContext? textContext)
    {
        _overrideRibbonTextContext = textContext;
        ApplyText(_ribbonText, RibbonTextContext, ButtonElements.Ribbon);
    }

    public void OverrideHasRibbon(bool hasRibbon)
    {
        _overrideHasRibbon = hasRibbon;
        ApplyRibbon();
    }

    public void OverrideIconIdentifier(string? iconIdentifier)
    {
        _overrideIconIdentifier = iconIdentifier;
        ApplyIcon();
    }

    public void OverrideInteractable(bool interactable)
    {
        _overrideInteractable = interactable;
        ApplyInteractable();
    }

    /// <summary>What a click on it says while it is off, if its template has an <see cref="OffReason"/>.</summary>
    /// <param name="wayOut">What the click does instead, where the player can do something about it. Whoever only rests the mouse there still reads the reason.</param>
    public void SetOffReason(LocaleTextContext? reason, LocaleTextContext? details = null, Action? wayOut = null)
    {
        // A button without an OffReason component ignores the call. All three values are written
        // together, so leaving out the details or the way out also clears the earlier ones.
        if (GetComponent<OffReason>() is { } teller)
            (teller.Header, teller.Description, teller.WayOut) = (reason, details, wayOut);
    }

    public void OverrideITimerDataContext(ITimerData? timerData)
    {
        // Writes the field and not the property, whose check would skip the same object; here the
        // same timer is bound and refreshed again.
        _timerData = timerData;
        ApplyTimer();
    }

    public void OverrideResourceContext(ResourceData? resourceData)
    {
        // The data must be exchanged first, as SetResourceData reads the field that this sets.
        ResourceData = resourceData;
        SetResourceData();
    }

    public void OverrideJobTier(int jobTier)
    {
        _overrideJobTier = jobTier;
        _buttonAnimatorInfo.TimerTier = jobTier;
    }

    /// <summary>What replaces it stays for the next time.</summary>
    public void ClearAppearanceType()
    {
        // Only the animator goes to Unknown. AppearanceType still gives the override or the
        // default, and ReactiveEvent writes it back.
        _buttonAnimatorInfo.AppearanceType = ButtonAppearanceType.Unknown;
        Mark(ButtonElements.Appearance);
    }

    /// <inheritdoc cref="ClearAppearanceType"/>
    public void ClearLayoutType()
    {
        _buttonAnimatorInfo.LayoutType = ButtonLayoutType.Unknown;
        Mark(ButtonElements.Layout);
    }

    public void ClearButtonSize() => _overrideButtonSize = ButtonSize.Unknown;

    /// <summary>
    /// Sets no flag. HasRibbon falls back to the default from now on, and the animator gets that
    /// when ReactiveEvent next runs.
    /// </summary>
    public void ClearHasRibbon() => _overrideHasRibbon = null;

    /// <summary>Forgets what goes into the text, and leaves the text.</summary>
    public void ClearTextContext()
    {
        // Works on whichever text is in force, so without an override it is the default text that
        // loses its parameters.
        MainTextContext?.ClearParams();
        Mark(ButtonElements.TextLabel);
    }

    public void ClearAdditionTextContext()
    {
        // Leaves the label as it is for now; ReactiveEvent then shows the default text.
        _overrideAdditionalTextContext = null;
        Mark(ButtonElements.AdditionalText);
    }

    public void ClearRibbonTextContext()
    {
        _overrideRibbonTextContext = null;
        Mark(ButtonElements.Ribbon);
    }

    public void ClearIconIdentifier()
    {
        _overrideIconIdentifier = null;
        Mark(ButtonElements.Icon);
    }

    public void ClearInteractable()
    {
        _overrideInteractable = null;
        Mark(ButtonElements.State);
    }

    public void ClearTimerContext()
    {
        // Only the widget lets go of the timer. _timerData stays, so ReactiveEvent binds it again;
        // pass null to OverrideITimerDataContext to drop it.
        Release(_timerWidget);
        Mark(ButtonElements.Timer);
    }

    public void ClearResourceData()
    {
        // Either widget may be showing the cost, depending on whether it is graded, so both are
        // released. _resourceData itself stays.
        Release(_resourceWidget);
        Release(_resourceCostWidget);
        Mark(ButtonElements.Resources);
    }

    public void ImmediatelyFireReactiveEvent() => _dirtyFlagsObservable.TriggerReactiveEvent();

    /// <summary>Whatever changed, the whole button is drawn anew from its own values.</summary>
    void ReactiveEvent(int flags)
    {
        _buttonAnimatorInfo.AppearanceType = AppearanceType;
        _buttonAnimatorInfo.LayoutType = LayoutType;
        _buttonAnimatorInfo.TimerTier = JobTier;
        // The timer widget gets no provider here, while the resource widget below gets that of the
        // button.
        Bind(_timerWidget, null, _timerData);
        Refresh(_timerWidget);
        ShowIcon(ActionIconIdentifier);
        Show(_mainText, MainTextContext);
        Show(_additionalText, AdditionalTextContext);
        _buttonAnimatorInfo.HasRibbon = HasRibbon;
        Show(_ribbonText, RibbonTextContext);
        Bind(_resourceWidget, DataProvider, _resourceData);
        Refresh(_resourceWidget);
        if (SemaphoreButtonListener != null)
            SemaphoreButtonListener.Interactable = Interactable;
    }

    void ApplyAppearance()
    {
        _buttonAnimatorInfo.AppearanceType = AppearanceType;
        Mark(ButtonElements.Appearance);
    }

    void ApplyLayout()
    {
        _buttonAnimatorInfo.LayoutType = LayoutType;
        Mark(ButtonElements.Layout);
    }

    /// <summary>
    /// Goes straight to the animator and sets no flag, as does ApplyRibbon.
    /// </summary>
    void ApplyButtonSize() => _buttonAnimatorInfo.ButtonSize = ButtonSize;

    void ApplyRibbon() => _buttonAnimatorInfo.HasRibbon = HasRibbon;

    void ApplyText(TextLocalizer? label, LocaleTextContext? text, int element)
    {
        Show(label, text);
        Mark(element);
    }

    void ApplyIcon()
    {
        // An empty identifier leaves the current icon standing, but the element is marked all the
        // same.
        if (!string.IsNullOrEmpty(ActionIconIdentifier))
            ShowIcon(ActionIconIdentifier);
        Mark(ButtonElements.Icon);
    }

    void ApplyInteractable()
    {
        if (SemaphoreButtonListener != null)
            SemaphoreButtonListener.Interactable = Interactable;
        // Why it was off is no longer true, and would take the next press.
        if (Interactable && GetComponent<OffReason>() is { } teller)
            teller.TakeBack();
        Mark(ButtonElements.State);
    }

    void ApplyTimer()
    {
        Exchange(_timerWidget, _timerData);
        Mark(ButtonElements.Timer);
    }

    void SetProgressBarData()
    {
        // The progress bar is bound only while there is a context; the timer is marked in either
        // case.
        if (m_context != null)
            BindProgressBar();
        Mark(ButtonElements.Timer);
    }

    /// <summary>Resources that come in grades are shown against what the player owns, in a layout of their own.</summary>
    void SetResourceData()
    {
        // Without the plain resource widget or without data no layout is switched and nothing is
        // bound; only the mark is set.
        if (_resourceWidget != null && _resourceData != null)
        {
            if (HasGradedResource(_resourceData, out var owned))
            {
                // Pairs the cost with the amount owned, which the graded widget needs in order to
                // compare them.
                _resourceCostData = new ResourceCostData(_resourceData, owned);
                // A LabelAndCost button becomes LabelAndGradedCost here. If the next cost has no
                // grade, the other branch turns it back.
                SwitchLayout(ToGraded(LayoutType));
                Exchange(_resourceCostWidget, _resourceCostData);
            }
            else
            {
                SwitchLayout(ToPlain(LayoutType));
                Exchange(_resourceWidget, _resourceData);
            }
        }

        Mark(ButtonElements.Resources);

        // A switch is stored as a layout override, so it outlasts this call and takes the place of
        // one set before. The check avoids creating an override when the layout already fits:
        // LabelOnly maps to itself and stays untouched.
        void SwitchLayout(ButtonLayoutType layout)
        {
            if (layout != LayoutType)
                OverrideLayout(layout);
        }
    }

    /// <summary>
    /// All three must hold: the player has an entry for the resource, the template has the graded
    /// widget, and the grade is above 0. A cost of grade 0 is shown the plain way. The lookup runs
    /// first, so owned may be filled even when the result is false.
    /// </summary>
    bool HasGradedResource(ResourceData resource, [NotNullWhen(true)] out ResourceData? owned) =>
        PlayerResourcesManager.Instance.TryGetOwnedResourceByID(resource.ID, out owned) && _resourceCostWidget != null && resource.Grade.CurrentValue > 0;

    /// <summary>
    /// Layouts that show no cost, or are graded already, come back unchanged.
    /// </summary>
    static ButtonLayoutType ToGraded(ButtonLayoutType layout) => layout switch
    {
        ButtonLayoutType.IconLabelCost => ButtonLayoutType.IconLabelGradedCost,
        ButtonLayoutType.CostOnly => ButtonLayoutType.GradedCostOnly,
        ButtonLayoutType.LabelAndCost => ButtonLayoutType.LabelAndGradedCost,
        _ => layout,
    };

    /// <summary>
    /// The reverse of ToGraded. A pair added there needs its counterpart here, or the button would
    /// keep the graded layout after a change to a plain cost.
    /// </summary>
    static ButtonLayoutType ToPlain(ButtonLayoutType layout) => layout switch
    {
        ButtonLayoutType.IconLabelGradedCost => ButtonLayoutType.IconLabelCost,
        ButtonLayoutType.GradedCostOnly => ButtonLayoutType.CostOnly,
        ButtonLayoutType.LabelAndGradedCost => ButtonLayoutType.LabelAndCost,
        _ => layout,
    };

    /// <summary>The button may be seen: what it showed until now must not stay.</summary>
    void Exchange(Widget? widget, object? context)
    {
        // Binding is followed by a refresh at once instead of waiting for the next redraw.
        Bind(widget, DataProvider, context);
        Refresh(widget);
    }

    static void Bind(Widget? widget, IDataContextProvider? provider, object? context)
    {
        // Child widgets may be absent from a template, so a missing one is skipped and callers
        // needn't check.
        if (widget != null)
            widget.BindDataContext(provider, context);
    }

    /// <summary>
    /// The callback given to ResourceData.Exchange, so a change inside the cost marks the button
    /// without the setter being called again.
    /// </summary>
    void MarkResourcesDirty() => Mark(ButtonElements.Resources);

    /// <summary>
    /// Only records the change. ImmediatelyFireReactiveEvent triggers the event without further
    /// waiting.
    /// </summary>
    void Mark(int element) => _dirtyFlagsObservable.SetFlag(element);
}
