using System;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.Navigation;

/// <summary>Gives several renderers their material, one each or the same to all.</summary>
public class RendererMaterialListManager : Behaviour
{
    [Stored] bool _refreshOnAwake;

    /// <summary>The renderers are those that the template names, whatever else lies below.</summary>
    [Stored] bool _manualRendererAssignment;
    [Stored] Renderer[] _renderers = [];

    /// <summary>One for each renderer; null before the first <see cref="Refresh"/>.</summary>
    Material?[]? _materials;

    public int Count => _materials?.Length ?? 0;

    /// <summary>Setting none forgets the material; the renderer keeps what it has.</summary>
    public Material? this[int i]
    {
        get
        {
            ValidateIndex(i);
            return _materials[i];
        }
        set
        {
            ValidateIndex(i);
            _materials[i] = value;
            if (value != null)
                _renderers[i].SharedMaterial = value;
        }
    }

    protected override void OnCreated()
    {
        if (_refreshOnAwake)
            Refresh();
    }

    protected override void OnDestroyed()
    {
        Clear();
        _renderers = [];
    }

    public void GatherRenderers()
    {
        if (!_manualRendererAssignment)
            _renderers = [.. GetComponentsInChildren<Renderer>(true)];
    }

    public void Refresh()
    {
        Clear();
        _materials = new Material?[_renderers.Length];
    }

    public void Clear() => _materials = null;

    public void SetAll(Material? m)
    {
        if (Count == 0)
            Refresh();
        for (var i = 0; i < Count; i++)
            this[i] = m;
    }

    /// <summary>Wins over that of the materials, which others can share.</summary>
    public void SetColor(Color color)
    {
        foreach (var renderer in _renderers)
            renderer.Values.SetColor(Material.ColorId, color);
    }

    [MemberNotNull(nameof(_materials))]
    void ValidateIndex(int i)
    {
        if (_materials == null)
            throw new InvalidOperationException("Need to call Refresh before you can access materials");
        ArgumentOutOfRangeException.ThrowIfNegative(i);
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(i, Count);
    }
}
