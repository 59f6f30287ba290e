using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Actions;

/// <summary>The button that does the action, and the one that does it at once.</summary>
public partial class ActionElementWidget
{
    /// <summary>What the instant button says now: hurry, help and collect, or the price of having it done at once.</summary>
    public GenericButtonContext GetInstantButtonContext()
    {
        var status = m_context.GetActionStatus(ActionType);
        var price = m_context.GetInstantCost(ActionType)?.Cost;
        GenericButtonContext? look = null;
        var hasPrice = true;
        if (status.IsSameOrder(ActionStatus.InProgress))
        {
            hasPrice = Settings.TryGetButtonLabelForStatus(status, ref look) || Settings.TryGetButtonLabelForStatus(ActionStatus.InProgress, ref look);
        }
        else if (status.IsSameOrder(ActionStatus.Complete))
        {
            hasPrice = Settings.TryGetButtonLabelForStatus(status, ref look);
            if (!hasPrice)
                Settings.TryGetButtonLabelForStatus(ActionStatus.Complete, ref look);
        }
        else
        {
            look = Settings.InstantButtonContext;
        }

        _instantButtonContext.ValueCopy(look!);
        if (hasPrice)
            _instantButtonContext.ResourceData = price;

        // Whoever owns something that shortens the work is offered that first, and pays nothing for it.
        if (status == ActionStatus.InProgress && m_context.GetActionJob(ActionType) is { } job && Hub.InventoryManager.OwnsSpeedupFor(job))
            _instantButtonContext.LayoutType = ButtonLayoutType.LabelOnly;
        return _instantButtonContext;
    }

    public void BindInstantButtonContext(ResourceCostData? instantCost, ActionType actionType)
    {
        if (_instantButton == null)
            return;

        _instantButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(m_context.GetCategoryHash(actionType), m_context.Id);
        if (instantCost == null || !CanBeDoneAtOnce(actionType))
            return;

        _instantButtonContext.LayoutType = ButtonLayoutType.LabelAndCost;
        _instantButtonContext.ResourceData = instantCost.Cost;
        _instantButtonContext.JobTier = GetJobTier(actionType);
        _instantButton.BindDataContext(this, _instantButtonContext);
    }

    public int GetJobTier(ActionType actionType) =>
        m_context?.GetActionJob(actionType)?.Tier
        ?? (actionType.Value is ActionType.Values.Promote or ActionType.Values.Upgrade or ActionType.Values.Purchase or ActionType.Values.Repair ? m_context?.GetGeneration() ?? 0 : 0);

    /// <inheritdoc cref="Button.ChangeMeaning"/>
    public void ChangeMeaning() => _actionButton.OrNull()?.SemaphoreButtonListener.Button.ChangeMeaning();

    /// <summary>Called by animations and controls of a template.</summary>
    public void ForceDefaultValues() => ForceOnButtons(static button =>
    {
        button.OverrideAppearance(ButtonAppearanceType.Gold);
        button.OverrideLayout(ButtonLayoutType.LabelOnly);
        button.OverrideTextContext(new LocaleTextContext("alliance_armada_action", "alliances"));
        button.OverrideButtonSize(ButtonSize.Small);
    });

    /// <inheritdoc cref="ForceDefaultValues"/>
    public void ForceLockedButtonValues() => ForceOnButtons(static button =>
    {
        button.OverrideAppearance(ButtonAppearanceType.Secondary);
        button.OverrideLayout(ButtonLayoutType.IconOnly);
        button.OverrideIconIdentifier("Actions/Plus");
        button.OverrideButtonSize(ButtonSize.Small);
    });

    /// <summary>
    /// The work is so short that it can be finished for nothing as soon as it has begun, and the player has all that it asks for. A refit with a price isn't:
    /// that is for the time alone.
    /// </summary>
    bool IsFreeOnceBegun => ActionType != ActionType.Promote && m_context.GetActionStatus(ActionType) is ActionStatus.Ready or ActionStatus.Ready_Minimum && m_context.GetActionJob(ActionType) == null
        && m_context.GetInstantCost(ActionType) is { Cost.Amount: > 0 and var price } && m_context.GetActionCost(ActionType) is { Count: > 0 } costs
        && costs.All(static cost => cost.CanAfford) && price <= costs.Sum(static cost => OrvexApp.Service<ResourcesService>().ResourceToHardCurrencyAmount(cost.Cost));

    /// <summary>To pay for the rest of what an alliance builds takes a rank.</summary>
    bool MayHurry => m_context.GetActionStatus(ActionType) != ActionStatus.InProgress || m_context.GetActionJob(ActionType) is not { IsAllianceJob: true }
        || AllianceStarbaseManager.Instance.HasPermissionToSpeedupJob();

    bool _hidesInstantButton;

    IEnumerable<GenericButtonWidget> Buttons
    {
        get
        {
            if (_actionButton != null)
                yield return _actionButton;
            if (_instantButton != null)
                yield return _instantButton;
        }
    }

    bool CanBeDoneAtOnce(ActionType type) => m_context.GetActionJob(type) != null || !CostHelperUtility.HasNonConvertibleRequirements(m_context.GetActionCost(type));

    void BindActionButton(ActionStatus status)
    {
        if (_actionButton == null)
            return;

        _actionButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(m_context.GetCategoryHash(ActionType), m_context.Id);
        FillActionButtonContext(status);
        if (m_context.GetActionTimeCost(ActionType) is not { RemainingTime.Ticks: > 0 })
            _defaultButtonContext.TimerDataContext = null;
        _actionButton.OverrideJobTier(_defaultButtonContext.JobTier);
        _actionButton.OverrideITimerDataContext(_defaultButtonContext.TimerDataContext);
        _actionButton.BindDataContext(this, _defaultButtonContext);
    }

    /// <summary>A button that its settings switch off stays off, whatever the costs.</summary>
    void FillActionButtonContext(ActionStatus status)
    {
        GenericButtonContext? look = null;
        Settings.TryGetButtonLabelForStatus(status, ref look);
        _defaultButtonContext.ValueCopy(look!);
        if (ButtonContextIdentifierParameters != null && look!.MainTextContext != null)
            _defaultButtonContext.MainTextContext = new LocaleTextContext(look.MainTextContext) { IdentifierParameters = ButtonContextIdentifierParameters };

        if (m_context.GetActionCost(ActionType) is { } costs)
        {
            if (costs.Count > 0)
                _defaultButtonContext.ResourceData = costs[0].Cost;
            _defaultButtonContext.Interactable &= Settings.ShouldIgnoreNonConvertibleCostForStatus(status) || CostHelperUtility.MeetsNonConvertibleRequirements(costs);
        }

        _defaultButtonContext.TimerDataContext = m_context.GetActionTimeCost(ActionType);
        _defaultButtonContext.JobTier = GetJobTier(ActionType);
    }

    void SetActionButton(ActionStatus status)
    {
        if (_actionButton == null)
            return;

        FillActionButtonContext(status);
        _actionButton.OverrideITimerDataContext(_defaultButtonContext.TimerDataContext);
        if (_overrideTextAndAppearance)
        {
            _actionButton.OverrideTextContext(_defaultButtonContext.MainTextContext);
            _actionButton.OverrideAppearance(_defaultButtonContext.AppearanceType);
            _actionButton.OverrideButtonSize(_defaultButtonContext.ButtonSize);
        }

        ShowOn(_actionButton, _defaultButtonContext, _defaultButtonContext);
        _actionButton.OverrideResourceContext(_defaultButtonContext.ResourceData);
        _actionButton.BindDataContext(this, _defaultButtonContext);
        _actionButton.RefreshAppearance();
    }

    void SetInstantButton()
    {
        if (_instantButton == null)
            return;

        var context = GetInstantButtonContext();
        context.Interactable = CanBeDoneAtOnce(ActionType);
        context.JobTier = GetJobTier(ActionType);
        _instantButton.OverrideTextContext(context.MainTextContext);
        _instantButton.OverrideAppearance(context.AppearanceType);
        _instantButton.OverrideButtonSize(context.ButtonSize);
        _instantButton.OverrideResourceContext(context.ResourceData);

        // The context is drawn last, so it has to know too.
        if (Settings.LinkDefaultAndInstantInteractability)
            (context.JobTier, context.Interactable) = (_defaultButtonContext.JobTier, _defaultButtonContext.Interactable);
        context.Interactable &= MayHurry;
        ShowOn(_instantButton, context, context);

        // What it pays for is told before the work begins. Later it only hurries that.
        if (_instantButton.GetComponent<Hint>() is { } hint)
            hint.Enabled = m_context.GetActionJob(ActionType) == null;
        if (_actionButton != null && _hidesInstantButton != IsFreeOnceBegun)
        {
            _hidesInstantButton = !_hidesInstantButton;
            _instantButton.SceneObject.SetActive(!_hidesInstantButton);
        }

        _instantButton.RefreshAppearance();
    }

    static void ShowOn(GenericButtonWidget button, GenericButtonContext look, GenericButtonContext state)
    {
        button.OverrideLayout(look.LayoutType);
        button.OverrideIconIdentifier(look.ActionIconIdentifier);
        button.OverrideInteractable(state.Interactable);
        button.OverrideJobTier(state.JobTier);
    }

    void ForceOnButtons(System.Action<GenericButtonWidget> change)
    {
        foreach (var button in Buttons)
            change(button);
    }

    void OnActionClicked() => Request(_actionButton!, _actionBehaviours);

    void OnInstantClicked()
    {
        var behaviours = _instantBehaviours | (m_context?.GetActionJob(ActionType) is not { } job ? ActionBehaviour.Instant : job.State switch
        {
            JobState.Unknown => 0,
            JobState.Active => ActionBehaviour.Speedup | ActionBehaviour.AskHelp | ActionBehaviour.RequestConfirmation,
            JobState.Complete => ActionBehaviour.Collect,
            _ => ActionBehaviour.Instant
        });
        if (Request(_instantButton!, behaviours) && behaviours == ActionBehaviour.Instant)
            _animatorInfo.TryActionFeedback();
    }

    bool Request(GenericButtonWidget button, ActionBehaviour behaviours)
    {
        if (_actionHandler is { } handler)
        {
            // A tooltip closes on the click, and lets go of all that it showed.
            var (target, type) = (m_context, ActionType);
            OnButtonClicked.RaiseBy(listener => listener(button, behaviours));
            handler.RequestAction(target, type, ActionIndex, behaviours, null);
            return true;
        }

        if (FallbackActionHandler != null && _currentActionSettings != null)
            FallbackActionHandler.RequestDefault(_currentActionSettings.Domain, ActionType);
        else
            Debug.LogError($"{SceneObject.Name} has neither an action handler nor a fallback handler for {ActionType.Key}.", this);
        return false;
    }
}
