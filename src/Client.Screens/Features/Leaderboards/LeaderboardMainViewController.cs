using Flags = Vantro.Orvex.Leaderboards.LeaderboardContext.DirtyFlagsConsts;

namespace Vantro.Orvex.Leaderboards;

/// <summary>The frame around all rankings: a tab for players and one for alliances, and what the lists count.</summary>
public class LeaderboardMainViewController : ViewController<LeaderboardContext>
{
    /// <summary>What the animator shows.</summary>
    enum EntryPoint
    {
        Lists, TopRanks, BackToTop, JoinAlliance
    }

    static readonly int _entryPointParameter = NameHash.Of("EntryPoint");
    static readonly int _errorMessageParameter = NameHash.Of("ErrorMessageVisible");
    static readonly int _unreachableParameter = NameHash.Of("Unreachable");

    [Stored] TabBarViewController _tabBar;
    [Stored] GenericButtonWidget _infoButton;
    [Stored] TextLocalizer _selectedLeaderboardBanner;
    [Stored] LeaderboardLocaleSettings _localeSettings;
    [Stored] Animator _animator;

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, HandleReactive);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, Show);
        OnClick(_infoButton, OnClickInfo);
        Hear(ref _tabBar.DidChangeSelectedTabEvent, OnDidChangeSelectedTab);
        Show();
    }

    void HandleReactive(int flags)
    {
        if ((flags & Flags.SELECT_LEADERBOARD_TAB) != 0)
            _tabBar.TabBar.SelectElement(m_context.SelectedTabIndex);
        if (!m_context.IsPreparingData)
            Show();
    }

    void Show()
    {
        var isAboutPlayers = m_context.SelectedTabIndex == 0;
        _selectedLeaderboardBanner.SetContext(isAboutPlayers ? _localeSettings.SelectPlayerLeaderboardContext : _localeSettings.SelectAllianceLeaderboardContext);
        _animator.SetIntegerSafe(_entryPointParameter, (int)(m_context.ActiveRankList switch
        {
            ParticipantList.None => EntryPoint.Lists,
            ParticipantList.PeerRanks => EntryPoint.BackToTop,
            _ => isAboutPlayers || LocalPlayer.HasAlliance ? EntryPoint.TopRanks : EntryPoint.JoinAlliance
        }));
        var isEmpty = m_context.ActiveRankList == ParticipantList.None ? m_context is { IsFetching: false, LeaderboardList: not { Count: > 0 } } : m_context.IsEmpty;
        _animator.SetBoolSafe(_unreachableParameter, isEmpty && m_context.IsUnreachable);
        _animator.SetBoolSafe(_errorMessageParameter, isEmpty && !m_context.IsUnreachable);
    }

    /// <summary>The bar also tells of the tab with which it begins.</summary>
    void OnDidChangeSelectedTab(int tabIdx, object? tab)
    {
        if (m_context.IsPreparingData || !LeaderboardManager.Instance.TryGetSectionIDbyTabIndex(tabIdx, out var section))
            return;
        var isHere = m_context.ActiveRankList == ParticipantList.None ? section == Sections.CurrentSection : tabIdx == (int?)m_context.SelectedLeaderboard?.ParticipationType;
        if (!isHere)
            section.Enter();
    }

    void OnClickInfo() => Popups.ShowInfoBox(m_context);
}
