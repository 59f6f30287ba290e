using System;

namespace Vantro.Orvex.Missions;

/// <summary>What the lists of the missions screen are called.</summary>
public partial class MissionsLocaleSettings
{
    [Stored]
    LocaleTextContext[] _tabHeadings =
    [
        Text("tab_missions", MissionsStaticCategory), Text("tab_away_teams", MissionsStaticCategory), Text("tab_dailies", MissionsStaticCategory), Text("tab_achievements", MissionsStaticCategory)
    ];

    [Stored] LocaleTextContext _acceptedMissionsView = Text("view_accepted", MissionsStaticCategory);
    [Stored] LocaleTextContext _availableMissionsView = Text("view_available", MissionsStaticCategory);
    [Stored] LocaleTextContext _archivedMissionsView = Text("view_archived", MissionsStaticCategory);
    [Stored] LocaleTextContext _awayTeamsMissionsView = Text("view_away_teams", MissionsStaticCategory);
    [Stored] LocaleTextContext _achievementsMissionsView = Text("view_achievements", MissionsStaticCategory);

    public LocaleTextContext[] TabHeadings => _tabHeadings;

    public bool TryGetLocale(MissionListView view, ref LocaleTextContext? localeContext)
    {
        LocaleTextContext? narrative = null;
        return TryGetLocale(view, ref localeContext, ref narrative);
    }

    /// <returns>False when there is no list. Those of the day have a title of their own.</returns>
    public bool TryGetLocale(MissionListView view, ref LocaleTextContext? localeContext, ref LocaleTextContext? narrativeContext)
    {
        narrativeContext = null;
        localeContext = view switch
        {
            MissionListView.Accepted => _acceptedMissionsView,
            MissionListView.Available => _availableMissionsView,
            MissionListView.Archived => _archivedMissionsView,
            MissionListView.AwayTeams => _awayTeamsMissionsView,
            MissionListView.Achievements => _achievementsMissionsView,
            MissionListView.DailyMissionsAchievements or MissionListView.Daily or MissionListView.None => null,
            _ => throw new ArgumentOutOfRangeException(nameof(view), view, null)
        };
        return view != MissionListView.None;
    }
}
