using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Vantro.Orvex.Combat;

/// <summary>
/// Writes a battle report as a table that spreadsheets open: sections one below the other, each with a row of titles, its rows and an empty
/// line; cells are separated by tabs. Words are in the player's language, numbers and times the same everywhere.
/// </summary>
public partial class BattleReportCSVUtility
{
    const int MaxOfficersExported = 3;
    const long NoText = -1;

    static readonly StatType[] StatsAfterAbilities =
    [
        StatType.OfficerAttackBonus, StatType.DPR, StatType.ArmorPierce, StatType.ShieldPierce, StatType.Accuracy, StatType.CriticalChance, StatType.CriticalDamage,
        StatType.OfficerDefenseBonus, StatType.Plating, StatType.Absorption, StatType.Dodge, StatType.OfficerHealthBonus, StatType.ShieldHP, StatType.HullHP,
        StatType.ImpulseVelocity, StatType.WarpDistance, StatType.WarpSpeed, StatType.CargoMax, StatType.ProjectedCargo, StatType.MiningBonus
    ];

    // The row that is being written
    readonly List<LocaleTextContext?> _translations = [];
    readonly StringBuilder _builder = new();
    readonly BattleLogLocaleSettings _localeSettings;
    BattleTargetData? _battleTargetData;

    public BattleReportCSVUtility(BattleLogLocaleSettings localeSettings)
    {
        _localeSettings = localeSettings;
        Reset();
    }

    public void Reset()
    {
        _translations.Clear();
        _builder.Clear();
        _battleTargetData = null;
    }

    /// <summary>Empty for none.</summary>
    public string ExportToCSV(BattleTargetData? battleTargetData)
    {
        if (battleTargetData == null)
        {
            Debug.LogError("BattleReportCSVUtility.ConvertToCSV() Required data is NULL");
            return "";
        }

        Reset();
        _battleTargetData = battleTargetData;
        SummaryToCSV(battleTargetData);
        MtaToCSV(battleTargetData);
        RewardsToCSV(battleTargetData);
        InfoStatsToCSV(battleTargetData);
        BattleLogToCSV(battleTargetData);
        return _builder.ToString();
    }

    void SummaryToCSV(BattleTargetData report)
    {
        TranslationsToCSV(_localeSettings.SummaryHeaders.Headers);
        var outcome = report.BattleResultType;
        Write(report.SelectedPlayerFleet, report.PlayerUser, report.IsPlayerAllianceStarbase, outcome);
        Write(report.SelectedTargetFleet, report.TargetUser, !report.IsPlayerAllianceStarbase, outcome switch
        {
            BattleResultType.VICTORY => BattleResultType.DEFEAT,
            BattleResultType.DEFEAT => BattleResultType.VICTORY,
            _ => outcome
        });
        EndSection();

        void Write(TargetData? fleet, UserProfile? user, bool isSideOfStarbase, BattleResultType result)
        {
            if (fleet == null)
                return;
            if (report.IsAllianceStarbase && isSideOfStarbase && fleet.TargetAllianceProfile is { } alliance)
            {
                AddAllianceProfileNameValue(alliance);
                AddEmptyValue();
            }
            else
            {
                var profile = fleet.User ?? user;
                var isHidden = IsPlayerHidden(profile);
                AddUserNameValue(isHidden ? UserProfile.HiddenUserProfile : profile);
                Add(isHidden ? _localeSettings.Unknown : profile == null ? null : CreateSingleValueTranslation(profile.Level));
            }

            SummaryTargetFleetToCSVLineCommon(report, fleet, result);
        }
    }

    void SummaryTargetFleetToCSVLineCommon(BattleTargetData report, TargetData fleet, BattleResultType outcome)
    {
        Add(outcome switch
        {
            BattleResultType.VICTORY => _localeSettings.OutcomeVictory,
            BattleResultType.PARTIAL_VICTORY => _localeSettings.OutcomePartialVictory,
            _ => _localeSettings.OutcomeDefeat
        });
        AddName(_localeSettings.ShipNameLocaleTextContext, fleet.Hull?.IdRefs);
        Add(fleet.Ship is { } ship ? CreateSingleValueTranslation(ship.Level) : null);
        AddStatValueTranslation(fleet, StatType.ShipStrength);
        SummaryAddShipXpTranslation(fleet);
        for (var i = 0; i < MaxOfficersExported; i++)
            AddName(_localeSettings.OfficerName, fleet.Officers?.ElementAtOrDefault(i)?.Spec?.IdRefs);
        foreach (var stat in new[] { StatType.CurrentHullHP, StatType.CurrentShieldHP })
        {
            AddStatValueTranslation(fleet, stat);
            AddStatValueTranslation(fleet.StatComparison, stat);
        }

        AddNamed(_localeSettings.Location, report.TargetSystemID);
        Add(CreateSingleValueTranslation(report.Time));
        EndRow();
    }

    void SummaryAddShipXpTranslation(TargetData fleet)
    {
        var levels = Ship.GetRequiredTotalXPBetween((int)Before(StatType.Level), (int)After(StatType.Level), (int)Before(StatType.ShipGrade));
        Add(CreateSingleValueTranslation((long)(After(StatType.XP) - Before(StatType.XP)) + levels));

        double Before(StatType type) => fleet.GetStat(type).CurrentValue;
        double After(StatType type) => fleet.StatComparison.GetStat(type).CurrentValue;
    }

    /// <summary>Who has won and who has lost in an attack on several targets.</summary>
    void MtaToCSV(BattleTargetData report)
    {
        if (!report.IsMtaNode)
            return;
        TranslationsToCSV(_localeSettings.MtaHeaders.Headers);
        Write(report.MtaWinnerPlayerIds, _localeSettings.OutcomeVictory);
        Write(report.MtaDefeatedPlayerIds, _localeSettings.OutcomeDefeat);
        for (var i = report.MtaWinsCount + report.MtaDefeatsCount; i < report.MtaSize; i++)
        {
            AddEmptyValues(3);
            EndRow();
        }

        EndSection();

        void Write(List<string>? players, LocaleTextContext outcome)
        {
            foreach (var id in players ?? [])
            {
                var profile = UserProfileManager.Instance.GetUserProfile(id, "", false);
                Add(outcome);
                AddPlayerText(profile?.Name);
                AddPlayerText(profile?.Tag);
                EndRow();
            }
        }
    }

    void RewardsToCSV(BattleTargetData report)
    {
        if (report.Rewards == null && !report.HasChestRewards && !report.HasChestMtaRewards)
            return;
        TranslationsToCSV(_localeSettings.RewardHeaders.Headers);
        CargoLootToCSV([.. report.Rewards ?? []]);
        if (report is { HasChestRewards: true, ChestIdRefs: { } chest })
            ChestToCSV(chest);
        if (report is { HasChestMtaRewards: true, ChestMtaIdRefs: { } shared })
            ChestToCSV(shared);
        EndSection();
    }

    void CargoLootToCSV(List<ResourceData?> loot)
    {
        foreach (var resource in loot)
        {
            AddName(_localeSettings.RewardName, resource?.Spec?.IdRefs);
            Add(resource == null ? null : CreateSingleValueTranslation(resource.Amount));
            EndRow();
        }
    }

    void ChestToCSV(IdRefs chest)
    {
        Add(BattleLogLocaleSettings.With(_localeSettings.ChestName, chest.LocaStringId));
        Add(CreateSingleValueTranslation(1L));
        EndRow();
    }

    void InfoStatsToCSV(BattleTargetData report)
    {
        TranslationsToCSV(_localeSettings.InfoHeaders.Headers);
        for (var i = 0; i < report.PlayerFleetCount; i++)
            InfoStatsTargetFleetToCSVLine(i, report.PlayerFleets[i]);
        for (var i = 0; i < report.TargetFleetCount; i++)
            InfoStatsTargetFleetToCSVLine(i, report.TargetFleets[i]);
        EndSection();
    }

    void InfoStatsTargetFleetToCSVLine(int index, TargetData? fleet)
    {
        if (fleet == null)
            return;

        Add(new LocaleTextContext(fleet.IsPlayer ? _localeSettings.TargetPlayerFleet : _localeSettings.TargetEnemyFleet) { TextParameters = [index + 1] });
        foreach (var stat in new[] { StatType.Attack, StatType.Defense, StatType.Health })
            AddStatValueTranslation(fleet, stat);
        AddName(_localeSettings.ShipAbilityName, fleet.Hull?.IdRefs);
        InfoStatsAddOfficerAbilityValue(fleet.Captain?.CaptainsManeuver);
        for (var i = 0; i < MaxOfficersExported; i++)
            InfoStatsAddOfficerAbilityValue(fleet.Officers?.ElementAtOrDefault(i)?.OfficerAbility);
        foreach (var stat in StatsAfterAbilities)
            AddStatValueTranslation(fleet, stat);
        Add(fleet.IsDisrupted ? _localeSettings.Yes : _localeSettings.No);
        Add(fleet.IsSupported ? _localeSettings.Yes : _localeSettings.No);
        EndRow();
    }

    void InfoStatsAddOfficerAbilityValue(IBuffData? ability) => AddNamed(_localeSettings.OfficerAbility, ability?.LocaId ?? NoText);
}
