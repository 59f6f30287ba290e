using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A part of the map's panel that stays over what was tapped. What it has to say keeps clear of the screen's edges.</summary>
public abstract class MapPanelWidget : Widget<NavigationInteractionUIContext>
{
    /// <summary>Units between the words and the edge.</summary>
    const float Edge = 24;
    const float LowerEdge = 176;

    /// <summary>Units between the words and the buttons of the HUD.</summary>
    const float Gap = 8;
    const int MostMoves = 4;

    /// <summary>The HUD's menus stand at both sides.</summary>
    const float SideEdge = 124;

    /// <summary>What has to be read.</summary>
    [Stored(Optional = true)] RectTransform? _words;

    /// <summary>What the place is called.</summary>
    [Stored(Optional = true)] TextLocalizer? _placeName;

    [AllowNull] protected RectTransform _containerTransform;
    Vector3 _wordsPlace;

    /// <summary>The widget belongs to what is chosen now.</summary>
    protected abstract bool IsFollowing { get; }

    protected override void OnStarted()
    {
        _containerTransform = Transform.Parent as RectTransform;
        if (_words != null)
            _wordsPlace = _words.LocalPosition;
    }

    protected override void OnLateUpdate()
    {
        if (m_context != null && IsFollowing)
            UpdatePosition();
    }

    protected void UpdatePosition()
    {
        if (_containerTransform == null)
            return;

        var place = m_context.GetLocalPosition(_containerTransform);
        Transform.LocalPosition = place;
        if (_words == null)
            return;

        // Above the place where there is no room below it: the fleets stand at the lower edge.
        var (room, own) = (_containerTransform.Rect, _words.Rect);
        var wanted = place + _wordsPlace;
        if (wanted.Y + own.Min.Y < room.Min.Y + LowerEdge)
            wanted.Y = place.Y - _wordsPlace.Y - own.Min.Y;
        var lowest = room.Min - own.Min + new Vector2(SideEdge, LowerEdge);
        var highest = Vector2.Max(lowest, room.Max - own.Max - new Vector2(SideEdge, Edge));
        _words.LocalPosition = new Vector3(KeepClearOfHud(_words, Vector2.Clamp(new Vector2(wanted.X, wanted.Y), lowest, highest)), 0) - place;
    }

    /// <summary>Buttons lie over the map: below those of the upper half there is room, and above those of the lower.</summary>
    Vector2 KeepClearOfHud(RectTransform box, Vector2 place)
    {
        var (room, words) = (_containerTransform.Rect, box.Rect);
        // Whoever makes way for one may come upon the next.
        for (var (round, hasMoved) = (0, true); hasMoved && round < MostMoves; round++)
        {
            hasMoved = false;
            foreach (var obstacle in LabelObstacle.Shown)
            {
                if (!obstacle.IsSeen || !obstacle.TakesClicks || obstacle.SceneObject == box.SceneObject)
                    continue;

                var area = _containerTransform.FromScreen(obstacle.UiTransform!.ScreenRect);
                if (!area.Overlaps(words with { Min = words.Min + place }))
                    continue;

                place.Y = area.Center.Y > room.Center.Y ? area.Min.Y - Gap - words.Max.Y : area.Max.Y + Gap - words.Min.Y;
                hasMoved = true;
            }
        }

        return place;
    }

    /// <summary>Plays the way in or out once; a widget that is there already stays as it is.</summary>
    protected void ShowBy(Animator animator, bool shown)
    {
        if (animator.GetCurrentState(0).TagHash != NameHash.Of(shown ? m_context.ShowAnimTag : m_context.HideAnimTag))
            animator.SetTriggerWrapper(shown ? m_context.ShowAnimHash : m_context.HideAnimHash);
    }

    protected void NamePlace()
    {
        if (_placeName != null)
            _placeName.OverrideLocalizedText(m_context.Planet is { } planet ? ObjectViewerBaseWidget.NameOf(planet) : BookmarksManager.Instance.GetDefaultBookmarkName(CreateBookmark()));
    }

    /// <summary>The place that was tapped, to be kept.</summary>
    protected Bookmark CreateBookmark()
    {
        var address = NavigationManager.Current.ViewData.ViewingAddress;
        var galaxyPosition = NavigationUtils.GetGalaxyPosition(address);
        return new Bookmark(new Location(address, galaxyPosition, m_context.Position, NodeDepth.SolarSystem, 0).ToKeep(), BookmarkLocationType.SystemSpace);
    }
}
