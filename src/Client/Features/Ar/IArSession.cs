using System.Numerics;

namespace Vantro.Client.AR;

/// <summary>A phone's sense for the room around it, as the game asks for it. A desktop has none, so nobody is led here on one.</summary>
public interface IArSession
{
    /// <summary>Shows the player where it looks for surfaces.</summary>
    bool ShowsTracking { set; }

    /// <summary>Where a place of the picture, from 0 to 1, lies on the nearest level surface.</summary>
    bool TryHit(Vector2 viewportPoint, out Vector3 position);
}
