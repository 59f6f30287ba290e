using Vantro.Engine;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Bookmarks;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>Where an alliance can have its station: whether the place is free, and how far the chosen fleet has to fly.</summary>
public class CelestialObjectViewerWidget : PlaceViewerWidget
{
    const long NoAlliance = -1;

    [Stored] SceneObject _free = null!;
    [Stored] SceneObject _taken = null!;

    protected override Bookmark CreateBookmark(Location place) => new(place, BookmarkLocationType.CelestialObject);

    protected override void ContextChanged()
    {
        base.ContextChanged();
        if (Poi == null)
            return;

        var isFree = AllianceContainerManager.Instance.GetAllianceIdForContainer(Poi.ID) == NoAlliance;
        _free.SetActive(isFree);
        _taken.SetActive(!isFree);
    }
}
