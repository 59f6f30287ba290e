/*
 * Shows one station module's level, its name and whether it can be built or upgraded.
 * SetWidgetData runs the refresh: it fills the level text, then UpdateUpgradeAvailableState picks
 * the animator's state and, for a newly bound module, sets the name. UpdateQuiet combines that
 * state with the button's own, so it is called both from the refresh and from the button's
 * StateChanged event. A click goes to StarbaseManager.Tap.
 */
namespace Vantro.Orvex.Starbase;

/// <summary>A module's level, and whether it can rise.</summary>
public class StationFloatyDetailsWidget : Widget<ModuleData>
{
    static readonly int StateHash = NameHash.Of("State");
    static readonly int IsQuietHash = NameHash.Of("IsQuiet");
    static readonly int ShowTriggerHash = NameHash.Of("ShowTrigger");

    // "State" of the animator.
    const int Nothing = 0;
    const int CanBeBuilt = 1;
    const int CanRise = 2;
    const int TooExpensive = 4;

    [Stored] TextLocalizer _levelLabel;
    [Stored] Animator _animator;
    [Stored] SemaphoreButtonListener _button;
    [Stored] Hint _name;

    /// <summary>Holds the name where it can be read all the time.</summary>
    [Stored] CanvasGroup _plate;
    [Stored] TextLocalizer _moduleName;
    [Stored] TutorialUIComponent _tutorialUiComponent;

    // One box for ever: a label that is drawn often allocates nothing.
    readonly BoxedInt _boxedCurrentLevel = new();
    object[]? _textParamenters;
    int _state;
    Selectable? _control;

    /// <summary>Whose name the mouse reads.</summary>
    ModuleData? _named;

    /// <summary>On the screen.</summary>
    public Rect NameArea => _plate.UiTransform!.ScreenRect;

    public bool IsNameShown
    {
        get => _plate.Alpha > 0;
        set => (_plate.Alpha, _plate.BlocksRaycasts) = (value ? 1 : 0, value);
    }

    /// <summary>
    /// False while no module is bound, since null doesn't equal EXTERIOR.
    /// </summary>
    bool IsOutside => m_context?.Section == StarbaseModuleSection.EXTERIOR;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Hear(_button.onClick, OnClicked);
        _control = _button.GetComponent<Selectable>();
        if (_control != null)
            _control.StateChanged += UpdateQuiet;
    }

    protected override void OnDisabled()
    {
        if (_control != null)
            _control.StateChanged -= UpdateQuiet;
    }

    /// <summary>
    /// Level, build status and cost are what the text and the animator's state are worked out from.
    /// </summary>
    protected override int ReactiveFlags => ModuleData.DirtyFlagsConsts.Level | ModuleData.DirtyFlagsConsts.BuildStatus | ModuleData.DirtyFlagsConsts.ActionCost;

    protected override void SetWidgetData()
    {
        _textParamenters ??= [_boxedCurrentLevel];
        if (m_context.CurrentStatus != BuildStatus.ReadyToBuild)
        {
            // The array keeps the same box, so a rise from 4 to 5 changes only the number inside
            // it; SetDirty tells the label. An unchanged level skips this.
            if (_boxedCurrentLevel.IntValue != m_context.CurrentLevel)
            {
                _boxedCurrentLevel.IntValue = m_context.CurrentLevel;
                _levelLabel.SetDirty();
            }

            _levelLabel.SetTextParameters(_textParamenters);
        }

        UpdateUpgradeAvailableState();
        _tutorialUiComponent.TutorialId = TutorialManager.Instance.GetModuleUIID(m_context.ModuleID);
        _animator.SetTriggerSafe(ShowTriggerHash);
    }

    void UpdateUpgradeAvailableState()
    {
        // The order of the tests matters: cost is looked at only when the requirements are met. A
        // module at that status whose costs can't all be paid gets TooExpensive, 4; one still
        // upgrading gets Nothing, 0.
        _state = m_context.CurrentStatus == BuildStatus.ReadyToBuild ? CanBeBuilt
            : m_context.CurrentStatus != BuildStatus.UpgradeAvailable_Requirements_Met ? Nothing
            : m_context.CanAffordAllUpgradeCosts() ? CanRise
            : TooExpensive;
        _animator.SetIntegerSafe(StateHash, _state);
        // The name depends only on the module, so a change of level or cost doesn't set it again.
        if (_named != m_context)
        {
            _named = m_context;
            _name.Enabled = IsOutside;
            _plate.SceneObject.SetActive(m_context.IsAllianceModule);
            _moduleName.SetIdentifierParams(m_context.ModuleID);
            _name.Words = new LocaleTextContext("starbase_module_{0}_name", "starbase_modules") { IdentifierParameters = [m_context.ModuleID] };
        }

        // _state may have changed while the button did not, so the quiet flag is worked out again
        // here.
        UpdateQuiet(_control != null ? _control.State : SelectableState.Normal);
    }

    void UpdateQuiet(SelectableState control) =>
        _animator.SetBoolSafe(IsQuietHash, _state == Nothing && control == SelectableState.Normal && IsOutside);

    void OnClicked()
    {
        if (m_context != null)
            StarbaseManager.Instance.Tap(m_context, fromMainFloaty: false);
    }
}
