using System.Numerics;

namespace Vantro.Client.Effects;

/// <summary>A film whose pictures stand side by side in one texture, line by line from the upper left.</summary>
public class FlipBookAnimation : Behaviour
{
    /// <summary>The <see cref="RawImage"/> beside it shows the film, and not a renderer.</summary>
    [Stored] bool _useUIImage;
    [Stored] Texture _texture;
    [Stored] string _textureName = "_MainTex";

    /// <summary>Pictures a second. Where the game is slower, the film is too: it leaves none out.</summary>
    [Stored] float _fps = 30;
    [Stored] int _elementsX = 5;
    [Stored] int _elementsY = 5;

    /// <summary>Suits films that go on and on, so that copies differ. Those that play once begin with the first picture.</summary>
    [Stored] bool _randomStartFrame = true;
    [Stored] bool _playOnce;
    [Stored] BlendMode _blendMode;

    Material? _material;
    float _playTime;
    int _lastIndex;
    int _cell;

    public enum BlendMode
    {
        AlphaBlended = 0, Additive = 1
    }

    int Cells => _elementsX * _elementsY;

    protected override void OnCreated()
    {
        var shader = Shader.Find((_useUIImage ? "ui-picture" : "picture") + (_blendMode == BlendMode.Additive ? "-light" : ""));
        if (shader == null)
            return;

        _material = new Material(shader);
        if (_useUIImage)
            GetComponent<RawImage>()!.Material = _material;
        else
            GetComponent<Renderer>()!.SharedMaterial = _material;
    }

    protected override void OnEnabled()
    {
        (_playTime, _lastIndex) = (0, 0);
        _cell = _randomStartFrame && !_playOnce ? SharedDice.Range(0, Cells) : 0;
        Show();
    }

    protected override void OnUpdate()
    {
        _playTime += Clock.Delta;
        var index = (int)(_playTime * _fps);
        if (index == _lastIndex || _playOnce && _cell == Cells - 1)
            return;

        _lastIndex = index;
        _cell = (_cell + 1) % Cells;
        Show();
    }

    protected override void OnDestroyed() => Destroy(_material);

    void Show()
    {
        var size = new Vector2(1f / _elementsX, 1f / _elementsY);
        var corner = new Vector2(_cell % _elementsX, _elementsY - 1 - _cell / _elementsX) * size;
        if (_useUIImage)
        {
            var image = GetComponent<RawImage>()!;
            (image.Texture, image.UvRect) = (_texture, new Rect(corner, size));
            return;
        }

        var values = GetComponent<Renderer>()!.Values;
        values.SetTexture(_textureName, _texture);
        values.SetVector(_textureName + "_ST", new Vector4(size, corner.X, corner.Y));
    }
}
