using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Starbase.UI;

/// <summary>The mess hall grows with what all officers have learned together. It says how much that is until it needs no more, and who can learn now.</summary>
public partial class ModuleConstructionViewController
{
    readonly TotalOfficerLevelContext _totalOfficerLevel = new();

    [Stored] TotalOfficerLevelWidget _totalOfficerLevelWidget;

    /// <summary>Gets how many officers could advance now; absent while nobody can.</summary>
    [Stored] TextLocalizer _advancingOfficers;

    bool IsMessHall => Module.ModuleID == ModuleIDConsts.MessHallBuildingId;

    void BindTotalOfficerLevel()
    {
        if (IsMessHall)
            Hear(ref OfficerEvents.TotalOfficerLevelUpdateEvent, OnTotalOfficerLevelUpdate);
        ShowOfficers();
    }

    void ReleaseTotalOfficerLevel() => _totalOfficerLevelWidget.Drop();

    void OnTotalOfficerLevelUpdate(long total) => ShowOfficers();

    void ShowOfficers()
    {
        var advancing = IsMessHall ? OfficerManager.Instance.CountAdvancing() : 0;
        _advancingOfficers.SceneObject.SetActive(advancing > 0);
        _advancingOfficers.SetTextParameters(advancing);

        var isNeeded = IsMessHall && Module.CurrentLevel < Module.MaxLevel;
        _totalOfficerLevelWidget.SetShown(isNeeded);
        if (!isNeeded)
            return;
        _totalOfficerLevel.UpdateTotalOfficerLevel();
        _totalOfficerLevelWidget.Present(this, _totalOfficerLevel);
    }
}
