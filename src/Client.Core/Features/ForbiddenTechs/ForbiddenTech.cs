using System.Collections.Generic;
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

public partial class ForbiddenTech
{
    public ForbiddenTechSpec Spec { get; set; }
    public bool IsLocked => Level == 0;

    /// <summary>The player has what its next level costs.</summary>
    public bool CanBeUpgraded { get; set; }

    /// <summary>The buffs of all tiers that it has reached.</summary>
    [NotBuilt] public List<IBuffData> GetActiveBuffs() => [];
}
