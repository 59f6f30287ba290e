using System.Numerics;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Tutorial;

namespace Vantro.Orvex.HUD;

/// <summary>A ring around something new, and a bubble that opens from it towards the middle. It follows the thing, and catches no pointer.</summary>
public sealed class HudWordViewController : ViewController<HudWord>
{
    /// <summary>Units between the thing and its ring.</summary>
    const float Margin = 6;

    /// <summary>A share of the screen.</summary>
    const float Corner = 0.08f;

    [Stored] RectTransform _ring = null!;
    [Stored] TooltipWidget _bubble = null!;

    readonly TutorialTooltipContext _place = new() { Anchor = TooltipAnchor.Undefined };

    protected override void OnDidBindCanvasContext()
    {
        base.OnDidBindCanvasContext();
        _place.Description = m_context.Words;
        Follow();
        _bubble.BindDataContext(null, _place);
        _bubble.RefreshAppearance();
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        if (m_context != null && Follow())
            _bubble.RefreshAppearance();
    }

    /// <returns>Whether it has moved.</returns>
    bool Follow()
    {
        var (area, parent) = (m_context.Body == null ? new Rect(Screen.Size / 2, Vector2.Zero) : AreaOf(m_context.Body), (RectTransform)_ring.Parent!);
        var place = parent.FromScreen(area);
        _ring.SetSize(place.Size + new Vector2(2 * Margin));
        _ring.AnchoredPosition = place.Center - parent.Rect.Center;
        var edge = Vector2.Clamp(Screen.Size / 2, area.Min, area.Max);
        if (_place.Position == edge)
            return false;
        _place.Position = edge;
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
