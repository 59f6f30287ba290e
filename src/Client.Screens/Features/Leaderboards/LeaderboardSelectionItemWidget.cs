using System.Linq;

namespace Vantro.Orvex.Leaderboards;

/// <summary>A list that the player can open: what it counts, who leads it, and the player's own place.</summary>
public class LeaderboardSelectionItemWidget : Widget<ILeaderboard>
{
    [Stored] ImageSelector _icon;
    [Stored] TextLocalizer _eventTitle;
    [Stored] TextLocalizer _description;
    [Stored] TextLocalizer _ownPlace;
    [Stored] Button _button;
    [Stored] LeaderboardRankItemWidget _topPlayerWidget;

    /// <summary>The places after the first.</summary>
    [Stored] LeaderboardRankItemWidget[] _nextWidgets = [];

    readonly LocaleTextContext _ownPlaceContext = new("own_place", "leaderboards");
    readonly LocaleTextContext _noOwnPlaceContext = new("own_place_none", "leaderboards");

    protected override void OnEnabled()
    {
        base.OnEnabled();
        OnClick(_button, OnClickSelectionItem);
    }

    protected override void OnDidBindContext()
    {
        _topPlayerWidget.SceneObject.SetActive(m_context.TopPlayer != null);
        if (m_context.TopPlayer is { } first)
            _topPlayerWidget.BindDataContext(null, first);
        for (var i = 0; i < _nextWidgets.Length; i++)
        {
            var next = m_context.Leaders.ElementAtOrDefault(i + 1);
            _nextWidgets[i].SceneObject.SetActive(next != null);
            if (next != null)
                _nextWidgets[i].BindDataContext(null, next);
        }
    }

    protected override void OnAboutToReleaseContext()
    {
        _topPlayerWidget.Drop();
        foreach (var next in _nextWidgets)
            next.Drop();
    }

    protected override void SetWidgetData()
    {
        _icon.SetIdentifierParams(m_context.GroupName);
        _eventTitle.SetIdentifierParams(m_context.ConfigId);
        _description.SetIdentifierParams(m_context.ConfigId);
        _ownPlace.SetContext(m_context.LocalPlayer is { Position: > 0 and var place } ? new LocaleTextContext(_ownPlaceContext) { TextParameters = [place] } : _noOwnPlaceContext);
    }

    void OnClickSelectionItem() => SectionID.Leaderboard_Details.Enter(m_context);
}
