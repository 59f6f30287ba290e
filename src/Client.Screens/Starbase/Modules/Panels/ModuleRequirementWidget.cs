namespace Vantro.Orvex.Starbase;

/// <summary>Which level of which module is needed, and whether the player has it. Leads to the module.</summary>
public class ModuleRequirementWidget : Widget<ModuleRequirement>
{
    const int NoStatus = -1;

    static readonly int StatusParameter = NameHash.Of("Status");

    [Stored] Animator _statusAnimator;
    [Stored] ModuleInfoWidget _infoWidget;
    [Stored] TextLocalizer _targetLevel;

    public void RequestModuleView()
    {
        if (m_context?.TargetModuleContext is { } module)
            StarbaseSectionChanger.RequestSectionChangeToModule(module.ModuleID, false);
    }

    protected override void OnDidBindContext() => _infoWidget.Present(DataProvider, m_context.TargetModuleContext);

    protected override void OnAboutToReleaseContext() => _infoWidget.Drop();

    protected override void SetWidgetData() => Show(m_context.IsMet ? 1 : 0, m_context.TargetLevel);

    protected override void ClearWidgetData() => Show(NoStatus, 0);

    void Show(int status, int level)
    {
        _statusAnimator.SetIntegerSafe(StatusParameter, status);
        _targetLevel.SetTextParameters(level);
    }
}
