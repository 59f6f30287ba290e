using System;

namespace Vantro.Orvex.Leaderboards;

/// <summary>
/// A row of a ranking: who it is, how they stand, and how far they have risen. A click offers their page and a talk, or opens the page of the alliance; on the
/// player's own row beside the list it leads to the place in the list.
/// </summary>
public class LeaderboardRankItemWidget : Widget<IParticipant>
{
    enum Relation
    {
        Others, Allied, Self
    }

    const int _firstPlaceValue = 1;

    /// <summary>All places look the same from this one on.</summary>
    const int _ordinaryPlace = 4;

    static readonly int _allianceListItemHash = NameHash.Of("AllianceListItem");
    static readonly int _playerRelationshipHash = NameHash.Of("PlayerRelationship");
    static readonly int _rankHash = NameHash.Of("Rank");
    static readonly int _deltaHash = NameHash.Of("Delta");

    [Stored] UserProfileWidget _userProfileWidget;
    [Stored] AllianceProfileWidget _allianceProfileWidget;
    [Stored(Optional = true)] TextLocalizer? _deltaPosition;
    [Stored(Optional = true)] TextLocalizer? _position;
    [Stored] TextLocalizer _score;

    /// <summary>The player's own, beside the list.</summary>
    [Stored] bool _isDocked;
    [Stored(Optional = true)] TooltipActionTrigger? _tooltipTrigger;
    [Stored(Optional = true)] ActionLocaleSettingsList? _settings;
    [Stored(Optional = true)] Button? _button;
    [Stored] LeaderboardLocaleSettings _localeSettings;
    [Stored] Animator _animator;

    readonly LocaleTextContext _number = new("single_value", "numbers");

    /// <summary>Nobody falls to the first place.</summary>
    public int GetPositionDelta() => m_context.Position == _firstPlaceValue ? Math.Max(0, m_context.Delta) : m_context.Delta;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        OnClick(_button, OnClickWidget);
    }

    protected override void OnDidBindContext()
    {
        if (m_context.UserProfile is { } player)
            _userProfileWidget.Present(DataProvider, player);
        if (m_context.AllianceProfile is { } alliance)
            _allianceProfileWidget.Present(DataProvider, alliance);
    }

    protected override void OnAboutToReleaseContext()
    {
        _userProfileWidget.Drop();
        _allianceProfileWidget.Drop();
    }

    protected override void SetWidgetData()
    {
        var change = GetPositionDelta();
        if (_deltaPosition != null)
            _deltaPosition.SetContext(change == 0 ? _localeSettings.NoPositionContext : new LocaleTextContext(_number) { TextParameters = [Math.Abs(change)] });
        if (_position != null)
            _position.SetContext(m_context.Position < 1 ? _localeSettings.NoPositionContext : new LocaleTextContext(_number) { TextParameters = [m_context.Position] });
        _score.SetTextParameters((long)m_context.ScoreDouble);
        if (_tooltipTrigger != null)
        {
            _tooltipTrigger.Enabled = !_isDocked && m_context.UserProfile is { IsLocalPlayer: false };
            _tooltipTrigger.SetupAction(DataProvider as IActionHandler, m_context as IActionData, _settings != null ? _settings.GetActionList() : null);
        }

        SetAnimation(change);
    }

    void SetAnimation(int change)
    {
        _animator.SetIntegerSafe(_rankHash, m_context.Position is > 0 and < _ordinaryPlace ? m_context.Position : _ordinaryPlace);
        _animator.SetBoolSafe(_allianceListItemHash, m_context.AllianceProfile != null);
        _animator.SetIntegerSafe(_playerRelationshipHash, (int)(_isDocked || m_context.IsLocal ? Relation.Self : m_context.IsAllied ? Relation.Allied : Relation.Others));
        _animator.SetIntegerSafe(_deltaHash, Math.Sign(change));
    }

    void OnClickWidget()
    {
        if (_isDocked && DataProvider is LeaderboardDetailsViewController list)
            list.GoToLocalPlayer();
        else if (!_isDocked && m_context.AllianceProfile is { Id: not 0 } alliance)
            AllianceManager.Instance.ShowAllianceProfile(alliance.Id);
    }
}
