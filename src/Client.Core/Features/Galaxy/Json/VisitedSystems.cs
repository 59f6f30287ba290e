using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

public partial class VisitedSystems
{
    public VisitedSystems(List<bool> visitedSystems) => Flags = visitedSystems;

    public bool Equals(VisitedSystems? newVisited) => newVisited != null && Flags.SequenceEqual(newVisited.Flags);
}
