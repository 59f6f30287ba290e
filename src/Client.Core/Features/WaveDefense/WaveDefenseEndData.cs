using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

/// <summary>How the last wave defense ended.</summary>
[NotBuilt]
public class WaveDefenseEndData
{
    public long SystemId => -1;
    public bool IsVictory => false;
    public bool IsNew => false;
}
