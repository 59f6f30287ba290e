using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Actions;

/// <summary>
/// One action of a thing: its name, a button that does it and one that does it at once, what it costs, takes and asks for. Whoever binds
/// it gets the clicks, if that is an <see cref="IActionHandler"/>. The words come from the settings, by the status of the action.
/// </summary>
public partial class ActionElementWidget : Widget<IActionData>, IDataContextProvider, IMutableSettingHolder<ActionLocaleSetting>, IMutableSettingHolder<ActionKeybindSetting>
{
    const int ActionIndex = 1;

    public enum UpdateType
    {
        Default, ToMaxValue
    }

    public delegate void GenericButtonDelegate(GenericButtonWidget button, ActionBehaviour requestedBehaviour);

    [Stored(Optional = true)] TextLocalizer? _name;
    [Stored(Optional = true)] GenericButtonWidget? _actionButton;
    [Stored(Optional = true)] GenericButtonWidget? _instantButton;
    [Stored(Optional = true)] TextLocalizer? _errorMessage;

    /// <summary>The main button's words, appearance and size come from the settings, not from its template.</summary>
    [Stored] bool _overrideTextAndAppearance = true;
    [Stored(Optional = true)] ActionLocaleSetting? _localeSetting;

    /// <summary>One for each tier of the action's job.</summary>
    [Stored(Optional = true)] ActionLocaleSetting?[]? _currentLocaleSettings;
    [Stored(Optional = true)] BaseListContainer? _requirementsList;

    /// <summary>Says how many of them are met; gone where there are none.</summary>
    [Stored(Optional = true)] RequirementCounterWidget? _requirementsCounter;
    [Stored(Optional = true)] BaseListContainer? _costsList;
    [Stored(Optional = true)] BaseListContainer? _materialCostList;
    [Stored(Optional = true)] Animator? _animator;
    [Stored] string _customActionLayerName = "";
    [Stored] ActionBehaviour _actionBehaviours = ActionBehaviour.Default | ActionBehaviour.RequestConfirmation;

    /// <summary>Added to what the state of the job asks for.</summary>
    [Stored] ActionBehaviour _instantBehaviours = ActionBehaviour.Instant | ActionBehaviour.Speedup | ActionBehaviour.RequestConfirmation;
    [Stored(Optional = true)] ShortcutKeybindHint? _shortcutKeybindHint;
    [Stored] UpdateType _refreshType;

    // The settings belong to all buttons, so each has copies to write into.
    readonly GenericButtonContext _defaultButtonContext = new();
    readonly GenericButtonContext _instantButtonContext = new();

    List<ResourceCostData> _resourceCostData = new(2);
    List<ResourceCostData> _materialCostData = new(4);
    IActionHandler? _actionHandler;
    ActionLocaleSetting? _currentActionSettings;
    ActionKeybindSetting? _currentKeybindSettings;
    ActionAnimatorInfo _animatorInfo;

    /// <summary>Raised before a click is sent.</summary>
    public News<GenericButtonDelegate> OnButtonClicked;

    /// <summary>What goes into the text id of the main button.</summary>
    public object[]? ButtonContextIdentifierParameters;

    /// <summary>Takes the clicks when nobody else does.</summary>
    public IFallbackActionHandler? FallbackActionHandler { get; set; }
    public ActionType ActionType => _currentActionSettings == null ? ActionType.Invalid : _currentActionSettings.ActionType;
    public UpdateType RefreshType => _refreshType;

    public ActionLocaleSetting? LocaleSettings
    {
        get => _currentActionSettings;
        set
        {
            _currentActionSettings = value != null ? value : GetActionLocaleSettings(null);
            if (_localeSetting == null)
                _localeSetting = value;
        }
    }

    ActionLocaleSetting? IMutableSettingHolder<ActionLocaleSetting>.Settings { get => LocaleSettings; set => LocaleSettings = value; }
    ActionKeybindSetting? IMutableSettingHolder<ActionKeybindSetting>.Settings { get => _currentKeybindSettings; set => _currentKeybindSettings = value; }

    protected override void OnStarted()
    {
        _animatorInfo = new ActionAnimatorInfo(_animator, _customActionLayerName);
        ValidateSettings();
        RefreshAppearance();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _animatorInfo = new ActionAnimatorInfo(_animator, _customActionLayerName);
        ShowStatus(EvaluateActionState());
        OnClick(_actionButton, OnActionClicked);
        OnClick(_instantButton, OnInstantClicked);
    }

    protected override void OnDisabled()
    {
        ShowStatus(ActionStatus.Unknown);
        _animatorInfo.Release();
    }

    /// <summary>A running job may say something else in each tier.</summary>
    public ActionLocaleSetting? GetActionLocaleSettings(ActionLocaleSetting? currentActionSettings)
    {
        var settings = currentActionSettings != null ? currentActionSettings : _localeSetting;
        if (_currentLocaleSettings is not { Length: > 0 } tiers || m_context?.GetActionJob(ActionType) is not { } job || job.Tier < 0 || job.Tier >= tiers.Length)
            return settings;

        var ofTier = tiers[job.Tier];
        return ofTier != null && ofTier.JobType == job.Type ? ofTier : settings;
    }

    /// <summary>What the thing and the feature agree on.</summary>
    public ActionStatus EvaluateActionState()
    {
        if (m_context == null || _currentActionSettings == null)
            return ActionStatus.Unknown;

        var status = m_context.GetActionStatus(ActionType);
        var generic = _actionHandler?.GetGenericActionStatus(m_context, ActionType, _currentActionSettings.SupportedBehaviours) ?? ActionStatus.Disabled;
        return generic == ActionStatus.Unknown ? status : status.PreferredAction(generic);
    }

    ActionLocaleSetting Settings => _currentActionSettings!;

    protected override void OnDidBindContext()
    {
        _animatorInfo.Rebind(_animator, true);
        if (!ValidateSettings())
            return;

        _actionHandler = DataProvider as IActionHandler;

        var status = EvaluateActionState();
        GetInstantButtonContext();
        BindActionButton(status);
        BindInstantButtonContext(m_context.GetInstantCost(ActionType), ActionType);
        CollectCosts();
        ShowCosts(status);
        ShowMessage(status);
        ShowRequirements();
        if (_shortcutKeybindHint != null)
            _shortcutKeybindHint.SetInputAction(_currentKeybindSettings == null ? null : _currentKeybindSettings.InputAction);
        ShowStatus(status);
    }

    protected override void OnAboutToReleaseContext()
    {
        foreach (var button in Buttons)
        {
            button.ReleaseDataContext();
            button.OverrideResourceContext(null);
        }

        foreach (var list in new[] { _requirementsList, _costsList, _materialCostList })
        {
            if (list != null)
                list.ClearContents();
        }

        _requirementsCounter.Drop();
        _resourceCostData.Clear();
        _materialCostData.Clear();
        _actionHandler = null;
        _animatorInfo.Release();
    }

    protected override void SetWidgetData()
    {
        if (!ValidateSettings())
            return;

        ShowName();
        var status = EvaluateActionState();
        ShowStatus(status);
        SetActionButton(status);
        SetInstantButton();
        ShowCosts(status);
        ShowMessage(status);
    }

    protected override void ClearWidgetData()
    {
        if (!ValidateSettings())
            return;

        ShowName();
        if (_actionButton == null)
            return;

        // Somebody may have an answer for a button without a thing.
        if (FallbackActionHandler != null)
        {
            _defaultButtonContext.ValueCopy(Settings.DefaultButtonContext);
            _defaultButtonContext.Interactable = FallbackActionHandler.CanRequestDefault(Settings.Domain, ActionType);
            if (FallbackActionHandler.WhyNoDefault(Settings.Domain, ActionType) is { } reason)
                _actionButton.SetOffReason(reason);
            _actionButton.BindDataContext(this, _defaultButtonContext);
            _actionButton.RefreshAppearance();
        }

        _actionButton.SemaphoreButtonListener.Interactable = FallbackActionHandler?.CanRequestDefault(Settings.Domain, ActionType) == true;
    }

    protected override void HandleReactiveInt(int dirtyFlags)
    {
        if (m_context == null || _currentActionSettings == null)
            return;

        if (Tells(dirtyFlags, ActionDataReactiveFlags.ActionCost))
            CollectCosts();
        if (Tells(dirtyFlags, ActionDataReactiveFlags.Requirements))
            ShowRequirements();
        base.HandleReactiveInt(dirtyFlags);
    }

    void ShowRequirements()
    {
        var requirements = m_context.GetRequirements(ActionType)?.ToList();
        Fill(_requirementsList, requirements);
        _requirementsCounter.SetShown(requirements is { Count: > 0 });
        _requirementsCounter.Present(this, requirements == null ? null : new RequirementList([.. requirements]));
    }

    bool Tells(int dirtyFlags, int flag) => (dirtyFlags & m_context.RemapReactiveFlag(flag)) != 0;

    bool ValidateSettings() => (_currentActionSettings = GetActionLocaleSettings(_currentActionSettings)) != null;

    void ShowName()
    {
        LocaleTextContext? name = null;
        if (_name != null && Settings.TryGetNameContext(false, false, ref name))
            _name.SetContext(name);
    }

    void ShowMessage(ActionStatus status)
    {
        if (_errorMessage == null)
            return;

        LocaleTextContext? message = null;
        var hasMessage = Settings.TryGetMessageContext(status, ref message) && !message.IsNullOrEmpty();
        if (hasMessage && status is ActionStatus.Disabled_Requirement or ActionStatus.Ready_Requirement)
            message = RequirementTexts.NameMissing(m_context.GetRequirements(ActionType)) ?? message;
        if (hasMessage)
            _errorMessage.SetContext(message);
        _errorMessage.SceneObject.SetActive(hasMessage);
        foreach (var button in Buttons)
            button.SetOffReason(hasMessage ? message : null);
    }

    void ShowStatus(ActionStatus status) => _animatorInfo.Enabled = _animatorInfo.TrySetStatus((int)status);

    /// <summary>Gathers them; with two lists, money and materials part.</summary>
    void CollectCosts()
    {
        var costs = m_context.GetActionCost(ActionType);
        if (_costsList != null && _materialCostList != null)
        {
            ResourcesUtilities.GenerateCostList(costs?.ToList(), ref _resourceCostData, ref _materialCostData);
            _resourceCostData.SortDefault();
            _materialCostData.SortDefault();
        }
        else if (costs is { Count: > 0 })
        {
            _resourceCostData = [.. costs];
        }
    }

    /// <summary>What can't go any further has no price.</summary>
    void ShowCosts(ActionStatus status)
    {
        var isOver = status == ActionStatus.Disabled_Maximum;
        Fill(_costsList, isOver ? [] : _resourceCostData);
        Fill(_materialCostList, isOver ? [] : _materialCostData);
    }

    void Fill<T>(BaseListContainer? list, List<T>? contents)
    {
        if (list != null)
            list.ClearAndGenerateContents(this, contents ?? []);
    }
}
