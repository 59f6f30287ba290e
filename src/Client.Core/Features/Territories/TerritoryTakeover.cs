using System;

namespace Vantro.OrvexServer.Models;

/// <summary>A fight for a territory. In its last third all points count twice.</summary>
public partial class TerritoryTakeover
{
    /// <summary>Later than any time for one whose times are missing.</summary>
    public DateTime BoostModeStartTime { get; private set; } = DateTime.MaxValue;

    public DateTime StartDateTime => StartTime?.ToDateTime() ?? DateTime.MaxValue;
    public DateTime EndDateTime => EndTime?.ToDateTime() ?? DateTime.MaxValue;
    public bool BoostModeActive => DateTimeUtils.UtcNow is var now && now >= BoostModeStartTime && now < EndDateTime;

    /// <summary>Finds the time of the boost. Reading, merging and copying do this, setting a time doesn't.</summary>
    public void CalculateBoostModeStartTime()
    {
        // The server counts in single precision too.
        BoostModeStartTime = StartTime == null || EndTime == null ? DateTime.MaxValue : EndDateTime.AddTicks(-(long)((float)(EndDateTime - StartDateTime).Ticks / 3f));
    }

    partial void OnMergeFrom(TerritoryTakeover other) => CalculateBoostModeStartTime();

    partial void CloneClient(TerritoryTakeover us, TerritoryTakeover other) => us.CalculateBoostModeStartTime();
}
