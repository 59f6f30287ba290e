/*
 * The event only notes the station's new planet; Update compares it with the one last drawn and
 * refreshes the labels of both. Several moves between two frames thus cost one redraw.
 */
namespace Vantro.Client.Core.Systems;

/// <summary>Draws the labels of two planets anew when the player's station has moved from one to the other.</summary>
public class HomePlanetWidgetSystem : RuntimeSystem
{
    const long None = -1;

    [Stored][RuntimePropertyRead] WidgetRuntimeSet _widgetTotalSet = null!;

    long _currentHomePlanetId = None;
    long _updatedHomePlanetId = None;

    public override void Initialize()
    {
        // Both start alike, so nothing is redrawn until the station moves.
        _currentHomePlanetId = _updatedHomePlanetId = Hub.App.Services.GetService<StarbaseService>()?.PlayerStarbaseData?.Address?.Planet ?? None;
        Hear(ref StarbaseEvents.PlayerStarbaseUpdated, OnPlayerStarbaseUpdated);
    }

    public override void Update()
    {
        if (_currentHomePlanetId == _updatedHomePlanetId)
            return;

        foreach (var widget in _widgetTotalSet.Span)
            if (((UI.IDataContextReceiver)widget).Context is PlanetIconData planet && (planet.ID == _currentHomePlanetId || planet.ID == _updatedHomePlanetId))
                widget.RefreshAppearance();
        // Only after the loop, which needs the old id to find the label that loses the station.
        _currentHomePlanetId = _updatedHomePlanetId;
    }

    void OnPlayerStarbaseUpdated(Starbase station) => _updatedHomePlanetId = station?.Address?.Planet ?? None;
}
