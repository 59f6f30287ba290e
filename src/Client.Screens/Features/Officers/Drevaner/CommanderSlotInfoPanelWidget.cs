namespace Vantro.Orvex.Drevaner;

/// <summary>What a seat holds: nobody, somebody who could come and for how long, or somebody who is here and for how long they have to stay.</summary>
public class CommanderSlotInfoPanelWidget : Widget<CommanderTileContext>
{
    public const int SLOT_EMPTY = 0;

    /// <summary>Placed, but not confirmed.</summary>
    public const int SLOT_ASSIGNED = 1;
    public const int SLOT_CONFIRMED = 2;
    public const int SLOT_CONFIRMED_W_TIMER = 3;

    static readonly int s_state = NameHash.Of("State");

    [Stored] DrevanerTalentPanelWidget _drevanerTalentPanel;
    [Stored] GenericButtonWidget _removeCommanderButton;
    [Stored] GenericButtonWidget _removeUnassignedCommanderButton;
    [Stored] GenericButtonWidget _infoCommanderButton;
    [Stored] GenericButtonWidget _skillTreeCommanderButton;
    [Stored] GenericButtonWidget _confirmCommanderButton;
    [Stored] TextLocalizer _commanderStrengthText;
    [Stored] SimpleTimerWidget _previewTimer;
    [Stored] SimpleTimerWidget _cooldownTimer;
    [Stored] Animator _animator;

    TimerDataContext? _cooldownTimerContext;

    public HubEvent CommanderRemovedEvent;
    public HubEvent CommanderDetailsRequestedEvent;
    public HubEvent CommanderSkillTreeRequestedEvent;
    public HubEvent CommanderConfirmedEvent;

    protected override void OnUpdate()
    {
        if (_cooldownTimerContext is not { } timer)
            return;
        timer.Tick(Clock.Delta);
        timer.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    protected override void OnDidBindContext()
    {
        OnClick(_removeCommanderButton, OnRemoveButtonClicked);
        OnClick(_removeUnassignedCommanderButton, OnRemoveButtonClicked);
        OnClick(_infoCommanderButton, OnInfoButtonClicked);
        OnClick(_skillTreeCommanderButton, OnSkillTreeButtonClicked);
        OnClick(_confirmCommanderButton, OnCommanderConfirmed);
        if (m_context.Officer is { } who)
            _confirmCommanderButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(who.GetCategoryHash(ActionType.Assign), who.Id);

        if (m_context is { Officer: { } officer, EntitySlot: { } slot })
        {
            if (slot.SlotItemId == officer.Id)
                ConfirmCommander(officer, slot);
            else
                Preview(officer, slot);
            _commanderStrengthText.SetTextParameters(officer.GetStat(StatType.OfficerStrength).CurrentValue);
        }
        else
        {
            SetState(SLOT_EMPTY);
        }
    }

    protected override void OnAboutToReleaseContext()
    {
        StopCooldown();
        SetState(SLOT_EMPTY);
        _drevanerTalentPanel.Drop();
        ClearWidgetData();
    }

    protected override void ClearWidgetData()
    {
        _cooldownTimer.Drop();
        _previewTimer.Drop();
    }

    void Preview(Officer officer, EntitySlot slot)
    {
        SetState(SLOT_ASSIGNED);
        if (SpecManager.Instance.GetSlotSpec(slot.SlotSpecId) is not { DrevanerSlotSpecParams: not null } spec)
            return;
        _drevanerTalentPanel.Present(null, officer);
        _previewTimer.Present(null, new TimerDataContext(DrevanerManager.Instance.GetDrevanerDuration(spec, officer.Spec.ModZqCooldownPercent, officer)));
    }

    /// <summary>Nobody has to stay where no time stands.</summary>
    void ConfirmCommander(Officer officer, EntitySlot slot)
    {
        _drevanerTalentPanel.Present(null, officer);
        if (!m_context.IsInCooldown)
        {
            LetGo();
            return;
        }

        StopCooldown();
        _cooldownTimerContext = new TimerDataContext(DateTimeUtils.UtcNow, slot.DrevanerSlotParams.CooldownExpiration.ToDateTime());
        _cooldownTimerContext.DirtyFlagsObservable.Subscribe(OnReactiveTimerEventHandler);
        _cooldownTimer.Present(null, _cooldownTimerContext);
        SetRemovable(false);
        SetState(SLOT_CONFIRMED_W_TIMER);
    }

    void OnReactiveTimerEventHandler(int dirtyFlags)
    {
        if (_cooldownTimerContext?.TimerState == TimerStates.Complete)
            LetGo();
    }

    void LetGo()
    {
        SetRemovable(true);
        SetState(SLOT_CONFIRMED);
    }

    void StopCooldown()
    {
        _cooldownTimerContext?.DirtyFlagsObservable.Unsubscribe(OnReactiveTimerEventHandler);
        _cooldownTimerContext = null;
    }

    void SetState(int state) => _animator.SetIntegerSafe(s_state, state);

    void SetRemovable(bool isRemovable) => _removeCommanderButton.OverrideInteractable(isRemovable);

    void OnRemoveButtonClicked()
    {
        SetState(SLOT_EMPTY);
        CommanderRemovedEvent.Raise();
    }

    void OnInfoButtonClicked() => CommanderDetailsRequestedEvent.Raise();
    void OnSkillTreeButtonClicked() => CommanderSkillTreeRequestedEvent.Raise();
    void OnCommanderConfirmed() => CommanderConfirmedEvent.Raise();
}
