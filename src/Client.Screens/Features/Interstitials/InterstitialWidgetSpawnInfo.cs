namespace Vantro.Orvex.Interstitial;

/// <summary>A layout, made when a message first wants it and used again for the next ones.</summary>
public class InterstitialWidgetSpawnInfo
{
    [Stored] SceneObject _template = null!;

    InterstitialBaseWidget? _interstitialBaseWidget;

    public InterstitialBaseWidget Take(SceneObject container)
    {
        if (_interstitialBaseWidget == null)
            _interstitialBaseWidget = EngineObject.Instantiate(_template, container.Transform).GetComponent<InterstitialBaseWidget>()!;
        return _interstitialBaseWidget;
    }

    public void Clear()
    {
        if (_interstitialBaseWidget != null)
            EngineObject.Destroy(_interstitialBaseWidget.SceneObject);
        _interstitialBaseWidget = null;
    }
}
