using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Starbase.UI;

/// <summary>The mess hall grows with what all officers have learned together, and says how much that is.</summary>
public partial class ModuleConstructionViewController
{
    readonly TotalOfficerLevelContext _totalOfficerLevel = new();

    [Stored] TotalOfficerLevelWidget _totalOfficerLevelWidget = null!;

    void BindTotalOfficerLevel()
    {
        var isMessHall = Module.ModuleID == ModuleIDConsts.MessHallBuildingId;
        _totalOfficerLevelWidget.SetShown(isMessHall);
        if (!isMessHall)
            return;
        Hear(ref OfficerEvents.TotalOfficerLevelUpdateEvent, OnTotalOfficerLevelUpdate);
        OnTotalOfficerLevelUpdate(0);
    }

    void ReleaseTotalOfficerLevel() => _totalOfficerLevelWidget.Drop();

    void OnTotalOfficerLevelUpdate(long total)
    {
        _totalOfficerLevel.UpdateTotalOfficerLevel();
        _totalOfficerLevelWidget.Present(this, _totalOfficerLevel);
    }
}
