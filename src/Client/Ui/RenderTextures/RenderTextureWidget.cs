using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>A living picture of a ship, a station, a planet or any other model in a panel. Nothing is seen until it is there.</summary>
public class RenderTextureWidget : Widget<RenderTextureContext>
{
    /// <summary>The template of a <see cref="POPController"/>. Each widget has one of its own.</summary>
    [Stored] AssetBundleResource _stageResource = new();
    [Stored] RawImage _renderedImage;

    POPController? _popController;
    RenderTextureContext? _shown;
    bool _isRequested;

    protected override void OnCreated() => _renderedImage.Enabled = false;

    /// <summary>A hidden panel costs nothing.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (_popController != null)
            _popController.SceneObject.SetActive(true);
        Request();
    }

    protected override void OnDisabled()
    {
        if (_popController != null)
            _popController.SceneObject.SetActive(false);
        else
            _isRequested = false;
    }

    protected override void OnLateUpdate()
    {
        if (_popController != null && m_context is { } shown)
            _popController.Resolution = shown.Resolution == Vector2.Zero ? _renderedImage.UiTransform!.ScreenRect.Size : shown.Resolution;
    }

    protected override void OnDidBindContext()
    {
        // An equal one was bound anew.
        if (_shown == m_context)
            return;

        (_shown, _isRequested) = (m_context, false);
        if (IsActiveAndEnabled)
            Request();
    }

    protected override void OnAboutToReleaseContext()
    {
        _shown = null;
        if (_popController != null)
            _popController.ReleaseResources();
        Show(null);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (_popController != null)
            Destroy(_popController.SceneObject);
    }

    void Request()
    {
        if (_shown == null || _isRequested)
            return;

        _isRequested = true;
        if (_popController == null)
            _stageResource.GetLoadedResource<SceneObject>(this, Begin, null, SceneObject);
        else
            _popController.CreateRenderTexture(_shown, Show);
    }

    /// <summary>What was to be shown at first may have changed since, or gone.</summary>
    void Begin(SceneObject template)
    {
        if (_popController == null)
            _popController = Instantiate(template).GetComponent<POPController>()!;
        if (_shown != null)
            _popController.CreateRenderTexture(_shown, Show);
    }

    void Show(Texture? picture) => (_renderedImage.Enabled, _renderedImage.Texture) = (picture != null, picture);
}
