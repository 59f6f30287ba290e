using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.Officers;

/// <summary>How far all officers of the player have got together.</summary>
public class TotalOfficerLevelContext
{
    public TotalOfficerLevelContext() => UpdateTotalOfficerLevel();

    public long TotalOfficerLevel { get; private set; }

    public void UpdateTotalOfficerLevel() => TotalOfficerLevel = OfficerManager.Initialized ? OfficerManager.Instance.GetTotalOfficerLevel() : TotalOfficerLevel;
}

/// <summary>Shows it. Who updates the context refreshes the widget.</summary>
public class TotalOfficerLevelWidget : Widget<TotalOfficerLevelContext>
{
    [Stored] TextLocalizer _totalLevelValueLocalizer = null!;

    protected override void SetWidgetData() => _totalLevelValueLocalizer.SetTextParameters(m_context.TotalOfficerLevel);
}
