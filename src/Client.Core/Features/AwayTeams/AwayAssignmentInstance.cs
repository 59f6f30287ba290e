using System.Collections.Generic;
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

/// <summary>A task for officers away from their ship.</summary>
public partial class AwayAssignmentInstance
{
    /// <summary>What helps with it, in the order in which it is shown.</summary>
    [NotBuilt] public List<AssignmentTraitData> AssignmentTraits => [];

    /// <summary>While it is under way.</summary>
    [NotBuilt] public Job? Job => null;
}
