namespace Vantro.Client.Effects;

/// <summary>Hands a gradient to a shader, as a picture from left to right.</summary>
public class GradientHelper : Behaviour
{
    [Stored] int _width = 128;
    [Stored] Gradient _gradient = new(Color.White, Color.White);
    [Stored] string _textureName = "_MainTex";

    /// <summary>Suits the particles of an object that also shows something else.</summary>
    [Stored] bool _useParticleMaterial;

    /// <summary>Has the picture made anew, after the gradient was changed.</summary>
    [Stored] bool _update;

    Texture? _texture;

    public void CreateTexture()
    {
        Destroy(_texture);
        _texture = MathUtils.GradientToTexture(_gradient, _width, false);
        var renderer = _useParticleMaterial ? GetComponent<ParticleSystem>() : GetComponent<Renderer>();
        if (renderer != null)
            renderer.Values.SetTexture(_textureName, _texture);
    }

    protected override void OnStarted() => CreateTexture();

    protected override void OnUpdate()
    {
        if (!_update)
            return;

        _update = false;
        CreateTexture();
    }

    protected override void OnDestroyed() => Destroy(_texture);
}
