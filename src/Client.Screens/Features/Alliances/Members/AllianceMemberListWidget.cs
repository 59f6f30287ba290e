using System;
using System.Collections.Generic;
using System.Linq;
using PopupButton = Vantro.Orvex.PlayerProfile.PlayerContextPopupButton;

namespace Vantro.Orvex.Alliances;

/// <summary>The members of an alliance in a list. Beside each of them a popup opens with what can be done about them.</summary>
public class AllianceMemberListWidget : Widget<AllianceMemberListWidgetContext>, IDataContextProvider
{
    public enum SortCriteria
    {
        SortByNone, SortByRank, SortByContribution, SortByMilitary, SortByLastActivity
    }

    public enum PopupStyle
    {
        PopupStyleNone, PopupStyleProfile, PopupStyleActions
    }

    [Stored] SmartScrollerBase _scroller;
    [Stored] PopupStyle _popupStyle;

    /// <summary>Made when the first list is shown.</summary>
    [Stored] SceneObject _playerPopupTemplate;

    /// <summary>Lies over the screen while the popup is open; a click on it closes it.</summary>
    [Stored] Button _popupInputBlocker;

    /// <summary>Whether the list comes back from somebody's page with the same row in sight.</summary>
    [Stored] bool _storeSelectedIndex;
    [Stored] CarouselId _carouselId;

    readonly List<AllianceRank> _members = [];
    readonly PlayerContextPopupData _popupContext = new() { Buttons = [PopupButton.Profile, PopupButton.Chat] };
    readonly PlayerContextPopupData _managePopupContext = new()
    {
        Buttons = [PopupButton.Profile, PopupButton.Chat, PopupButton.MakeLeader, PopupButton.Promote, PopupButton.Demote, PopupButton.Kick]
    };
    List<LeaderboardRankingDataContext> _carouselWidgetContexts = [];
    PlayerContextPopupWidget? _popup;
    int _indexPosition;

    protected override void SetWidgetData()
    {
        CreatePopup();
        _members.Clear();
        _members.AddRange(Listed());
        _carouselWidgetContexts = CreateCarouselWidgetContextsFromAllianceMembers();
        TakeStoredPosition();
        _scroller.Refill(this, _carouselWidgetContexts);
    }

    protected override void OnAboutToReleaseContext()
    {
        ReleasePlayerPopup();
        DisableInputBlocker();
        _members.Clear();
    }

    /// <summary>Whoever comes back from a member's page finds that row.</summary>
    void TakeStoredPosition()
    {
        if (!_storeSelectedIndex || !CarouselIndexPositionManager.Instance.TryGetCarouselIndexPosition(_carouselId, out var position))
            return;
        CarouselIndexPositionManager.Instance.ClearCarouselIndexPosition(_carouselId);
        _scroller.SetStartingPositionIndex(position);
    }

    IEnumerable<AllianceRank> Listed()
    {
        var everybody = m_context.Profile.Members.Values;
        return m_context.Sort switch
        {
            SortCriteria.SortByRank => Sorted(everybody, AllianceSort.SortMembersByRank),
            SortCriteria.SortByContribution => Sorted(everybody, AllianceSort.SortMembersByContribution),
            SortCriteria.SortByMilitary => Sorted(everybody, AllianceSort.SortMembersByMilitaryMight),
            SortCriteria.SortByLastActivity => Sorted(everybody, AllianceSort.SortMembersByLastActivity),
            _ => []
        };

        // Equal members keep their places when the list is made again.
        static IEnumerable<AllianceRank> Sorted(IEnumerable<AllianceRank> members, Comparison<object> order) =>
            members.Order(Comparer<AllianceRank>.Create((a, b) => order(a, b)));
    }

    List<LeaderboardRankingDataContext> CreateCarouselWidgetContextsFromAllianceMembers() => [.. _members.Select((member, index) => new LeaderboardRankingDataContext(member)
    {
        Score = m_context.IsContributionPage ? (ulong)Math.Max(0, member.Contributions) : member.MilitaryMight,
        OnManageButtonClicked = OnManageButtonClicked,
        OnProfileAndChatButtonClicked = OnRankButtonClicked,
        ShouldShowNameAndLevel = m_context.IsContributionPage || m_context.IsMemberPage,
        // Whoever has given nothing has no place among the givers.
        Position = m_context.IsContributionPage && member.Contributions <= 0 ? 0 : index + 1,
        // Only where the rows show what they are ranked by.
        IsRanking = m_context.IsContributionPage || m_context.Sort == SortCriteria.SortByMilitary,
        PlayerLevel = member.Level,
        IsSelf = m_context.Profile.LocalPlayer is { } self && self.UserId == member.UserId
    })];

    /// <summary>What anybody can do about anybody.</summary>
    void OnRankButtonClicked(LeaderboardRankingWidget row)
    {
        var isActive = _popupStyle == PopupStyle.PopupStyleActions;
        Open(_popupContext, row, [PopupButton.Profile, isActive && !row.Context.IsSelf ? PopupButton.Chat : PopupButton.None]);
    }

    /// <summary>What the player's rank lets them do about another member. The server checks it again.</summary>
    void OnManageButtonClicked(LeaderboardRankingWidget row)
    {
        if (m_context.Profile.LocalPlayer is not { } player)
        {
            OnRankButtonClicked(row);
            return;
        }

        var (member, settings) = (row.Context, AllianceManager.Instance.AllianceSettings);
        var isBelow = !member.IsSelf && member.Rank >= player.Rank;
        PlayerContextPopupButton[] buttons = _popupStyle != PopupStyle.PopupStyleActions ? [PopupButton.Profile] :
        [
            PopupButton.Profile,
            member.IsSelf ? PopupButton.None : PopupButton.Chat,
            May(PopupButton.MakeLeader, AlliancePermission.TransferLeader),
            // Nobody raises others above their own rank.
            settings.IsHighestRank(member.Rank) || member.Rank <= player.Rank ? PopupButton.None : May(PopupButton.Promote, AlliancePermission.Promote),
            settings.IsLowestRank(member.Rank) ? PopupButton.None : May(PopupButton.Demote, AlliancePermission.Demote),
            May(PopupButton.Kick, AlliancePermission.RemoveUser)
        ];
        Open(_managePopupContext, row, buttons);

        PlayerContextPopupButton May(PlayerContextPopupButton button, AlliancePermission permission) =>
            isBelow && AllianceManager.Instance.HasPermissionToPerformAction(permission, m_context.Profile) ? button : PopupButton.None;
    }

    void Open(PlayerContextPopupData about, LeaderboardRankingWidget row, PlayerContextPopupButton[] buttons)
    {
        if (_popup == null)
            return;

        var member = row.Context;
        _indexPosition = member.Position - 1;
        (about.Buttons, about.UserID, about.UserRankId) = (buttons, member.UserId ?? "", member.RankId);
        (about.UserName, about.AllianceName) = (member.PlayerName ?? "", m_context.Profile.Name);
        _popupInputBlocker.SceneObject.SetActive(true);
        _popupInputBlocker.Clicked.Add(DisableInputBlocker);

        _popup.BindDataContext(this, about);
        _popup.Open(row.GetPopupPosition());
        _popup.OnHidden = OnPlayerPopupHidden;
        _popup.OnTriggeredSectionChange = OnTriggeredSectionChange;
    }

    void CreatePopup()
    {
        if (_popupStyle == PopupStyle.PopupStyleNone || _popup != null)
            return;
        _popup = SceneObject.Instantiate(_playerPopupTemplate, _popupInputBlocker.Transform).GetComponent<PlayerContextPopupWidget>();
    }

    void ReleasePlayerPopup()
    {
        if (_popup != null)
            SceneObject.Destroy(_popup.SceneObject);
        _popup = null;
    }

    void DisableInputBlocker()
    {
        _popupInputBlocker.Clicked.Remove(DisableInputBlocker);
        if (_popup == null)
            _popupInputBlocker.SceneObject.SetActive(false);
        else
            _popup.Close();
    }

    void OnPlayerPopupHidden(IVisibilityHandler popup, object? context)
    {
        _popupInputBlocker.SceneObject.SetActive(false);
    }

    void OnTriggeredSectionChange()
    {
        if (_storeSelectedIndex)
            CarouselIndexPositionManager.Instance.AddCarouselIndexPosition(_carouselId, _indexPosition, overwriteExistingValue: true);
    }
}
