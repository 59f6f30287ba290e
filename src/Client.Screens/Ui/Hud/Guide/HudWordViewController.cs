using System;
using System.Numerics;

namespace Vantro.Orvex.HUD;

/// <summary>A ring around something new, and a bubble that opens from it towards the middle. It follows the thing, and catches no pointer.</summary>
public sealed class HudWordViewController : ViewController<HudWord>
{
    /// <summary>Units between the thing and its ring.</summary>
    const float Margin = 6;

    /// <summary>A share of the screen.</summary>
    const float Corner = 0.08f;

    const int MostTurns = 4;

    [Stored] RectTransform _ring;
    [Stored] TooltipWidget _bubble;
    [Stored] RectTransform _body;

    readonly TutorialTooltipContext _place = new() { Anchor = TooltipAnchor.Undefined };

    /// <summary>The point of the thing from which the bubble opens.</summary>
    Vector2 _edge;

    /// <summary>Pixels by which it opens beside that point.</summary>
    Vector2 _aside;

    protected override void OnDidBindCanvasContext()
    {
        _place.Description = m_context.Words;
        Follow();
        _bubble.BindDataContext(null, _place);
        Place(Vector2.Zero);
    }

    protected override void OnLateUpdate()
    {
        if (m_context == null)
            return;

        var (hasMoved, aside) = (Follow(), FindWayAside());
        if (hasMoved || aside != _aside)
            Place(aside);
        // Beside a button in the corner, its first lines would lie above the screen.
        if (_body.ScreenRect is var own && own.Max.Y > Screen.Height)
            _body.AnchoredPosition -= new Vector2(0, (own.Max.Y - Screen.Height) * _body.Rect.Height / own.Height);
    }

    void Place(Vector2 aside)
    {
        _aside = aside;
        _place.Position = _edge + aside;
        _bubble.RefreshAppearance();
    }

    /// <summary>
    /// The next goal and its button often lie just below the thing, and the player may want to press that meanwhile: the bubble then opens beside them, and below
    /// what the player owns. It stays there, as somebody reads it.
    /// </summary>
    Vector2 FindWayAside()
    {
        var own = new Rect(_body.ScreenRect.Min - _aside, _body.ScreenRect.Size);
        var way = FindWay(own, _aside, isBeside: true);
        return own.Min.X + way.X >= 0 && own.Max.X + way.X <= Screen.Width ? way : FindWay(own, Vector2.Zero, isBeside: false);
    }

    /// <param name="own">Where it would open.</param>
    /// <param name="isBeside">Otherwise it goes towards the middle: a narrow window has no room beside things.</param>
    Vector2 FindWay(Rect own, Vector2 way, bool isBeside)
    {
        var isToTheRight = way.X == 0 ? own.Center.X > _edge.X : way.X > 0;
        var isDown = own.Center.Y > Screen.Height / 2f;
        // Beside one thing there may be another.
        for (var turn = 0; turn < MostTurns; turn++)
        {
            var place = new Rect(own.Min + way, own.Size);
            foreach (var obstacle in LabelObstacle.Shown)
            {
                if (obstacle is not { IsSeen: true, TakesClicks: true } || obstacle.UiTransform == _body || obstacle.UiTransform!.ScreenRect is var taken && !taken.Overlaps(place))
                    continue;
                if (isBeside && obstacle.Edge != SafeAreaType.Top)
                    way.X = isToTheRight ? Math.Max(way.X, taken.Max.X - _edge.X) : Math.Min(way.X, taken.Min.X - _edge.X);
                else
                    way.Y = isDown ? Math.Min(way.Y, taken.Min.Y - own.Max.Y - 1) : Math.Max(way.Y, taken.Max.Y - own.Min.Y + 1);
            }
        }

        return way;
    }

    /// <returns>Whether it has moved.</returns>
    bool Follow()
    {
        var (area, parent) = (m_context.Body == null ? new Rect(Screen.Size / 2, Vector2.Zero) : AreaOf(m_context.Body), (RectTransform)_ring.Parent!);
        var place = parent.FromScreen(area);
        _ring.SetSize(place.Size + new Vector2(2 * Margin));
        _ring.AnchoredPosition = place.Center - parent.Rect.Center;
        var edge = Vector2.Clamp(Screen.Size / 2, area.Min, area.Max);
        if (_edge == edge)
            return false;
        _edge = edge;
        // Below the menu lies the player's next goal, whose button may be wanted meanwhile.
        var (isAtTop, fromSide) = (edge.Y > Screen.Height * (1 - Corner), Fonts.ReadsFromRight ? Screen.Width - edge.X : edge.X);
        _place.Anchor = !isAtTop || fromSide >= Screen.Width * Corner ? TooltipAnchor.Undefined : Fonts.ReadsFromRight ? TooltipAnchor.MidLeft : TooltipAnchor.MidRight;
        return true;
    }

    /// <summary>A row of buttons may have more room than it needs.</summary>
    static Rect AreaOf(RectTransform body)
    {
        if (body.GetComponent<Graphic>() != null)
            return body.ScreenRect;

        var area = (Rect?)null;
        foreach (var child in body.Children)
        {
            if (child is RectTransform { SceneObject.ActiveInHierarchy: true, ScreenRect: { Width: > 1, Height: > 1 } part })
                area = area is { } before ? Rect.Between(Vector2.Min(before.Min, part.Min), Vector2.Max(before.Max, part.Max)) : part;
        }

        return area ?? body.ScreenRect;
    }
}
