/*
 * Stores shader property values under numbers instead of names. Callers get a number once from
 * Property and use it with the getters and setters of any material. Vectors, floats and colours
 * share one table, textures have another, and Version tells a reader that one of these or a
 * keyword has changed.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>A shader by name, with the values of its properties.</summary>
public sealed class Material : EngineObject
{
    private static readonly Dictionary<string, int> Ids = new(StringComparer.Ordinal);
    private readonly Dictionary<int, Vector4> values = [];
    private readonly Dictionary<int, Texture?> textures = [];
    private readonly HashSet<string> keywords = new(StringComparer.Ordinal);

    public Material(string shader) => Shader = shader;

    /// <summary>
    /// The tables are copied, so later changes stay apart, but both materials refer to the same
    /// Texture objects. Version isn't taken over and starts at 0.
    /// </summary>
    public Material(Material original)
    {
        (Name, Shader, Queue) = (original.Name, original.Shader, original.Queue);
        values = new(original.values);
        textures = new(original.textures);
        keywords = new(original.keywords, StringComparer.Ordinal);
    }

    public string Shader { get; }

    /// <summary>Lower ones are drawn first.</summary>
    public int Queue { get; set; }

    /// <summary>Grows with each change.</summary>
    public int Version { get; private set; }

    public IReadOnlyDictionary<int, Vector4> Values => values;

    public IReadOnlyDictionary<int, Texture?> Textures => textures;

    public IReadOnlySet<string> Keywords => keywords;

    /// <summary>The number that stands for a property's name, the same in the whole process.</summary>
    public static int Property(string name)
    {
        lock (Ids)
        {
            if (!Ids.TryGetValue(name, out var id))
            {
                // Count is read before the name goes in, so the first name gets 1 and 0 never
                // stands for a name.
                Ids[name] = id = Ids.Count + 1;
            }

            return id;
        }
    }

    public bool Has(int property) => values.ContainsKey(property) || textures.ContainsKey(property);

    public float GetFloat(int property) => GetVector(property).X;

    /// <summary>
    /// An unset property reads as zero; Has tells it from one that was set to zero.
    /// </summary>
    public Vector4 GetVector(int property) => values.GetValueOrDefault(property);

    public Texture? GetTexture(int property) => textures.GetValueOrDefault(property);

    public void SetFloat(int property, float value) => SetVector(property, new Vector4(value, 0, 0, 0));

    public void SetColor(int property, Color value) => SetVector(property, value.ToVector());

    public void SetVector(int property, Vector4 value)
    {
        // Writing an equal value leaves Version alone.
        if (!values.TryGetValue(property, out var old) || old != value)
        {
            values[property] = value;
            Version++;
        }
    }

    public void SetTexture(int property, Texture? value)
    {
        // Counts as a change even for the same texture. A null stays as an entry, so Has is then
        // true.
        textures[property] = value;
        Version++;
    }

    public void SetKeyword(string keyword, bool on)
    {
        // Add and Remove return true only if the set changed, so repeating a call doesn't raise
        // Version.
        if (on ? keywords.Add(keyword) : keywords.Remove(keyword))
        {
            Version++;
        }
    }
}
