using System;

namespace Vantro.OrvexServer.Models;

/// <summary>A place where one fleet docks, to mine or to capture.</summary>
public partial class DockPoint
{
    string? _readOccupyTime;
    DateTime _occupyTime;

    /// <summary>Since when the fleet is there; the earliest date when nobody said.</summary>
    public DateTime OccupyTime
    {
        get
        {
            // Asked for each frame.
            if (!ReferenceEquals(_readOccupyTime, OccupyTimeString))
            {
                _readOccupyTime = OccupyTimeString;
                if (!JsonDate.TryParse(OccupyTimeString, out _occupyTime))
                    _occupyTime = DateTime.MinValue;
            }

            return _occupyTime;
        }
    }
}
