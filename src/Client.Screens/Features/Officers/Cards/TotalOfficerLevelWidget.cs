using System.Linq;
using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Officers;

/// <summary>How far all officers of the player have got together.</summary>
public class TotalOfficerLevelContext
{
    public TotalOfficerLevelContext() => UpdateTotalOfficerLevel();

    public long TotalOfficerLevel { get; private set; }

    /// <summary>Only the mess hall asks for it, until it is at its highest level; also before it stands: then as soon as nothing else is missing.</summary>
    public static bool IsNeeded => StarbaseManager.Instance.GetModuleData(ModuleIDConsts.MessHallBuildingId) is { } hall && hall.CurrentLevel < hall.MaxLevel && (hall.CurrentLevel > 0
        || hall.GetRequirements(ActionType.Upgrade)?.OfType<Requirement>().All(static need => need.IsMet || need.Type == RequirementType.TotalOfficerLevel) == true);

    public void UpdateTotalOfficerLevel() => TotalOfficerLevel = OfficerManager.Initialized ? OfficerManager.Instance.GetTotalOfficerLevel() : TotalOfficerLevel;
}

/// <summary>Shows it, and follows it for as long as it is bound.</summary>
public class TotalOfficerLevelWidget : Widget<TotalOfficerLevelContext>
{
    [Stored] TextLocalizer _totalLevelValueLocalizer;

    protected override void OnDidBindContext() => Hear(ref OfficerEvents.TotalOfficerLevelUpdateEvent, OnTotalOfficerLevelUpdate);

    protected override void SetWidgetData() => _totalLevelValueLocalizer.SetTextParameters(m_context.TotalOfficerLevel);

    void OnTotalOfficerLevelUpdate(long total)
    {
        m_context.UpdateTotalOfficerLevel();
        RefreshAppearance();
    }
}
