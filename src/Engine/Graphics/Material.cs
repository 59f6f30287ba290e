using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>A shader with its values. Renderers share one until somebody asks a renderer for its own copy.</summary>
public sealed class Material : EngineObject
{
    public static readonly int ColorId = NameHash.Of("_Color");
    public static readonly int MainTextureId = NameHash.Of("_MainTex");

    private readonly HashSet<string> keywords = [];
    private int? queue;

    public Material(Shader shader)
    {
        Shader = shader;
        Name = shader.Name;
        Values.CopyValues(shader.Defaults);
    }

    public Material(Material original)
    {
        Shader = original.Shader;
        Name = original.Name;
        queue = original.queue;
        keywords.UnionWith(original.keywords);
        Values.CopyValues(original.Values);
    }

    public Shader Shader { get; set; }

    public ShaderValues Values { get; } = new();

    public IReadOnlyCollection<string> Keywords => keywords;

    /// <summary>Grows when a keyword changes, so that the drawing looks for another variant.</summary>
    public int KeywordVersion { get; private set; }

    public Color Color { get => Values.GetColor(ColorId); set => Values.SetColor(ColorId, value); }

    public Texture? MainTexture { get => Values.GetTexture(MainTextureId); set => Values.SetTexture(MainTextureId, value); }

    /// <summary>Place in the drawing order; the shader's own unless set. A negative number takes that back.</summary>
    public int Queue { get => queue ?? Shader.Queue; set => queue = value < 0 ? null : value; }

    public bool HasKeyword(string keyword) => keywords.Contains(keyword);

    public void SetKeyword(string keyword, bool on)
    {
        if (on ? keywords.Add(keyword) : keywords.Remove(keyword))
        {
            KeywordVersion++;
        }
    }
}
