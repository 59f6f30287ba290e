using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.ArtifactHall;

[NotBuilt]
public class Artifact
{
    public bool IsLocked => false;
    public int Index => 0;
    public int CurrentLevel => 0;
    public Rarity Rarity => default;
    public bool CanUpgrade => false;
    public bool HasQuarrantBuff => false;
}
