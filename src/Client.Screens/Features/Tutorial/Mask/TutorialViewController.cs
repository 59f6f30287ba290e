using System.Numerics;

namespace Vantro.Orvex.Tutorial;

/// <summary>Makes everything dark but the thing that the player is to tap, and says a word about it. It follows the thing, and catches no pointer.</summary>
public class TutorialViewController : ViewController<TutorialContext>
{
    const long NoText = -1;

    /// <summary>Rounds the corners of a hole that isn't a circle.</summary>
    const float CornerRadius = 14;

    /// <summary>Units that stay free around the hole.</summary>
    const float EdgeOfScreen = 4;

    /// <summary>Units, with a margin: nearer to the edge than that the words stand beside the thing.</summary>
    const float HalfOfWords = 230;

    /// <summary>Units that words need beside a panel.</summary>
    const float RoomOfWords = 490;

    /// <summary>Units that they need above or below one.</summary>
    const float HeightOfWords = 170;

    /// <summary>A share of the screen. What is wider is a page.</summary>
    const float WidestPanel = 0.5f;

    /// <summary>Units. Words over more than that of a panel would hide what is to be read before the press.</summary>
    const float MostHidden = 30;

    [Stored] Graphic _rectImage;
    [Stored] Graphic _roundImage;
    [Stored] HoleShade _backgroundImage;
    [Stored] TutorialTooltipWidget _tooltip;

    /// <summary>The words of a step, by their id.</summary>
    [Stored] LocaleTextContext _tooltipLocale = new();

    TutorialTooltipContext? _tutorialTooltipContext;

    protected override void AboutToShow()
    {
        if (m_context == null)
            return;

        m_context.DirtyFlagsObservable.Subscribe(OnContextReacted);
        if (m_context.TutorialComponent != null)
            m_context.TutorialComponent.DirtyFlagsObservable.Subscribe(OnComponentReacted);
        SetUpTooltip();
        UpdateMaskProperties();
    }

    protected override void AboutToHide() => StopFollowing();

    protected override void OnAboutToReleaseCanvasContext() => StopFollowing();

    public void OnContextReacted(int flags)
    {
        if ((flags & TutorialContext.DirtyFlagConsts.FtueComponent) != 0)
            UpdateMaskProperties();
    }

    public void OnComponentReacted(int flags)
    {
        if ((flags & TutorialComponentBase.DirtyFlagConsts.MASK_PARAMS) != 0)
            UpdateMaskProperties();
    }

    void StopFollowing()
    {
        if (m_context == null)
            return;
        m_context.DirtyFlagsObservable.Unsubscribe(OnContextReacted);
        if (m_context.TutorialComponent != null)
            m_context.TutorialComponent.DirtyFlagsObservable.Unsubscribe(OnComponentReacted);
    }

    void UpdateMaskProperties()
    {
        var target = m_context.TutorialComponent;
        if (target == null)
            return;

        var (isDark, shape) = (m_context.TutorialData.HasBackground, target.Shape);
        _backgroundImage.SceneObject.SetActive(isDark);
        _rectImage.SceneObject.SetActive(isDark && shape == MaskShape.Rect);
        _roundImage.SceneObject.SetActive(isDark && shape == MaskShape.Round);
        var hole = shape == MaskShape.Rect ? _rectImage : shape == MaskShape.Round ? _roundImage : null;
        if (hole != null)
            SetMaskPosition(hole, target);
        _backgroundImage.Cut(hole == null ? null : AreaOf(_backgroundImage.UiTransform!, target), shape == MaskShape.Round ? float.MaxValue : CornerRadius);

        if (_tutorialTooltipContext == null || target.MaskSettings == null)
            return;
        (_tutorialTooltipContext.Anchor, _tutorialTooltipContext.Position) = PlaceOfWords(target);
        _tooltip.RefreshAppearance();
    }

    static void SetMaskPosition(Graphic image, TutorialComponentBase target)
    {
        var (place, area) = (image.UiTransform!, AreaOf((RectTransform)image.UiTransform!.Parent!, target));
        place.SetSize(area.Size);
        place.AnchoredPosition = area.Center - ((RectTransform)place.Parent!).Rect.Center;
    }

    /// <summary>The bright area. Where the target stands in a corner, the frame around the area still lies on the screen.</summary>
    static Rect AreaOf(RectTransform parent, TutorialComponentBase target)
    {
        var screen = parent.FromScreen(new Rect(default, Screen.Size));
        return parent.FromScreen(target.GetBrightArea()).Intersect(Rect.Between(screen.Min + new Vector2(EdgeOfScreen), screen.Max - new Vector2(EdgeOfScreen)));
    }

    /// <summary>Puts them beside the hole, not in it, unless the settings say where.</summary>
    (TooltipAnchor, Vector2) PlaceOfWords(TutorialComponentBase target)
    {
        var place = target.GetTooltipPos();
        if (target.Anchor != TooltipAnchor.Undefined)
            return (target.Anchor, place);

        var (center, half) = (target.GetCenter(), target.GetSize() / 2);
        var isBelow = center.Y > Screen.Height / 2f;
        var unit = Screen.Width / UiTransform!.Rect.Size.X;
        if (PanelAround(target) is { } panel && (isBelow ? center.Y - half.Y - panel.Min.Y : panel.Max.Y - center.Y - half.Y) > MostHidden * unit)
        {
            if (panel.Min.X > RoomOfWords * unit)
                return (TooltipAnchor.MidLeft, place with { X = panel.Min.X });
            if (Screen.Width - panel.Max.X > RoomOfWords * unit)
                return (TooltipAnchor.MidRight, place with { X = panel.Max.X });
            // An upright window has no room beside it.
            if (isBelow ? panel.Min.Y > HeightOfWords * unit : Screen.Height - panel.Max.Y > HeightOfWords * unit)
                half.Y = isBelow ? center.Y - panel.Min.Y : panel.Max.Y - center.Y;
        }

        var room = HalfOfWords * unit;
        var anchor = center.X < room ? isBelow ? TooltipAnchor.BottomRight : TooltipAnchor.TopRight
            : center.X > Screen.Width - room ? isBelow ? TooltipAnchor.BottomLeft : TooltipAnchor.TopLeft
            : isBelow ? TooltipAnchor.BottomCenter : TooltipAnchor.TopCenter;
        return (anchor, place + new Vector2(0, isBelow ? -half.Y : half.Y));
    }

    static Rect? PanelAround(TutorialComponentBase target)
    {
        Rect? panel = null;
        for (var place = target.Transform.Parent as RectTransform; place != null; place = place.Parent as RectTransform)
        {
            if (place.GetComponent<Graphic>() != null && place.ScreenRect is var area && area.Width < Screen.Width * WidestPanel)
                panel = area;
        }

        return panel;
    }

    void SetUpTooltip()
    {
        var target = m_context.TutorialComponent;
        _tooltip.SceneObject.SetActive(target != null && target.MaskSettings != null);
        if (target == null || target.MaskSettings == null)
        {
            _tutorialTooltipContext = null;
            return;
        }

        _tutorialTooltipContext = new TutorialTooltipContext
        {
            Anchor = target.Anchor,
            Position = target.GetTooltipPos(),
            Description = m_context.TutorialData.TransId == NoText ? null : new LocaleTextContext(_tooltipLocale) { IdentifierParameters = [m_context.TutorialData.TransId] }
        };
        _tooltip.BindDataContext(null, _tutorialTooltipContext);
        _tooltip.RefreshAppearance();
    }
}
