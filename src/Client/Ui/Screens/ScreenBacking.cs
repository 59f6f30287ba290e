#nullable enable
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Client.UI;

/// <summary>The back of a large screen: dark while the screen comes and goes, and the blurred scene while it stands.</summary>
public class ScreenBacking : Behaviour
{
    const float FadeTime = 0.35f;

    [Stored] RawImage _picture = null!;
    [Stored] CanvasGroup _shade = null!;

    CanvasController? _screen;

    protected override void OnEnabled()
    {
        Tweens.Kill(_shade);
        _shade.Alpha = 0;
        _screen = GetComponentInParent<CanvasController>(includeInactive: true);
        if (_screen == null)
            return;

        _screen.DidShowEvent += OnShown;
        _screen.AboutToHideEvent += OnAboutToHide;
        if (_screen.VisibilityState == VisibilityState.Visible)
            Cover();
    }

    protected override void OnDisabled()
    {
        Uncover();
        if (_screen == null)
            return;

        _screen.DidShowEvent -= OnShown;
        _screen.AboutToHideEvent -= OnAboutToHide;
    }

    void OnShown(IVisibilityHandler screen, object data) => Cover();

    void OnAboutToHide(IVisibilityHandler screen, object data) => Uncover();

    void Cover()
    {
        CoveredScene.Instance.Cover(this);
        if (CoveredScene.Instance.Picture == null)
            return;

        _picture.Texture = CoveredScene.Instance.Picture;
        Tweens.Fade(_shade, 1, FadeTime);
    }

    void Uncover()
    {
        if (CoveredScene.Initialized)
            CoveredScene.Instance.Uncover(this);
    }
}
