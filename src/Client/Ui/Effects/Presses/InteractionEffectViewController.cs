namespace Vantro.Client.InteractionEffect;

/// <summary>Shows effects that take turns, so that quick presses each have one.</summary>
public class InteractionEffectViewController : ViewController<IInteractionEffectContext>, IDataContextProvider
{
    [Stored] InteractionEffectWidget[] _interactionEffectWidget = [];

    int _current = -1;

    protected override void OnDidBindCanvasContext()
    {
        _current = (_current + 1) % _interactionEffectWidget.Length;
        var effect = _interactionEffectWidget[_current];
        effect.ReleaseDataContext();
        effect.BindDataContext(this, m_context);
        effect.RefreshAppearance();
    }
}
