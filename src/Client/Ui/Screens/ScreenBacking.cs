/*
 * Puts a picture of the covered scene behind a screen and tells CoveredScene when to cover and
 * uncover. On enabling it looks up the CanvasController above it, listens to its events and
 * prepares the picture. DidShow then covers the scene; AboutToHide or disabling uncovers it.
 */
using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>The back of a large screen: a blurred picture of the scene that it covers.</summary>
public class ScreenBacking : Behaviour
{
    [Stored] RawImage _picture;
    [Stored] CanvasGroup _shade;

    CanvasController? _screen;

    static CoveredScene Covered => CoveredScene.Instance;

    /// <summary>The middle of a picture of the window, in the shape that the window has by now.</summary>
    public static Rect SeenOf(Texture picture)
    {
        // Cuts off whichever side is too long for the window: a square picture in a 2000 by 1000
        // window gives wider = 2, seen = (1, 0.5) and a rect that starts at (0, 0.25).
        var wider = Screen.Width * (float)picture.Height / (Screen.Height * picture.Width);
        var seen = new Vector2(Math.Min(wider, 1), Math.Min(1 / wider, 1));
        return new Rect((Vector2.One - seen) / 2, seen);
    }

    public void Show(Texture? picture)
    {
        if (picture == null)
            return;

        _picture.UvRect = SeenOf(picture);
        _picture.Texture = picture;
        _shade.Alpha = 1;
    }

    protected override void OnEnabled()
    {
        _shade.Alpha = 0;
        _screen = GetComponentInParent<CanvasController>(includeInactive: true);
        if (_screen == null)
            return;

        Hear(ref _screen.DidShowEvent, OnShown);
        Hear(ref _screen.AboutToHideEvent, OnAboutToHide);
        Prepare();
        // The screen may have raised DidShow before this began to listen, so a visible one is
        // covered at once.
        if (_screen.VisibilityState == VisibilityState.Visible)
            Covered.Cover();
    }

    protected override void OnDisabled()
    {
        Uncover();
    }

    void OnShown(IVisibilityHandler screen, object? data)
    {
        Prepare();
        Covered.Cover();
    }

    void OnAboutToHide(IVisibilityHandler screen, object? data) => Uncover();

    void Prepare()
    {
        Covered.Prepare(this);
        Show(Covered.Picture);
    }

    void Uncover()
    {
        if (CoveredScene.Initialized)
            Covered.Uncover(this);
    }
}
