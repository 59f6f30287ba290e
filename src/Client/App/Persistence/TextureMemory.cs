using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Client.Core;

/// <summary>Textures up to a limit. The one that nobody has asked for the longest goes first, pinned ones last.</summary>
sealed class TextureMemory
{
    readonly Dictionary<string, Texture> _textures = new();
    readonly HashSet<string> _pinned = new();

    /// <summary>The latest request comes last. Holds keys of pictures that are still on their way, too.</summary>
    readonly List<string> _recency = new();

    public event Action<string>? Released;

    public float LimitKB { get; set; }
    public float SizeKB { get; private set; }
    public int Count => _textures.Count;

    public void Touch(string key)
    {
        _recency.Remove(key);
        _recency.Add(key);
    }

    public bool TryGet(string key, bool pin, [MaybeNullWhen(false)] out Texture texture)
    {
        if (_textures.TryGetValue(key, out texture) && pin)
            _pinned.Add(key);
        return texture != null;
    }

    public void Put(string key, Texture texture, bool pin)
    {
        // Out of the list while room is made: it must not be the one that goes.
        _recency.Remove(key);
        if (!MakeRoom(false, texture.GetSizeKB()))
            MakeRoom(true, texture.GetSizeKB());
        _recency.Add(key);
        _textures[key] = texture;
        SizeKB += texture.GetSizeKB();
        if (pin)
            _pinned.Add(key);
    }

    public bool MakeRoom(bool includePinned, float kilobytes)
    {
        while (SizeKB + kilobytes > LimitKB)
        {
            string? oldest = _recency.Find(key => _textures.ContainsKey(key) && (includePinned || !_pinned.Contains(key)));
            if (oldest == null)
                return false;
            Release(oldest);
        }
        return true;
    }

    public void Clear(bool includePinned)
    {
        if (includePinned)
            _pinned.Clear();
        foreach (string key in _recency.AsEnumerable().Reverse().Where(key => includePinned || _textures.ContainsKey(key) && !_pinned.Contains(key)).ToList())
            Release(key);
        Released = null;
    }

    void Release(string key)
    {
        _recency.Remove(key);
        Released?.Raise(key);
        if (!_textures.Remove(key, out Texture? texture))
            return;
        SizeKB -= texture.GetSizeKB();
        EngineObject.DestroyNow(texture);
    }
}
