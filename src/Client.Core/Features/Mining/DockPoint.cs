using System;

namespace Vantro.OrvexServer.Models;

/// <summary>A place where one fleet docks, to mine or to capture.</summary>
public partial class DockPoint
{
    string? _cachedOccupyText;
    DateTime _cachedOccupyTime;

    /// <summary>Since when the fleet is there; the earliest date when nobody said.</summary>
    public DateTime OccupyTime
    {
        get
        {
            // Asked for each frame.
            if (!ReferenceEquals(_cachedOccupyText, OccupyTimeString))
            {
                _cachedOccupyText = OccupyTimeString;
                if (!JsonDate.TryParse(OccupyTimeString, out _cachedOccupyTime))
                    _cachedOccupyTime = DateTime.MinValue;
            }

            return _cachedOccupyTime;
        }
    }
}
