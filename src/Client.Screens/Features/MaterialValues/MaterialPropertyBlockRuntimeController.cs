namespace Vantro.Client.Effects;

/// <summary>Applies its modifiers to all renderers of a set, in each frame. A later one wins.</summary>
public class MaterialPropertyBlockRuntimeController : Behaviour
{
    /// <summary>Runs after all others have had their turn.</summary>
    [Stored] bool _lateUpdate;
    [Stored] RendererRuntimeSet _set;
    [Stored] MaterialPropertyBlockRuntimeModifier[] _materialTuples = [];

    protected override void OnUpdate()
    {
        if (!_lateUpdate)
            InternalUpdate();
    }

    protected override void OnLateUpdate()
    {
        if (_lateUpdate)
            InternalUpdate();
    }

    protected virtual void InternalUpdate()
    {
        for (var i = _set.Items.Count - 1; i >= 0; i--)
        {
            if (_set.Items[i] != null)
                ApplyProperties(_set.Items[i].Values);
            else
                _set.RemoveAt(i);
        }
    }

    protected virtual void ApplyProperties(ShaderValues block)
    {
        foreach (var tuple in _materialTuples)
            tuple.Apply(block);
    }
}
