namespace Vantro.Client.Effects;

/// <summary>Hides all renderers of a set for as long as it is enabled.</summary>
public class RenderSetDisabler : Behaviour
{
    [Stored] RendererRuntimeSet _set;

    protected override void OnEnabled() => Show(false);

    protected override void OnDisabled() => Show(true);

    void Show(bool shown)
    {
        foreach (var renderer in _set.Items)
        {
            if (renderer != null)
                renderer.Enabled = shown;
        }
    }
}
