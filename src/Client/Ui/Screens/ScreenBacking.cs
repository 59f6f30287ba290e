using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Client.UI;

/// <summary>The back of a large screen: a blurred picture of the scene that it covers.</summary>
public class ScreenBacking : Behaviour
{
    [Stored] RawImage _picture = null!;
    [Stored] CanvasGroup _shade = null!;

    CanvasController? _screen;

    protected override void OnEnabled()
    {
        _shade.Alpha = 0;
        _screen = GetComponentInParent<CanvasController>(includeInactive: true);
        if (_screen == null)
            return;

        _screen.DidShowEvent += OnShown;
        _screen.AboutToHideEvent += OnAboutToHide;
        Prepare();
        if (_screen.VisibilityState == VisibilityState.Visible)
            CoveredScene.Instance.Cover();
    }

    protected override void OnDisabled()
    {
        Uncover();
        if (_screen == null)
            return;

        _screen.DidShowEvent -= OnShown;
        _screen.AboutToHideEvent -= OnAboutToHide;
    }

    void OnShown(IVisibilityHandler screen, object data)
    {
        Prepare();
        CoveredScene.Instance.Cover();
    }

    void OnAboutToHide(IVisibilityHandler screen, object data) => Uncover();

    void Prepare()
    {
        CoveredScene.Instance.Prepare(this);
        if (CoveredScene.Instance.Picture == null)
            return;

        _picture.Texture = CoveredScene.Instance.Picture;
        _shade.Alpha = 1;
    }

    void Uncover()
    {
        if (CoveredScene.Initialized)
            CoveredScene.Instance.Uncover(this);
    }
}
