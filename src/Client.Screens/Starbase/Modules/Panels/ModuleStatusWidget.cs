namespace Vantro.Orvex.Starbase;

/// <summary>Says in a word what is up with a module.</summary>
public class ModuleStatusWidget : Widget<ModuleData>
{
    [Stored] TextLocalizer _moduleStatus;
    [Stored] StarbaseModuleActionLocaleSetting _localeSettings;

    protected override int ReactiveFlags => ModuleData.DirtyFlagsConsts.BuildStatus | ModuleData.DirtyFlagsConsts.ActionCost;

    protected override void SetWidgetData()
    {
        var isFirstBuild = m_context.CurrentLevel == 0 && m_context.CurrentStatus == BuildStatus.UpgradeInProgress;
        // The player's own resources are always in sight; those of the bank aren't.
        var isBankShort = m_context.IsAllianceModule && !m_context.CanAffordAllUpgradeCosts()
            && (m_context.CurrentStatus == BuildStatus.ReadyToBuild || m_context.CurrentStatus == BuildStatus.UpgradeAvailable_Requirements_Met);
        _moduleStatus.SetIdentifierParams(isBankShort ? "bank_short" : isFirstBuild ? _localeSettings.BuildInProgressKey : m_context.CurrentStatus.Key);
    }
}
