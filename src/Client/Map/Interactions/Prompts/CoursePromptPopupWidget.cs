using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// The question before a course that costs something: a toll, the way at once for a price, or the tow of another fleet. What is missing
/// and can be bought is bought first. It only reports the answer; who asked sends the fleet.
/// </summary>
public class CoursePromptPopupWidget : Widget<CoursePromptPopupDataContext>, IDataContextProvider
{
    const string _warpTollIconIdentifier = "Actions/WarpToll";
    const long LeftButton = MessageBox.LeftButtonSemaphoreIdentifier;
    const long RightButton = MessageBox.RightButtonSemaphoreIdentifier;

    [Stored] BaseListContainer _resourceCostsList;
    [Stored] TimerWidget _travelTimer;
    [Stored] SceneObject _travelTimerContainer;
    [Stored] GenericButtonWidget _rightButton;
    [Stored] GenericButtonWidget _leftButton;
    [Stored] GenericButtonWidget _closeButton;
    [Stored] TextLocalizer _title;
    [Stored] TextLocalizer _message;
    [Stored] StarNodeViewerLocaleSettings _localeSettings;
    [Stored] ResourceWidget _resourceWidget;

    readonly GenericButtonContext _tolledWarpButtonContext = Button(ButtonAppearanceType.Primary, ButtonLayoutType.LabelOnly, _warpTollIconIdentifier);
    readonly GenericButtonContext _instantWarpButtonContext = Button(ButtonAppearanceType.Cyan, ButtonLayoutType.LabelAndCost);
    readonly GenericButtonContext _warpButtonContext = Button(ButtonAppearanceType.Secondary, ButtonLayoutType.LabelAndTimer);
    readonly GenericButtonContext _cancelButtonContext = Button(ButtonAppearanceType.Secondary, ButtonLayoutType.LabelOnly);
    readonly GenericButtonContext _closeButtonContext = Button(ButtonAppearanceType.Tertiary, ButtonLayoutType.IconOnly);
    readonly GenericButtonContext _outOfWarpRangeContext = Button(ButtonAppearanceType.Secondary, ButtonLayoutType.LabelAndCost);
    readonly GenericButtonContext _tolledTowButtonContext = Button(ButtonAppearanceType.Primary, ButtonLayoutType.LabelOnly);
    readonly TimerDataContext _timerData = new(0);

    protected override void OnCreated()
    {
        _tolledWarpButtonContext.MainTextContext = _localeSettings.TolledVisitButtonTextContext;
        _instantWarpButtonContext.MainTextContext = _localeSettings.InstantVisitButtonTextContext;
        _warpButtonContext.MainTextContext = _localeSettings.VisitButtonTextContext;
        _cancelButtonContext.MainTextContext = _localeSettings.SharedCancel;
        _outOfWarpRangeContext.MainTextContext = _tolledTowButtonContext.MainTextContext = _localeSettings.SummonButtonTextContext;
        _tolledWarpButtonContext.TimerDataContext = _warpButtonContext.TimerDataContext = _timerData;
    }

    protected override void OnDidBindContext()
    {
        var owned = m_context.HasTow ? m_context.TowCost?.Owned : m_context.HasInstantWarp ? m_context.InstantWarpCost?.FirstOrDefault()?.Owned : null;
        _resourceWidget.SceneObject.SetActive(owned != null);
        if (owned != null)
        {
            _resourceWidget.BindDataContext(this, owned);
            _resourceWidget.RefreshAppearance();
        }

        var toll = m_context is { HasTow: true, IsOutOfWarpRange: true } ? null : m_context.CourseData.TollCost;
        _resourceCostsList.SceneObject.SetActive(toll is { Count: > 0 });
        _resourceCostsList.ClearAndGenerateContents(this, toll);

        var (title, message) = Words();
        _title.SetContext(title);
        _message.SetContext(message);
        SetupButtons();
        _travelTimerContainer.SetActive(m_context is { HasInstantWarp: false, HasTow: false });
    }

    protected override void OnAboutToReleaseContext()
    {
        _resourceWidget.ReleaseDataContext();
        _resourceCostsList.ClearContents();
        foreach (var button in Buttons)
        {
            Forget(button);
            button.ReleaseDataContext();
        }
    }

    IEnumerable<GenericButtonWidget> Buttons => [_leftButton, _rightButton, _closeButton];

    static GenericButtonContext Button(ButtonAppearanceType appearance, ButtonLayoutType layout, string? icon = null) => new()
    {
        AppearanceType = appearance, LayoutType = layout, ButtonSize = ButtonSize.Small, OverrideLabelConfiguration = true, ActionIconIdentifier = icon
    };

    (LocaleTextContext Title, LocaleTextContext Message) Words() => m_context switch
    {
        { HasInstantWarp: true, CourseData.HasToll: true } => (_localeSettings.TollInstantWarpWarningTitle, _localeSettings.TollInstantWarpWarningBody),
        { HasInstantWarp: true, CourseData.IsRecallCourse: true } => (_localeSettings.InstantWarpWarningTitle, _localeSettings.InstantRecallWarningBody),
        { HasInstantWarp: true } => (_localeSettings.InstantWarpWarningTitle, _localeSettings.InstantWarpWarningBody),
        { HasTow: true, IsOutOfWarpRange: true } => (_localeSettings.SummonOutOfRangeWarningTitle, _localeSettings.SummonOutOfRangeWarningBody),
        { HasTow: true } => (_localeSettings.SummonWithTollWarningTitle, _localeSettings.SummonWithTollWarningBody),
        _ => (_localeSettings.TollWarningTitle, _localeSettings.TollWarningBody)
    };

    void SetupButtons()
    {
        foreach (var button in Buttons)
            Forget(button);

        var course = m_context.CourseData;
        _timerData.ShowTimerLabel = course.TotalDuration >= 0;
        _timerData.SetNewData(course.TravelSeconds);

        // What money can't buy has to be there.
        var interactable = !course.HasToll || course.TollCost?.TrueForAll(static cost => cost.IsNonConvertibleReqSatisfied()) == true;
        _tolledWarpButtonContext.Interactable = _tolledTowButtonContext.Interactable = interactable;
        _instantWarpButtonContext.Interactable = interactable;
        if (m_context.HasInstantWarp)
            OfferInstantWarp(course);
        else if (m_context.HasTow)
            OfferTow();
        else
            AskForToll(course);

        Bind(_closeButton, _closeButtonContext, OnDismissButtonClick);
        _leftButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(MessageBox.SemaphoreCategoryAsInt, LeftButton);
        _rightButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(MessageBox.SemaphoreCategoryAsInt, RightButton);
    }

    void OfferInstantWarp(CourseData course)
    {
        _instantWarpButtonContext.ResourceData = m_context.InstantWarpCost?.FirstOrDefault()?.Cost;
        _instantWarpButtonContext.LayoutType = course.HasToll ? ButtonLayoutType.IconLabelCost : ButtonLayoutType.LabelAndCost;
        _tolledWarpButtonContext.LayoutType = ButtonLayoutType.IconLabelTimer;
        if (course.HasToll)
            Bind(_leftButton, _tolledWarpButtonContext, OnTolledWarpButtonClick);
        else if (course.IsRecallCourse)
            Bind(_leftButton, _cancelButtonContext, OnDismissButtonClick);
        else
            Bind(_leftButton, _warpButtonContext, InitiateRegularWarp);
        Bind(_rightButton, _instantWarpButtonContext, OnInstantWarpButtonClick);
    }

    void OfferTow()
    {
        Bind(_leftButton, _cancelButtonContext, OnDismissButtonClick);
        if (!m_context.IsOutOfWarpRange)
        {
            Bind(_rightButton, _tolledTowButtonContext, OnTolledWarpButtonClick);
            return;
        }

        _outOfWarpRangeContext.ResourceData = m_context.TowCost?.Cost;
        Bind(_rightButton, _outOfWarpRangeContext, InitiateRegularWarp);
    }

    void AskForToll(CourseData course)
    {
        _tolledWarpButtonContext.ResourceData = course.TollCost?.FirstOrDefault()?.Cost;
        _tolledWarpButtonContext.LayoutType = ButtonLayoutType.LabelOnly;
        Bind(_leftButton, _cancelButtonContext, OnDismissButtonClick);
        Bind(_rightButton, _tolledWarpButtonContext, OnTolledWarpButtonClick);
        _travelTimer.BindDataContext(this, _timerData);
        _travelTimer.RefreshAppearance();
    }

    void Bind(GenericButtonWidget button, GenericButtonContext context, Action clicked)
    {
        button.BindDataContext(this, context);
        button.OverrideITimerDataContext(context.TimerDataContext);
        button.OverrideResourceContext(context.ResourceData);
        button.RefreshAppearance();
        button.SubscribeToOnClick(clicked);
    }

    void Forget(GenericButtonWidget button)
    {
        foreach (var clicked in (Action[])[OnDismissButtonClick, InitiateRegularWarp, OnInstantWarpButtonClick, OnTolledWarpButtonClick])
            button.UnsubscribeFromOnClick(clicked);
    }

    void OnDismissButtonClick() => m_context.OnSelection?.Raise(CoursePromptOutcomes.Dismiss);
    void InitiateRegularWarp() => m_context.OnSelection?.Raise(CoursePromptOutcomes.RegularCourse);

    void OnInstantWarpButtonClick() => Pay([.. m_context.CourseData.TollCost ?? [], .. m_context.InstantWarpCost ?? []], CoursePromptOutcomes.InstantCourse);

    // Whoever flies home pays what they have, and the toll of a tow is paid with its price.
    void OnTolledWarpButtonClick() => Pay(m_context.HasTow || m_context.CourseData.IsRecallCourse ? null : m_context.CourseData.TollCost, CoursePromptOutcomes.RegularCourse);

    void Pay(List<ResourceCostData>? costs, int choice) => CostHelperUtility.Pay(costs, () => m_context.OnSelection?.Raise(choice));
}
