namespace Vantro.Orvex.AwayTeams;

/// <summary>One of an officer's traits, which are learnt one after the other.</summary>
/// <param name="index">From 0 on, in the officer's order.</param>
public class OfficerTraitsDataContext(Officer officer, int index)
{
    const int LogGroup = (int)OrvexLogGroups.Officers;

    public Officer Officer => officer;
    public int Index => index;
    public ProgressData CurrentTraitProgressData { get; private set; } = new(0, 1) { Display = ProgressDataDisplayType.XofYValue };

    /// <summary>The first one always comes next for whoever has none; each other one waits until the one before is at its best.</summary>
    public bool HasRequiredRank
    {
        get
        {
            if (index < 0)
                Debug.LogErrorFormat(LogGroup, "OfficerTraitsDataContext::HasRequiredRank: Previous index is out of bounds.");
            return index >= 0 && index < (officer.TraitRequirements?.Count ?? 0) && (index > 0
                ? officer.CheckActiveTraitMaxedOut(officer.TraitRequirements![index - 1].TraitId)
                : !officer.HasActiveTraits || officer.RankModel.Rank >= officer.TraitRequirements![0].RequiredRank);
        }
    }

    public bool IsMaxedOut => HasCosts && officer.CheckActiveTraitMaxedOut(officer.TraitCostsPerLevel[index].TraitId);
    public bool IsUpgradable => HasCosts && LevelOf(index) is > 0 and var level && officer.TraitCostsPerLevel[index].CostsPerLevel.ContainsKey(level + 1);

    bool HasCosts => officer is { HasTraits: true, HasActiveTraits: true } && index >= 0 && index < (officer.TraitCostsPerLevel?.Count ?? 0);

    public void UpdateCurrentProgressData()
    {
        if (HasCosts && LevelOf(index) is > 0 and var level)
            (CurrentTraitProgressData.MaxValue, CurrentTraitProgressData.CurrentValue) = (officer.TraitCostsPerLevel[index].MaxLevel, level);
    }

    /// <returns>0 for a trait that isn't learnt.</returns>
    int LevelOf(int trait) => officer.ActiveOfficerTraits.TryGetValue(officer.TraitCostsPerLevel[trait].TraitId, out var active) ? active.Level : 0;
}
