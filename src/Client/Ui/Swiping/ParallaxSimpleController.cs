/*
 * Copies Position, which an animator can drive, into the material of the image on the same object
 * in each frame. Without an image it logs one error at creation and then does nothing.
 */
namespace Vantro.UI;

/// <summary>Moves a background as an animator says.</summary>
public class ParallaxSimpleController : Behaviour
{
    static readonly int _positionHash = NameHash.Of("_Position");

    [Stored] public float Position;

    Material? _material;
    Image? _image;

    protected override void OnCreated()
    {
        _image = GetComponent<Image>();
        if (_image == null)
            Debug.LogError("No Image component found");
        else
            _material = _image.Material;
    }

    protected override void OnUpdate()
    {
        if (_image == null || _material == null)
            return;

        _material.Values.SetFloat(_positionHash, Position);
        _image.Material = _material;
    }
}
