/*
 * Keeps vectors, matrices and textures in three dictionaries keyed by the hash of a name, and
 * counts changes in Version. Calls by name hash it and go on to the call by id; floats, ints and
 * colours all end up as vectors. The single setters meet in Set, which leaves Version alone when
 * the value is the same, while ClearValues and CopyValues work on the dictionaries directly and
 * raise it once a call.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>
/// Values for shaders by <see cref="NameHash"/> of the uniform's name: those of a material, of one renderer, or of all.
/// A number is the first part of a vector; the shader's own declaration says how much of it counts.
/// </summary>
public class ShaderValues
{
    private readonly Dictionary<int, Vector4> vectors = [];
    private readonly Dictionary<int, Matrix4x4> matrices = [];
    private readonly Dictionary<int, Texture?> textures = [];

    /// <summary>Grows with each real change.</summary>
    public int Version { get; private set; }

    /// <summary>
    /// The live dictionary, not a copy: later changes show through it, and adding an id while
    /// looping over it throws.
    /// </summary>
    public IReadOnlyDictionary<int, Vector4> Vectors => vectors;

    public IReadOnlyDictionary<int, Matrix4x4> Matrices => matrices;

    public IReadOnlyDictionary<int, Texture?> Textures => textures;

    /// <summary>
    /// Tells a missing value from a stored zero, which the getters can't. A texture that was set to
    /// null counts as there.
    /// </summary>
    public bool Has(int id) => vectors.ContainsKey(id) || textures.ContainsKey(id) || matrices.ContainsKey(id);

    public bool Has(string name) => Has(NameHash.Of(name));

    public float GetFloat(int id) => vectors.GetValueOrDefault(id).X;

    public float GetFloat(string name) => GetFloat(NameHash.Of(name));

    /// <summary>
    /// Replaces the whole vector, so y, z and w that were stored under this id become 0.
    /// </summary>
    public void SetFloat(int id, float value) => SetVector(id, new(value, 0, 0, 0));

    public void SetFloat(string name, float value) => SetFloat(NameHash.Of(name), value);

    /// <summary>
    /// Goes through a float, which is exact for whole numbers only up to 16,777,216; one more is
    /// rounded back to that.
    /// </summary>
    public void SetInt(int id, int value) => SetFloat(id, value);

    public Vector4 GetVector(int id) => vectors.GetValueOrDefault(id);

    public Vector4 GetVector(string name) => GetVector(NameHash.Of(name));

    public void SetVector(int id, Vector4 value) => Set(vectors, id, value);

    public void SetVector(string name, Vector4 value) => SetVector(NameHash.Of(name), value);

    public Color GetColor(int id) => GetVector(id);

    public Color GetColor(string name) => GetVector(name);

    public void SetColor(int id, Color value) => SetVector(id, value);

    public void SetColor(string name, Color value) => SetVector(name, value);

    /// <summary>
    /// A missing matrix reads as identity, where a missing vector reads as zero.
    /// </summary>
    public Matrix4x4 GetMatrix(int id) => matrices.GetValueOrDefault(id, Matrix4x4.Identity);

    public void SetMatrix(int id, Matrix4x4 value) => Set(matrices, id, value);

    public void SetMatrix(string name, Matrix4x4 value) => SetMatrix(NameHash.Of(name), value);

    public Texture? GetTexture(int id) => textures.GetValueOrDefault(id);

    public Texture? GetTexture(string name) => GetTexture(NameHash.Of(name));

    public void SetTexture(int id, Texture? value) => Set(textures, id, value);

    public void SetTexture(string name, Texture? value) => SetTexture(NameHash.Of(name), value);

    public void ClearValues()
    {
        vectors.Clear();
        matrices.Clear();
        textures.Clear();
        Version++;
    }

    /// <summary>
    /// Merges: ids in both take the value of the other, and ids that only this one has stay.
    /// Textures are shared, not duplicated.
    /// </summary>
    public void CopyValues(ShaderValues from)
    {
        foreach (var (id, v) in from.vectors)
        {
            vectors[id] = v;
        }

        foreach (var (id, m) in from.matrices)
        {
            matrices[id] = m;
        }

        foreach (var (id, t) in from.textures)
        {
            textures[id] = t;
        }

        Version++;
    }

    /// <summary>Whether both say the same; null says nothing.</summary>
    public static bool AreSame(ShaderValues? a, ShaderValues? b) =>
        ReferenceEquals(a, b) || (a is not null && b is not null && AreSame(a.vectors, b.vectors) && AreSame(a.matrices, b.matrices) && AreSame(a.textures, b.textures));

    private static bool AreSame<T>(Dictionary<int, T> a, Dictionary<int, T> b)
    {
        // With equal counts, finding each id of a in b is enough, as b then has no room for
        // another.
        if (a.Count != b.Count)
        {
            return false;
        }

        foreach (var (id, value) in a)
        {
            if (!b.TryGetValue(id, out var other) || !EqualityComparer<T>.Default.Equals(value, other))
            {
                return false;
            }
        }

        return true;
    }

    private void Set<T>(Dictionary<int, T> into, int id, T value)
    {
        // A first value counts as a change even when it is 0 or null, since Has answers
        // differently afterwards.
        if (!into.TryGetValue(id, out var old) || !EqualityComparer<T>.Default.Equals(old, value))
        {
            into[id] = value;
            Version++;
        }
    }
}
