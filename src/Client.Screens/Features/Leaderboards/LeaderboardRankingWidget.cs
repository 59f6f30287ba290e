using System;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Leaderboards;

/// <summary>A row of a list that has an order. What its template has no room for isn't shown.</summary>
public class LeaderboardRankingWidget : Widget<LeaderboardRankingDataContext>
{
    public enum IsSelfValues
    {
        Undefined, NotSelf, Self
    }

    const int _lastOnlineVisible = 1;
    const int _lastOnlineHidden = 0;
    const double ForgottenDays = 30;
    const long StandardAvatar = 1;

    static readonly int SelfInListHash = NameHash.Of("SelfInList");
    static readonly int PositionHash = NameHash.Of("Position");
    static readonly int IsRankingHash = NameHash.Of("IsRanking");
    static readonly int LastOnlineHash = NameHash.Of("LastOnline");
    static readonly LocaleTextContext _unknownLocaleContext = new("leaderboards_name_unknown", "leaderboards");

    [Stored(Optional = true)] Button? _button;
    [Stored] Button _manageButton;
    [Stored(Optional = true)] Button? _profileAndChatButton;
    [Stored] TextLocalizer _position;
    [Stored] TextLocalizer _playerName;
    [Stored] TextLocalizer _lastOnlineTime;
    [Stored] TextLocalizer _playerLevel;
    [Stored(Optional = true)] ImageSelector? _playerProfileImage;
    [Stored] FrameAndAvatarWidget _frameAndAvatarWidget;
    [Stored(Optional = true)] TextLocalizer? _allianceTag;
    [Stored] TextLocalizer _allianceMemberRank;
    [Stored] Label _allianceMemberRankText;
    [Stored(Optional = true)] ImageSelector? _allianceMemberRankImage;
    [Stored(Optional = true)] ImageSelector? _allianceEmblem;
    [Stored] SceneObject _selfIdentifier;

    // Signs of the five ranks, the leader's first.
    [Stored] Color _admiralColor = Color.White;
    [Stored] Color _commodoreColor = Color.White;
    [Stored] Color _premierColor = Color.White;
    [Stored] Color _operativeColor = Color.White;
    [Stored] Color _agentColor = Color.White;

    [Stored(Optional = true)] Graphic? _positionChangeUpImage;
    [Stored(Optional = true)] Graphic? _positionChangeDownImage;
    [Stored(Optional = true)] Graphic? _positionChangeEqualImage;
    [Stored(Optional = true)] TextLocalizer? _positionChangeAmount;
    [Stored] TextLocalizer _totalPoints;

    // What a popup about this player opens beside.
    [Stored] RectTransform _popupManageTransform;
    [Stored] Animator _animator;

    readonly LocaleTextContext _lastOnlineTimeTextContext = new("last_online_timestamp", "alliances") { ForceLocalizeParams = true };
    readonly LocaleTextContext _currentlyOnlineTextContext = new("currently_online", "alliances") { ForceLocalizeParams = true };
    readonly LocaleTextContext _lastOnlineOverOneMonthTextContext = new("last_online_over_one_month", "alliances") { ForceLocalizeParams = true };
    readonly LocaleTextContext _allianceStatusAndPlayerNameTextContext = new("shared_x_then_y", "shared_common") { ForceLocalizeParams = true };
    readonly LocaleTextContext _diplomacySymbolTextContext = new("diplomacy_alliance_symbol_{0}", "alliances") { OverrideBaseIdentifier = true, ForceLocalizeParams = true };

    /// <summary>The popup's place in pixels of the screen.</summary>
    public Vector2 GetPopupPosition() => Vector2.Transform(_popupManageTransform.Rect.Center, _popupManageTransform.ToScreen);

    protected override void OnDidBindContext()
    {
        _frameAndAvatarWidget.BindDataContext(DataProvider, m_context.Portrait);
        _diplomacySymbolTextContext.IdentifierParameters = [(int)m_context.AllianceDiplomacyStatus];
        _allianceStatusAndPlayerNameTextContext.TextParameters =
            m_context.AllianceDiplomacyStatus == AllianceDiplomacyStatus.Neutral ? ["", m_context.PlayerName ?? ""] : [_diplomacySymbolTextContext, $" {m_context.PlayerName}"];
        SetWidgetAnimation();
    }

    protected override void OnAboutToReleaseContext() => _frameAndAvatarWidget.Drop();

    protected override void ClearWidgetData()
    {
        if (m_context == null)
            return;
        if (_button != null && m_context.OnButtonClicked != null)
            _button.Clicked.Remove(m_context.OnButtonClicked);
        if (_profileAndChatButton != null)
            _profileAndChatButton.Clicked.Remove(OnProfileAndChatButtonClicked);
        _manageButton.Clicked.Remove(OnManageButtonClicked);
    }

    protected override void SetWidgetData()
    {
        _position.SetTextParameters(m_context.Position < 1 ? "-" : LocaleUtilities.LocalizeNumber(m_context.Position));
        ShowName();
        if (_playerProfileImage != null)
            _playerProfileImage.SetIdentifierParams(Math.Max(StandardAvatar, m_context.PlayerAvatar));
        ShowWhen(_allianceTag, m_context.ShouldShowAllianceTag && !string.IsNullOrEmpty(m_context.AllianceTag), m_context.AllianceTag ?? "");
        if (_allianceEmblem != null)
            _allianceEmblem.SetIdentifierParams(m_context.AllianceEmblem);
        ShowRank();
        ShowRankChange();
        ShowWhen(_totalPoints, m_context.ShouldShowScore, m_context.Score);
        _selfIdentifier.SetActive(m_context.IsSelf);
        ShowLastActivity();
        ListenToButtons();
    }

    void SetWidgetAnimation()
    {
        _animator.SetIntegerSafe(SelfInListHash, (int)(m_context.IsSelf ? IsSelfValues.Self : IsSelfValues.NotSelf));
        _animator.SetIntegerSafe(PositionHash, m_context.Position);
        _animator.SetBoolSafe(IsRankingHash, m_context.IsRanking);
        _animator.SetIntegerSafe(LastOnlineHash, m_context.HasLastActivity ? _lastOnlineVisible : _lastOnlineHidden);
    }

    void ShowName()
    {
        if (string.IsNullOrEmpty(m_context.PlayerName))
            _playerName.SetContext(_unknownLocaleContext);
        else
            _playerName.SetContext(_allianceStatusAndPlayerNameTextContext);
        if (m_context.ShouldShowNameAndLevel)
            _playerLevel.SetTextParameters(string.IsNullOrEmpty(m_context.PlayerName) ? 0 : m_context.PlayerLevel);
    }

    void ShowRank()
    {
        _allianceMemberRank.SceneObject.SetActive(m_context.ShouldShowAllianceMemberRank);
        _allianceMemberRank.SetIdentifierParams(m_context.Rank);

        _allianceMemberRankText.Color = GetAllianceRankColor((int)m_context.Rank);
        if (_allianceMemberRankImage != null)
            _allianceMemberRankImage.SetIdentifierParams(m_context.Rank);
    }

    Color GetAllianceRankColor(int rank) => rank switch
    {
        0 => _admiralColor,
        1 => _commodoreColor,
        2 => _premierColor,
        3 => _operativeColor,
        _ => _agentColor
    };

    void ShowRankChange()
    {
        if (_positionChangeAmount == null)
            return;

        var change = m_context.RankChangeAmount;
        _positionChangeAmount.SceneObject.SetActive(m_context.ShouldShowRankChange && change != 0);
        if (!m_context.ShouldShowRankChange)
            return;

        _positionChangeAmount.SetTextParameters(Math.Abs((long)change));
        var shown = change > 0 ? _positionChangeUpImage : change < 0 ? _positionChangeDownImage : _positionChangeEqualImage;
        foreach (var sign in new[] { _positionChangeUpImage, _positionChangeDownImage, _positionChangeEqualImage }.OfType<Graphic>())
            sign.SceneObject.SetActive(sign == shown);
        if (shown != null && _positionChangeAmount.GetComponent<Label>() is { } amount)
            amount.Color = shown.Color;
    }

    void ShowLastActivity()
    {
        if (!m_context.HasLastActivity)
            return;

        var since = m_context.TimeSinceLastActivity;
        if (m_context.IsOnline)
            _lastOnlineTime.SetContext(_currentlyOnlineTextContext);
        else if (since.TotalDays > ForgottenDays)
            _lastOnlineTime.SetContext(_lastOnlineOverOneMonthTextContext);
        else
        {
            _lastOnlineTimeTextContext.TextParameters = [LocaleUtilities.LocalizeTimeToSpans((long)since.TotalMilliseconds)];
            _lastOnlineTime.SetContext(_lastOnlineTimeTextContext);
        }
    }

    void ListenToButtons()
    {
        Listen(_button, m_context.OnButtonClicked);
        Listen(_manageButton, m_context.OnManageButtonClicked == null ? null : OnManageButtonClicked);
        Listen(_profileAndChatButton, m_context.OnProfileAndChatButtonClicked == null ? null : OnProfileAndChatButtonClicked);

        static void Listen(Button? button, Action? act)
        {
            if (button == null || act == null)
                return;
            button.Clicked.Add(act);
        }
    }

    void OnManageButtonClicked() => m_context.OnManageButtonClicked?.Invoke(this);
    void OnProfileAndChatButtonClicked() => m_context.OnProfileAndChatButtonClicked?.Invoke(this);

    static void ShowWhen(TextLocalizer? label, bool shown, object value)
    {
        if (label == null)
            return;
        label.SceneObject.SetActive(shown);
        if (shown)
            label.SetTextParameters(value);
    }
}
