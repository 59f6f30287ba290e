namespace Vantro.Orvex.Navigation;

/// <summary>A label whose thing can be chosen by tapping the label. The map tells it what that is.</summary>
public abstract class PoiWidget<T> : Widget<T>, IPoiWidget
{
    /// <summary>Only for labels that may keep the map from being dragged. Taps on all others reach the map, which finds their things itself.</summary>
    [Stored(Optional = true)] protected Button? _poiButton;

    public POI? Poi { get; set; }

    protected override void OnCreated()
    {
        if (_poiButton != null)
            _poiButton.Clicked.Add(ButtonClicked);
    }

    void ButtonClicked()
    {
        if (Poi != null)
            NavigationManager.Current.SelectPoisAt(Mouse.Position, Poi);
    }
}
