/*
 * Swaps an image's material for an effect material while a stored switch is on. OnUpdate checks
 * the switch each frame and calls ShowEffect or RestoreImage. Both rely on _effectMaterialActive,
 * which tells whether _cachedMaterial holds the material to give back.
 */
namespace Vantro.UI;

/// <summary>Draws its image with another material for a while, and hands over what an animator says.</summary>
public class CloakingEffect : Behaviour
{
    static readonly int _scaleID = NameHash.Of("_Scale");
    static readonly int _panID = NameHash.Of("_Pan");
    static readonly int _fadeID = NameHash.Of("_Fade");
    static readonly int _effectFadeID = NameHash.Of("_EffectFade");
    static readonly int _xOffsetID = NameHash.Of("_XOffset");
    static readonly int _yOffsetID = NameHash.Of("_YOffset");

    [Stored] Material _referenceMaterial;
    [Stored] Image _image;
    [Stored] float _imageFade;
    [Stored] float _effectFade;
    [Stored] float _pan;
    [Stored] float _scale;
    [Stored] float _xOffset;
    [Stored] float _yOffset;

    /// <summary>Whether the effect is on.</summary>
    [Stored] bool _updateMaterialParams;

    bool _effectMaterialActive;
    Material? _effectMaterial;
    Material? _cachedMaterial;

    /// <summary>
    /// A copy of its own, so that the values written each frame don't change the reference
    /// material.
    /// </summary>
    protected override void OnCreated() => _effectMaterial = new Material(_referenceMaterial);

    protected override void OnUpdate()
    {
        if (_effectMaterial == null)
            return;

        if (_updateMaterialParams)
            ShowEffect(_image, _effectMaterial);
        else
            RestoreImage();
    }

    /// <summary>
    /// No update follows while the component is disabled, so the image has to get its material back
    /// here.
    /// </summary>
    protected override void OnDisabled() => RestoreImage();

    void ShowEffect(Image image, Material effect)
    {
        // Only the first frame stores the image's material. Storing it again later would save the
        // effect itself, and RestoreImage could no longer remove it.
        if (!_effectMaterialActive)
            (_cachedMaterial, image.Material, _effectMaterialActive) = (image.Material, effect, true);

        var values = effect.Values;
        values.SetFloat(_scaleID, _scale);
        values.SetFloat(_panID, _pan);
        values.SetFloat(_fadeID, _imageFade);
        values.SetFloat(_effectFadeID, _effectFade);
        values.SetFloat(_xOffsetID, _xOffset);
        values.SetFloat(_yOffsetID, _yOffset);
    }

    void RestoreImage()
    {
        if (!_effectMaterialActive)
            return;

        (_image.Material, _effectMaterialActive) = (_cachedMaterial, false);
    }
}
