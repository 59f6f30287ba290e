using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Starbase.UI;

/// <summary>What the levels of the module bring.</summary>
public partial class ModuleConstructionViewController
{
    /// <summary>The text of the row for the player's power.</summary>
    const int MILITTARY_MIGHT_LOCA_ID = 8000;

    readonly List<BuffUpgradeData> _allUpgradeData = [];
    readonly List<BuffUpgradeData> _allUpgradeDataWithMilitaryMight = [];

    bool IsMaxed => Module.CurrentLevel >= Module.MaxLevel;

    void OnModuleUpgradedEventHandler(ModuleData module)
    {
        SpeakOfLevel();
        ShowFunction();
        // The power joins the list before that is written.
        InitializeAllUpgradeData();
        InitializeAllUpgradeDataWithMilitaryMight();
        UpdateMultiLevelStatWidget();
        _buffStatsList.ClearAndGenerateContents(this, _allUpgradeDataWithMilitaryMight);
    }

    /// <summary>A boost that begins or ends changes what levels cost. What a new level does is known only then, too: it comes after the level itself.</summary>
    void OnBuffsUpdated() => OnModuleUpgradedEventHandler(Module);

    void UpdateMultiLevelStatWidget()
    {
        _multiLevelStatWidget.ReleaseDataContext();
        _multiLevelStatWidget.ReleaseComparedData();
        _multiLevelStatWidget.UseHighlightOnCurrentLevel();
        _multiLevelStatWidget.BindDataContext(this, _allUpgradeData);
    }

    void InitializeAllUpgradeData()
    {
        _allUpgradeData.Clear();
        _allUpgradeData.AddRange((Module.Buffs ?? []).OfType<BuffData>().Select(buff => new BuffUpgradeData(buff, null, IsMaxed)));
    }

    void InitializeAllUpgradeDataWithMilitaryMight()
    {
        _allUpgradeDataWithMilitaryMight.Clear();
        _allUpgradeDataWithMilitaryMight.AddRange(_allUpgradeData);
        if (!IsLevelDataAvailable())
            return;

        var (current, next) = (GetCurrentLevelMilitaryMight(), GetNextLevelMilitaryMight());
        var might = new MilitaryMightUpgradeData(current, next, CanvasContext.AllMilitaryMightsByLevel);
        var row = new BuffData(MILITTARY_MIGHT_LOCA_ID, Module.CurrentLevel, Module.MaxLevel);
        if (HasMilitaryMightData(current, next))
            _allUpgradeDataWithMilitaryMight.Add(new BuffUpgradeData(row, might, IsMaxed));
        _allUpgradeData.Add(new BuffUpgradeData(row, might, IsMaxed));
    }

    bool IsLevelDataAvailable() => Module.CurrentLevelData != null || Module.NextLevelData != null;

    long GetCurrentLevelMilitaryMight() => Module.CurrentLevelData?.MilitaryMight ?? 0;

    long GetNextLevelMilitaryMight() => Module.NextLevelData?.MilitaryMight ?? 0;

    static bool HasMilitaryMightData(long current, long next) => current != 0 || next != 0;
}
