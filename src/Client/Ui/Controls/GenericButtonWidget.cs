/*
 * Draws a button's texts, icon, cost, timer, progress bar and animator state from a bound context
 * or from what the template stores. OnCreated finds the animator, and OnEnabled rebinds it,
 * applies the elements one after another and ends with a refresh. Binding a context sets the texts
 * and binds the progress bar; SetWidgetData then copies the context's state into the animator info
 * and refreshes the inner widgets. Releasing the context releases those widgets too, while
 * disabling gives up the animator info and clears the resource data.
 */
namespace Vantro.Client.UI;

/// <summary>
/// The button of every screen. It shows its context; without one, what its template says; and code may replace each of
/// its elements. Of context and replacement the later has its way. Whatever the template leaves out is skipped.
/// </summary>
public partial class GenericButtonWidget : Widget<GenericButtonContext>, IReactiveObservable
{
    /// <summary>Draws replaced elements at the end of each frame without being asked.</summary>
    [Stored] bool _reactiveUpdate;
    [Stored] ButtonAppearanceType _defaultAppearanceType = ButtonAppearanceType.Primary;
    [Stored] ButtonLayoutType _defaultLayoutType = ButtonLayoutType.LabelOnly;
    [Stored] ButtonSize _defaultButtonSize = ButtonSize.Large;
    [Stored] bool _DefaultHasRibbon;
    [Stored(Optional = true)] string? _defaultActionIdentifier;

    /// <summary>The icon is a picture from the server.</summary>
    [Stored] bool _usePlatfromIcon;
    [Stored(Optional = true)] LocaleTextContext? _defaultTextContext;
    [Stored(Optional = true)] LocaleTextContext? _defaultAdditionalTextContext;
    [Stored(Optional = true)] LocaleTextContext? _defaultRibbonTextContext;
    [Stored(Optional = true)] TextLocalizer? _mainText;
    [Stored(Optional = true)] TextLocalizer? _additionalText;
    [Stored(Optional = true)] TextLocalizer? _ribbonText;
    [Stored(Optional = true)] TimerWidget? _timerWidget;
    [Stored(Optional = true)] ResourceWidget? _resourceWidget;
    [Stored(Optional = true)] ResourceCostWidget? _resourceCostWidget;
    [Stored(Optional = true)] ImageSelector? _actionIcon;
    [Stored(Optional = true)] ImageDownloader? _platformActionIcon;
    [Stored(Optional = true)] TooltipTrigger? _tooltip;
    [Stored(Optional = true)] Animator? _animator;
    [Stored] bool _defaultInteractableFlag = true;
    [Stored(Optional = true)] SemaphoreButtonListener? _semaphoreButtonListener;
    [Stored(Optional = true)] ProgressBarWidget? _progressBarWidget;

    /// <summary>A context never changes the main text.</summary>
    [Stored] bool _allowOnlyTextContextOverride;

    /// <summary>
    /// Made in OnCreated, rebound in OnEnabled and at each refresh, and released in OnDisabled. The
    /// values that the animator shows are written here instead of straight to the animator.
    /// </summary>
    ButtonAnimatorInfo _buttonAnimatorInfo;

    /// <summary>Carries the clicks, and whether the button can be pressed. It stays known when the button is gone: an answer that comes later clears its lock.</summary>
    public SemaphoreButtonListener SemaphoreButtonListener =>
        ReferenceEquals(_semaphoreButtonListener, null) ? _semaphoreButtonListener = GetComponent<SemaphoreButtonListener>()! : _semaphoreButtonListener;

    /// <inheritdoc cref="Button.ChangeMeaning"/>
    public void ChangeMeaning() => SemaphoreButtonListener.Button.ChangeMeaning();

    protected override void OnCreated()
    {
        // An animator set in the template wins; only without one is the button's own object
        // searched. That may find nothing, so the info can be made with null.
        if (_animator == null)
            _animator = GetComponent<Animator>();
        _buttonAnimatorInfo = new ButtonAnimatorInfo(_animator);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _buttonAnimatorInfo.Rebind(_animator, true);
        ApplyInteractable();
        ApplyText(_mainText, MainTextContext, ButtonElements.TextLabel);
        ApplyAppearance();
        ApplyLayout();
        ApplyButtonSize();
        ApplyText(_additionalText, AdditionalTextContext, ButtonElements.AdditionalText);
        ApplyRibbon();
        ApplyText(_ribbonText, RibbonTextContext, ButtonElements.Ribbon);
        ApplyIcon();
        ApplyTimer();
        SetResourceData();
        SetProgressBarData();
        // Comes after the elements have been applied. From here on a trigger of the observable,
        // such as the one in OnUpdate, reaches ReactiveEvent.
        Hear(_dirtyFlagsObservable, ReactiveEvent);

        // The context has the last word.
        RefreshAppearance();
    }

    protected override void OnUpdate()
    {
        if (_reactiveUpdate)
            _dirtyFlagsObservable.TriggerReactiveEvent();
    }

    protected override void OnDisabled()
    {
        // Counterpart of the Rebind in OnEnabled, which takes the animator up again when the
        // button comes back.
        _buttonAnimatorInfo.Release();
        ClearResourceData();
    }

    /// <summary>
    /// Asks whether the cost widget is on show, while HasCost asks the data. The two can differ,
    /// for instance when there is a cost but the template has no widget for it.
    /// </summary>
    public bool IsCostActive() => _resourceWidget != null && _resourceWidget.IsActiveAndEnabled;
    public bool HasCost() => _resourceData != null && HasGradedResource(_resourceData, out _);

    protected override void OnDidBindContext()
    {
        ShowTexts();
        // The bar gets its data here and not in SetWidgetData, which only refreshes it. New
        // progress data put into a bound context therefore needs a new binding.
        BindProgressBar();
        _buttonAnimatorInfo.HasRibbon = m_context.HasRibbon;
    }

    /// <summary>
    /// The inner widgets hold data that came with this context, so they let go together with it.
    /// </summary>
    protected override void OnAboutToReleaseContext()
    {
        Release(_timerWidget);
        Release(_resourceWidget);
        Release(_progressBarWidget);
    }

    protected override void SetWidgetData()
    {
        _buttonAnimatorInfo.Rebind(_animator, true);
        _buttonAnimatorInfo.AppearanceType = m_context.AppearanceType;
        _buttonAnimatorInfo.LayoutType = m_context.LayoutType;
        _buttonAnimatorInfo.DoCallout = m_context.DoCallout;
        _buttonAnimatorInfo.HasRibbon = m_context.HasRibbon;
        // The one animator value here that comes from the button itself and not from the context.
        _buttonAnimatorInfo.TimerTier = JobTier;
        Refresh(_timerWidget);
        ExplainWhenOff();
        Refresh(_resourceWidget);
        ShowIcon(m_context.ActionIconIdentifier);
        ShowIconsWhen(m_context.OverrideIconConfiguration);
        ShowTexts();
        if (SemaphoreButtonListener != null)
            SemaphoreButtonListener.Interactable = m_context.Interactable;
        Refresh(_progressBarWidget);
    }

    /// <summary>
    /// Runs on binding and again on each refresh, so changed texts in the same context show after a
    /// refresh.
    /// </summary>
    void ShowTexts()
    {
        if (!_allowOnlyTextContextOverride)
            Show(_mainText, m_context.MainTextContext);
        Show(_additionalText, m_context.AdditionalTextContext);
        Show(_ribbonText, m_context.RibbonTextContext);
    }

    /// <summary>A button that can't be pressed says why, if it has something to say.</summary>
    void ExplainWhenOff()
    {
        if (_tooltip == null)
            return;

        // An empty header becomes null even while the button can be pressed. The test below then
        // needs only a null check: with an empty header and a filled description the tooltip is on
        // when the button is off; with both empty it stays off.
        if (LocaleTextContext.IsNullOrEmpty(_tooltip.Header))
            _tooltip.Header = null;
        _tooltip.Enabled = !Interactable && (_tooltip.Header != null || !LocaleTextContext.IsNullOrEmpty(_tooltip.Description));
    }

    /// <summary>
    /// Only one of the two icons gets the identifier. If the downloaded picture is wanted but the
    /// template has no downloader, the local icon takes it. The downloader gets an empty text in
    /// place of null, the local icon gets null itself.
    /// </summary>
    void ShowIcon(string? identifier)
    {
        if (_usePlatfromIcon && _platformActionIcon != null)
            _platformActionIcon.SetLiveOpsImageID(identifier ?? "", true, false);
        else if (_actionIcon != null)
            _actionIcon.Identifier = identifier;
    }

    void ShowIconsWhen(bool wanted)
    {
        // Same choice as in ShowIcon, so the icon that got the identifier is the one shown. At
        // most one is on: wanted with a downloader shows that and hides the local icon; not wanted
        // hides both.
        var downloaded = _usePlatfromIcon && _platformActionIcon != null;
        if (_platformActionIcon != null)
            _platformActionIcon.SceneObject.SetActive(wanted && downloaded);
        if (_actionIcon != null)
            _actionIcon.SceneObject.SetActive(wanted && !downloaded);
    }

    void BindProgressBar()
    {
        if (_progressBarWidget == null)
            return;

        // Without progress data the bar is hidden, and null is still bound so that it doesn't keep
        // the data of an earlier context.
        _progressBarWidget.SceneObject.SetActive(m_context.ProgressData != null);
        _progressBarWidget.BindDataContext(DataProvider, m_context.ProgressData);
    }

    /// <summary>
    /// A missing text leaves the label as it is, so a context can't blank a label by leaving its
    /// text out.
    /// </summary>
    static void Show(TextLocalizer? label, LocaleTextContext? text)
    {
        if (label != null && text != null)
            label.SetContext(text);
    }

    static void Refresh(Widget? widget)
    {
        if (widget != null)
            widget.RefreshAppearance();
    }

    static void Release(Widget? widget)
    {
        if (widget != null)
            widget.ReleaseDataContext();
    }
}
