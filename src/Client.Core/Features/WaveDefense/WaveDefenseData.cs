using System;
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public class WaveDefenseData
{
    public event Action OnStatusUpdated { add { } remove { } }

    public long Id => -1;
    public WaveDefenseStatus Status => default;

    /// <summary>One of its waves is on the way.</summary>
    public bool HasOngoingWavePhase => false;
}
