using System;

namespace Vantro.OrvexServer.Models;

/// <summary>A greeting that a fleet has sent.</summary>
public sealed record HailingFrequencySentData(long FleetId, long HailingFrequencyId, DateTime SentTime);
