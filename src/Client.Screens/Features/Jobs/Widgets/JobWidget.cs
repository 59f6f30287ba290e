using System;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>A job with buttons of its own. <see cref="JobWidgetReborn"/> leaves them to its owner.</summary>
public class JobWidget : Widget<Job>
{
    const int UiLogGroup = (int)OrvexLogGroups.UI;
    static readonly LocaleTextContext FinishFree = new("shared_finish_free", MessageBoxContext.SharedCategory) { OverrideBaseIdentifier = true };

    /// <summary>Bound by others; let go with this one.</summary>
    [Stored(Optional = true)] Widget? _infoWidget;
    [Stored] TimerWidget _timerWidget;

    /// <summary>Stands where the time stood once the job is done.</summary>
    [Stored] SceneObject _finished;
    [Stored] ResourceWidget _instantCostWidget;
    [Stored(Optional = true)] TextLocalizer? _categoryLabel;
    [Stored(Optional = true)] ImageSelector? _categoryIcon;
    [Stored] SemaphoreButtonListener _instantButton;
    [Stored(Optional = true)] TextLocalizer? _instantLabel;

    /// <summary>The instant button is there before the job has begun.</summary>
    [Stored] bool _allowInstant;

    /// <summary>The instant button is there while the job runs.</summary>
    [Stored] bool _allowSpeedup;
    [Stored] SemaphoreButtonListener _completeButton;
    [Stored(Optional = true)] TextLocalizer? _completeLabel;

    /// <summary>One for each job type that has a text of its own.</summary>
    [Stored] List<LocaleTextContext?> _categoryLocalizationContexts = [];
    [Stored(Optional = true)] GenericButtonWidget? _genericButton;

    IDataContextReceiver? _infoWidgetInstance;

    public Action<JobActionType, JobWidget>? OnCompleteClickCallback;
    public Action<JobActionType, JobWidget>? OnSpeedupClickCallback;

    /// <param name="job">Not needed: the bound one counts.</param>
    public void UpdateCost(Job job)
    {
        if (m_context?.GetInstantCost() is not { } cost)
            return;

        _instantCostWidget.BindDataContext(DataProvider, cost.Cost);
        _instantCostWidget.RefreshAppearance();

        // The last minutes cost nothing.
        if (_instantButton.GetComponent<GenericButtonWidget>() is not { } button)
            return;
        var isFree = ResourcesUtilities.IsNullOrFree(cost);
        button.OverrideLayout(isFree ? ButtonLayoutType.LabelOnly : ButtonLayoutType.LabelAndCost);
        button.OverrideTextContext(isFree ? FinishFree : null);
    }

    public void UpdateButtonContext(GenericButtonContext buttonContext)
    {
        if (_genericButton == null)
            Debug.LogErrorFormat(UiLogGroup, "JobWidget::UpdateButtonContext – Cannot apply as the button reference on {0} is null.", SceneObject.Name);
        else
            _genericButton.BindDataContext(DataProvider, buttonContext);
    }

    public void OnSpeedupButtonClick()
    {
        GameEvents.UI_JOB_BUTTON_SPEEDUP.Post();
        (DataProvider as IJobWidgetHandler)?.RequestAction(JobActionType.Speedup, this);
        OnSpeedupClickCallback?.Invoke(JobActionType.Speedup, this);
    }

    public void OnCompleteButtonClick()
    {
        (DataProvider as IJobWidgetHandler)?.RequestAction(JobActionType.Complete, this);
        OnCompleteClickCallback?.Invoke(JobActionType.Complete, this);
    }

    protected override void OnDidBindContext()
    {
        _timerWidget.BindDataContext(DataProvider, m_context);
        _infoWidgetInstance = _infoWidget;
        UpdateCost(m_context);
        Follow(_instantButton, GameEvents.UI_JOB_BUTTON_SPEEDUP, OnSpeedupButtonClick);
        Follow(_completeButton, GameEvents.UI_JOB_BUTTON_COMPLETE, OnCompleteButtonClick);
        if (_genericButton == null)
            return;

        if (m_context.State == JobState.Active)
        {
            _genericButton.UnsubscribeFromOnClick(OnCompleteButtonClick);
            _genericButton.SubscribeToOnClick(OnSpeedupButtonClick);
        }
        else if (m_context.State == JobState.Complete)
        {
            _genericButton.UnsubscribeFromOnClick(OnSpeedupButtonClick);
            _genericButton.SubscribeToOnClick(OnCompleteButtonClick);
        }
    }

    protected override void OnAboutToReleaseContext()
    {
        _timerWidget.ReleaseDataContext();
        _infoWidgetInstance?.ReleaseDataContext();
        _instantCostWidget.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        var type = (int)m_context.Type;
        ShowCategory(type);
        if (_categoryIcon != null)
            _categoryIcon.SetIdentifierParams(type);
        Show(_instantButton, _instantLabel, m_context.State == JobState.Inactive && _allowInstant || m_context.State == JobState.Active && _allowSpeedup);
        Show(_completeButton, _completeLabel, m_context.State == JobState.Complete);
        _finished.SetActive(m_context.State == JobState.Complete);
        _timerWidget.SceneObject.SetActive(m_context.State != JobState.Complete);
        UpdateCost(m_context);
    }

    protected override void ClearWidgetData()
    {
        if (_categoryLabel != null)
            _categoryLabel.OverrideLocalizedText("");
        if (_categoryIcon != null)
            _categoryIcon.SetIdentifierParams("");
        Show(_instantButton, _instantLabel, false);
        Show(_completeButton, _completeLabel, false);
    }

    void ShowCategory(int type)
    {
        if (_categoryLabel == null)
            return;

        _categoryLabel.ClearTextOverride();
        if (type >= 0 && type < _categoryLocalizationContexts.Count && _categoryLocalizationContexts[type] is { } text && !text.IsNullOrEmpty())
            _categoryLabel.SetContext(new LocaleTextContext(text) { IdentifierParameters = [m_context.IdRefs?.LocaId ?? 0] });
        else
            _categoryLabel.SetIdentifierParams(type);
    }

    void Follow(SemaphoreButtonListener? button, GameEvents category, Action onClick)
    {
        if (button == null)
            return;
        Hear(button.onClick, onClick);
        button.SetSemaphoreIdentifiers((int)category, m_context.GetSemaphoreIdentifier());
    }

    void Show(SemaphoreButtonListener? button, TextLocalizer? label, bool visible)
    {
        if (button != null)
            button.SceneObject.SetActive(visible);
        if (label != null && m_context != null)
            label.SetIdentifierParams((int)m_context.Type);
    }
}
