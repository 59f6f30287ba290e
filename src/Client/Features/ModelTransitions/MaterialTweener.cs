namespace Vantro.Client.Effects;

/// <summary>An effect on the materials of a model that comes in. Content files make it; a <see cref="LODTransitionRunner"/> works with copies.</summary>
public abstract class MaterialTweener : SettingsAsset
{
    /// <summary>The strength of the effect by the progress.</summary>
    [Stored] public Curve AnimationCurve = Curve.Line(0, 0, 1, 1);

    /// <summary>0 for the coarse mesh, 1 for the fine one.</summary>
    [Stored] public int TargetLod = 1;

    /// <summary>Each level is told of; only its own counts.</summary>
    public void OnRendererAdded(int lod, RendererCollection rendererCollection)
    {
        if (TargetLod >= 1 == lod >= 1 && rendererCollection.Renderers != null)
            Take(rendererCollection);
    }

    /// <summary>Called for either level.</summary>
    public abstract void OnMaterialAdded(Material material);

    public abstract void Tween(float progress);

    public virtual void OnTransitionStateChange(TransitionState newState)
    {
    }

    public virtual void Reset()
    {
    }

    protected abstract void Take(RendererCollection rendererCollection);
}
