using System;
using System.Collections.Generic;
using System.Linq;
using Flags = Vantro.Orvex.Leaderboards.LeaderboardContext.DirtyFlagsConsts;

namespace Vantro.Orvex.Leaderboards;

/// <summary>One ranking: the best, or those around the player, whose own row stays at hand below them.</summary>
public class LeaderboardDetailsViewController : ViewController<LeaderboardContext>, IDataContextProvider, IActionHandler
{
    /// <summary>The middle of what can be seen.</summary>
    const float Middle = 0.5f;

    [Stored] ImageSelector _icon;
    [Stored] TextLocalizer _leaderboardTitle;
    [Stored] TextLocalizer _description;
    [Stored] SmartScroller _participantsList;
    [Stored] ListDockDriver _dockedParticipant;
    [Stored] GenericButtonWidget _joinAllianceButton;
    [Stored] GenericButtonWidget _backToTopButton;

    ILeaderboard? _shown;

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, HandleReactive, Flags.SELECTED_LEADERBOARD | Flags.PARTICIPANT_LIST);
        OnClick(_backToTopButton, HidePeerRanks);
        OnClick(_joinAllianceButton, OnClickJoinAlliance);
        _participantsList.SetStartingPositionIndex(Sections.Activation.isGoBackStep && m_context.SelectedLeaderboard is { } shown ? m_context.Places.GetValueOrDefault(KeyOf(shown)) : 0);
        HandleReactive(Flags.Everything);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        if (_shown != null)
            m_context.Places[KeyOf(_shown)] = Math.Max(0, _participantsList.GetMiddleIndex());
        _participantsList.ClearContents();
        _dockedParticipant.ReleaseDataContext();
        _shown = null;
    }

    public void ShowPeerRanks() => m_context.ActiveRankList = ParticipantList.PeerRanks;

    public void HidePeerRanks()
    {
        _participantsList.SetStartingPositionIndex(0);
        m_context.ActiveRankList = ParticipantList.TopRanks;
    }

    /// <summary>Shows the player in this list, or else among their neighbours.</summary>
    public void GoToLocalPlayer()
    {
        var index = -1;
        if (_participantsList.TryGetIndex(_dockedParticipant.Context, ref index))
            _participantsList.TryScrollToIndex(index, Middle, Middle, 0, null);
        else if (m_context is { ActiveRankList: ParticipantList.TopRanks, SelectedLeaderboard.PeerRanks.Count: > 0 })
            ShowPeerRanks();
    }

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        m_context?.Owner.GetGenericActionStatus(target, type, behaviourMask) ?? ActionStatus.Unknown;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, index, [], behaviourMask, callback);

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        m_context?.Owner.RequestAction(target, type, index, costs, behaviourMask, callback) == true;

    void HandleReactive(int flags)
    {
        if (m_context.SelectedLeaderboard is not { } leaderboard || m_context.ActiveRankList == ParticipantList.None)
            return;

        _icon.SetIdentifierParams(leaderboard.GroupName);
        _leaderboardTitle.SetIdentifierParams(leaderboard.ConfigId);
        _description.SetIdentifierParams(leaderboard.ConfigId);

        // Whoever has scrolled on stays there when there is news of the same list.
        var rows = m_context.Participants?.ToList() ?? [];
        if (ReferenceEquals(_shown, leaderboard) && m_context.ActiveRankList == ParticipantList.TopRanks && (flags & Flags.PARTICIPANT_LIST) != 0)
            _participantsList.Refill(this, rows);
        else
            _participantsList.ClearAndGenerateContents(this, rows);
        _shown = m_context.ActiveRankList == ParticipantList.TopRanks ? leaderboard : null;
        if (m_context.ActiveRankList == ParticipantList.PeerRanks)
            _participantsList.TrySetNormalisedPosition(Middle, 0, null);

        // Where alliances compete, the player's row is that of the alliance, which is none of its members.
        var own = m_context.GetSpecificEventLocalPlayer(m_context.ActiveRankList) ?? m_context.LocalPlayer;
        if (own?.UserProfile != null || own?.AllianceProfile != null && m_context.ActiveRankList != ParticipantList.AllianceMember)
            _dockedParticipant.BindDataContext(this, own);
        else if (_dockedParticipant.Context != null)
            _dockedParticipant.ReleaseDataContext();
    }

    static (long, string) KeyOf(ILeaderboard leaderboard) => (leaderboard.EventId, leaderboard.ConfigId);

    static void OnClickJoinAlliance() => SectionID.Alliance_Join.Enter();
}
