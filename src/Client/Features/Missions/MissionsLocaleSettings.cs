using System;

namespace Vantro.Orvex.Missions;

/// <summary>What missions are called, and what stands around their words. Most texts get the id of the thing; take a copy before you put it in.</summary>
public partial class MissionsLocaleSettings : LocaleSettings
{
    public const string MissionsStaticCategory = "missions";
    public const string MissionsDynamicCategory = "entity";
    public const string DailyDynamicCategory = "event";
    public const string DynamicTitleIdFormat = "title_{0}";
    public const string DynamicNarrativeIdFormat = "narrative_{0}";

    [Stored] LocaleTextContext _missionTitleIdFormat = Text(DynamicTitleIdFormat, MissionsDynamicCategory);
    [Stored] LocaleTextContext _missionDescriptionIdFormat = Text(DynamicNarrativeIdFormat, MissionsDynamicCategory);
    [Stored] LocaleTextContext _missionTitleAsRewardIdFormat = Text("title_as_reward_{0}", MissionsDynamicCategory);
    [Stored] LocaleTextContext _missionDescriptionAsRewardIdFormat = Text("narrative_as_reward_{0}", MissionsDynamicCategory);
    [Stored] LocaleTextContext _dailyTitleIdFormat = Text(DynamicTitleIdFormat, DailyDynamicCategory);
    [Stored] LocaleTextContext _dailyDescriptionIdFormat = Text("subtitle_{0}", DailyDynamicCategory);

    public LocaleTextContext MissionTitleIdFormat => _missionTitleIdFormat;
    public LocaleTextContext MissionDescriptionIdFormat => _missionDescriptionIdFormat;

    /// <summary>Names a mission that comes with an offer or lies in a crate: before it begins, its texts may differ.</summary>
    public LocaleTextContext TitleAsReward(long mission) => AsReward(_missionTitleAsRewardIdFormat, _missionTitleIdFormat, mission);

    /// <inheritdoc cref="TitleAsReward"/>
    public LocaleTextContext DescriptionAsReward(long mission) => AsReward(_missionDescriptionAsRewardIdFormat, _missionDescriptionIdFormat, mission);

    static LocaleTextContext AsReward(LocaleTextContext asReward, LocaleTextContext usual, long mission)
    {
        var text = new LocaleTextContext();
        LocaleUtilities.GetLocaleTextContextWithFallback(asReward, usual, [mission], ref text);
        return text;
    }

    public bool TryGetLocale(MissionType type, ref LocaleTextContext? localeContext)
    {
        LocaleTextContext? narrative = null;
        return TryGetLocale(type, ref localeContext, ref narrative);
    }

    /// <returns>False when missions of this type have no texts.</returns>
    public bool TryGetLocale(MissionType type, ref LocaleTextContext? localeContext, ref LocaleTextContext? narrativeContext)
    {
        (localeContext, narrativeContext) = type switch
        {
            MissionType.None => (null, null),
            MissionType.Acquired or MissionType.ContractStation or MissionType.ContractSession or MissionType.Challenge => (_missionTitleIdFormat, _missionDescriptionIdFormat),
            MissionType.DailyMilestone or MissionType.DailyGoal => (_dailyTitleIdFormat, _dailyDescriptionIdFormat),
            _ => throw new ArgumentOutOfRangeException(nameof(type), type, null)
        };
        return localeContext != null;
    }

    static LocaleTextContext Text(string identifier, string category) => new(identifier, category) { OverrideBaseIdentifier = true };
}
