using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Flags = Vantro.OrvexPlatform.Models.EventModel.DirtyFlagsConsts;

namespace Vantro.Orvex.Leaderboards;

/// <summary>What all screens of rankings look at: the lists to choose from, the chosen one, and which part of it is shown.</summary>
public class LeaderboardContext : IReactiveObservable, ITitle, IOwnedContext<IActionHandler>, ITabBar
{
    public static class DirtyFlagsConsts
    {
        /// <summary><see cref="IsPreparingData"/>.</summary>
        public const int LOADING_STATE = 1;
        public const int SELECTION_LIST = 2;
        public const int SELECT_LEADERBOARD_TAB = 4;
        public const int SELECTED_LEADERBOARD = 8;

        /// <summary>Another part is shown, or there is news in it.</summary>
        public const int PARTICIPANT_LIST = 16;
        public const int Everything = 31;
    }

    readonly LeaderboardLocaleSettings _localeSettings;
    int _fetch;

    LeaderboardContext(IActionHandler owner, LocaleTextContext[] tabs, LeaderboardLocaleSettings localeSettings)
    {
        (Owner, _localeSettings) = (owner, localeSettings);
        (Title, Narrative) = (localeSettings.HeaderInfoContext, new LocaleTextContext(localeSettings.DescriptionInfoContext));
        DataTabs = tabs.Select(static tab => new GenericButtonContext { MainTextContext = tab, LayoutType = ButtonLayoutType.LabelOnly, OverrideLabelConfiguration = true }).ToList();
    }

    /// <summary>Each change is told at once.</summary>
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    // The title of the box that explains the lists.
    public LocaleTextContext Title { get; }
    public LocaleTextContext Narrative { get; }

    /// <summary>Shows who is in a list, and opens a talk with them.</summary>
    public IActionHandler Owner { get; }

    public IList DataTabs { get; }
    public int Pip => 0;
    public PipTypeFilter[] Pips => [];
    public InputAction[] ShortcutInputActions => [];

    /// <summary>The middle row of what was seen of each list, for the way back.</summary>
    public Dictionary<(long Event, string List), int> Places { get; } = [];

    /// <summary>0 for players, 1 for alliances.</summary>
    public int SelectedTabIndex { get; set => DirtyFlagsObservable.Set(ref field, value, DirtyFlagsConsts.SELECT_LEADERBOARD_TAB); }
    public bool IsPreparingData { get; set => DirtyFlagsObservable.Set(ref field, value, DirtyFlagsConsts.LOADING_STATE); }

    /// <summary>The rows of the chosen list couldn't be had. The next look asks for them again.</summary>
    public bool IsUnreachable { get; private set => DirtyFlagsObservable.Set(ref field, value, DirtyFlagsConsts.LOADING_STATE); }

    /// <summary>The rows of the chosen list are on their way.</summary>
    public bool IsFetching { get; private set => DirtyFlagsObservable.Set(ref field, value, DirtyFlagsConsts.LOADING_STATE); }

    /// <summary>Nobody stands in the part that is shown, as far as anybody knows.</summary>
    public bool IsEmpty => !IsFetching && Participants is not { Count: > 0 };

    /// <summary>Null when there are none.</summary>
    public IList<ILeaderboard>? LeaderboardList { get; set => DirtyFlagsObservable.Set(ref field, value, DirtyFlagsConsts.SELECTION_LIST); }
    public ParticipantList ActiveRankList { get; set => DirtyFlagsObservable.Set(ref field, value, DirtyFlagsConsts.PARTICIPANT_LIST); }

    public ILeaderboard? SelectedLeaderboard
    {
        get;
        set
        {
            if (ReferenceEquals(field, value))
                return;
            field?.DirtyFlagsObservable.Unsubscribe(OnLeaderboardChanged);
            field = value;
            field?.DirtyFlagsObservable.Subscribe(OnLeaderboardChanged);
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.SELECTED_LEADERBOARD);
        }
    }

    /// <summary>The player's own row, or that of the alliance.</summary>
    public IParticipant? LocalPlayer => SelectedLeaderboard?.LocalPlayer;

    /// <summary>The rows of the part that is shown.</summary>
    public IReadOnlyList<IParticipant>? Participants => ActiveRankList switch
    {
        ParticipantList.TopRanks => SelectedLeaderboard?.TopRanks,
        ParticipantList.PeerRanks => SelectedLeaderboard?.PeerRanks,
        ParticipantList.AllianceMember => SelectedLeaderboard?.AllianceMemberRanks,
        _ => null
    };

    public static LeaderboardContext GenerateContext(IActionHandler manager, LocaleTextContext[] tabLocaleContexts, LeaderboardLocaleSettings localeSettings) =>
        new(manager, tabLocaleContexts, localeSettings);

    /// <summary>The part with which a list opens, to be asked before it is chosen: on the way back that which was shown, else the best.</summary>
    public ParticipantList FirstPartOf(ILeaderboard list) =>
        Hub.SectionManager.Activation.isGoBackStep && ReferenceEquals(SelectedLeaderboard, list) && ActiveRankList != ParticipantList.None ? ActiveRankList : ParticipantList.TopRanks;

    /// <summary>The player's row as it stands in a part, if it is there.</summary>
    public IParticipant? GetSpecificEventLocalPlayer(ParticipantList participantList) => (SelectedLeaderboard as EventModel)?.GetSpecificLocalPlayer((RankingFetchType)participantList);

    /// <summary>The player chose something whose rows have to be asked for. The answers about what he chose before count no more.</summary>
    /// <returns>To be told of each answer whether it is a failure.</returns>
    public Action<bool> BeginFetch(int answers = 1)
    {
        var fetch = ++_fetch;
        (IsUnreachable, IsFetching) = (false, true);
        return hasFailed =>
        {
            if (fetch != _fetch)
                return;
            IsUnreachable |= hasFailed;
            IsFetching = --answers > 0;
        };
    }

    /// <summary>Lets the box explain these lists.</summary>
    public void UpdateInfoPopupDetails(List<ILeaderboard>? leaderboards)
    {
        if (leaderboards is not { Count: > 0 })
            return;

        Narrative.TextParameters = [string.Join("\n\n", leaderboards.Select(Describe))];
    }

    string Describe(ILeaderboard leaderboard) => LocaleUtilities.Localize(new LocaleTextContext(_localeSettings.LeaderboardDescriptionContext)
    {
        TextParameters =
        [
            new LocaleTextContext(_localeSettings.LeaderboardTitleTemplateContext) { IdentifierParameters = [leaderboard.ConfigId] },
            new LocaleTextContext(_localeSettings.LeaderboardDescriptiontemplateContext) { IdentifierParameters = [leaderboard.ConfigId] }
        ]
    }, true, false);

    void OnLeaderboardChanged(int flags)
    {
        var shown = ActiveRankList switch
        {
            ParticipantList.TopRanks => Flags.PARTICIPANT_LIST,
            ParticipantList.PeerRanks => Flags.PEER_LIST,
            ParticipantList.AllianceMember => Flags.ALLIANCE_MEMBER_LIST,
            _ => 0
        };
        if ((flags & shown) != 0)
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.PARTICIPANT_LIST);
    }
}
