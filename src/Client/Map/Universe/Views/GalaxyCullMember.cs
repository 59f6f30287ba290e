using System.Collections.Generic;

namespace Vantro.Client.Core;

/// <summary>Scenery of the galaxy that comes and goes with the height of the camera.</summary>
public class GalaxyCullMember : Behaviour
{
    static readonly int FadeId = NameHash.Of("_Fade");

    [Stored] GalaxyCullMemberRuntimeSet _set;

    /// <summary>All below the object when none are named.</summary>
    [Stored(Optional = true)] List<Renderer> _renderers = new();

    /// <summary>The usual ones where it has none of its own.</summary>
    [Stored(Optional = true)] public GalaxyCullSettings? GalaxyCullSettings;

    bool _enabled = true;

    /// <returns>Whether that changed anything.</returns>
    public bool Toggle(bool enabled)
    {
        if (_enabled == enabled)
            return false;

        _enabled = enabled;
        foreach (var renderer in _renderers)
            renderer.SceneObject.SetActive(enabled);
        return true;
    }

    /// <summary>0 where the camera begins to see it, 1 where it ends.</summary>
    public void UpdateAlpha(float f)
    {
        foreach (var renderer in _renderers)
            renderer.Values.SetFloat(FadeId, f);
    }

    protected override void OnStarted()
    {
        _set.Add(this);
        if (_renderers.Count == 0)
            _renderers = GetComponentsInChildren<Renderer>();
    }

    protected override void OnDestroyed() => _set.Remove(this);
}
