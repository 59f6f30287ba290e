using System;
using System.Linq;
using Params = Vantro.OrvexServer.Models.MissionRequirement.Types;

namespace Vantro.Orvex.Missions;

/// <summary>What goes into the text of a condition: names, which are texts themselves, and numbers.</summary>
public partial class MissionsLocaleSettings
{
    const string NoLimit = "…";

    [Stored] StatLocaleSettingDatabase _statRegistry = null!;
    [Stored] ModuleConstructionLocaleSettings _moduleDetailLocale = null!;
    [Stored] FactionsLocaleSettings _factionsLocaleSettings = null!;
    [Stored] LocaleTextContext _shipTypeName = Text("hull_kind_{0}", "ship_construction");

    /// <returns>Null when it says all without any.</returns>
    public object[]? GetRequirementTextParameters(IMissionRequirement? missionReq)
    {
        if (missionReq is null)
        {
            Debug.LogError("MissionRequirementUtil::Requirements obj is null, can't display requirement");
            return null;
        }

        return missionReq.Type switch
        {
            MissionRequirementType.SAllOfficersCoreStatTotal => With<Params.AllOfficersCoreStatTotalParams>(missionReq, crew => [NameOf(crew.Type)!, crew.Value]),
            MissionRequirementType.SAtLeastOneOfficerWithCoreStat => With<Params.AtLeastOneOfficerWithCoreStatParams>(missionReq, officer => [NameOf(officer.Type)!, officer.Value]),
            MissionRequirementType.SStarbaseModuleLevel => With<Params.StarbaseModuleLevelParams>(missionReq, module => [NameOfModule(module.Type)!, module.Value]),
            MissionRequirementType.SPreviouslyCompletedMission => With<Params.PreviouslyCompletedMissionParams>(missionReq, mission => [Named(_missionTitleIdFormat, mission.Value)]),
            MissionRequirementType.SHullType => With<Params.HullTypeParams>(missionReq, ship => [Named(_shipTypeName, (int)ship.Type), ship.Value]),
            MissionRequirementType.SHullGrade => With<Params.HullGradeParams>(missionReq, ship => [ship.Grade, ship.Value]),
            MissionRequirementType.SComponentValue => With<Params.ComponentValueParams>(missionReq, part => [part.Value]),
            MissionRequirementType.SPlayerLevelRange => With<Params.PlayerLevelRangeParams>(missionReq, level => [Math.Max(level.MinValue, 1), level.MaxValue < 1 ? NoLimit : level.MaxValue]),
            MissionRequirementType.SFactionStanding => With<Params.FactionStandingParams>(missionReq, standing => [NameOfFaction(standing.Id)!, NameOfRank(standing.Id, standing.Amount)!]),
            _ => throw new ArgumentOutOfRangeException(nameof(missionReq), missionReq.Type, null)
        };
    }

    static object[]? With<T>(IMissionRequirement requirement, Func<T, object[]> toParameters) where T : class =>
        requirement.TryGetRequirementParams<T>(out var wanted) ? toParameters(wanted) : null;

    LocaleTextContext? NameOf(OfficerCoreStatType type)
    {
        LocaleTextContext? name = null;
        var stat = type switch
        {
            OfficerCoreStatType.Attack => StatType.Attack,
            OfficerCoreStatType.Defense => StatType.Defense,
            OfficerCoreStatType.Health => StatType.Health,
            _ => (StatType?)null
        };
        if (stat is { } known && _statRegistry.GetLocaleSetting(known) is { } setting)
            setting.TryGetNameContext(shortVersion: false, caps: false, ref name);
        return name;
    }

    LocaleTextContext? NameOfModule(int module) =>
        _moduleDetailLocale.TryGetNameContext(shortVersion: true, caps: false, out var name) ? Named(name, module) : null;

    LocaleTextContext? NameOfFaction(long faction) => _factionsLocaleSettings.TryGetNameInstance(_factionsLocaleSettings.GetFactionForId(faction), shortVersion: false, caps: false, out var name) ? name : null;

    /// <param name="tier">Its place among those of the faction, from the worst opinion on.</param>
    LocaleTextContext? NameOfRank(long faction, long tier) => FactionsManager.Instance.TryGetFaction(faction, out var known) && known.Spec?.Tiers.ElementAtOrDefault((int)tier) is { } rank
        ? Named(_factionsLocaleSettings.RankTemplate, rank.IdRefs.LocaId) : null;

    static LocaleTextContext Named(LocaleTextContext template, long id) => new(template) { IdentifierParameters = [id] };
}
