namespace Vantro.Orvex.HeadsUpDisplay;

/// <summary>A row of the job queue. Its button hurries or collects the job, or leads to where one begins.</summary>
public class JobListItemWidget : Widget<JobListItemContext>
{
    static readonly int HasNextHash = NameHash.Of("HasNext");

    [Stored] ActionableJobWidget _actionableJobWidget;
    [Stored] ActionElementWidget _defaultActionElementWidget;
    [Stored] ActionElementWidget _lockedActionElementWidget;
    [Stored] LockedJobWidget _lockedJobWidget;

    /// <summary>Shows the name of what to build next, and its level.</summary>
    [Stored] TextLocalizer _next;
    [Stored] LocaleTextContext _moduleName = null!;
    [Stored] Animator _animator;

    protected override void OnDidBindContext()
    {
        var fallback = DataProvider as IFallbackActionHandler;
        SetUp(_defaultActionElementWidget, m_context.DefaultActionLocaleSetting, fallback);
        SetUp(_lockedActionElementWidget, m_context.LockedActionLocaleSetting, fallback);
        _actionableJobWidget.JobWidgetReborn.SetUnboundJobType(m_context.JobType);
        if (m_context.Job is IActionData job)
            _actionableJobWidget.BindDataContext(DataProvider, job);

        if (m_context.LockedJobContext != null)
            _lockedJobWidget.BindDataContext(DataProvider, m_context.LockedJobContext);
        _animator.SetBoolSafe(HasNextHash, m_context.Next != null);
        if (m_context.Next is { } module)
            _next.SetTextParameters(new LocaleTextContext(_moduleName) { IdentifierParameters = [module.ModuleID] }, module.CurrentLevel + 1);
    }

    protected override void OnAboutToReleaseContext()
    {
        _actionableJobWidget.ReleaseDataContext();
        _defaultActionElementWidget.FallbackActionHandler = null;
        _lockedActionElementWidget.FallbackActionHandler = null;
        _lockedJobWidget.ReleaseDataContext();
        _animator.SetBoolSafe(HasNextHash, false);
    }

    static void SetUp(ActionElementWidget? element, ActionLocaleSetting? settings, IFallbackActionHandler? fallback)
    {
        if (element == null)
            return;
        element.LocaleSettings = settings;
        element.FallbackActionHandler = fallback;
    }
}
