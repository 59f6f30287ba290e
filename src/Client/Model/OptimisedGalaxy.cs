/*
 * Gives the galaxy data its ICompositedData side: an empty category list and a precalculation step
 * without effect.
 */
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;

namespace Vantro.OrvexServer.Models;

public partial class OptimisedGalaxy : ICompositedData
{
    /// <summary>
    /// Builds a new list on each read, so additions to it do not persist.
    /// </summary>
    [NotBuilt] public IList<string> LocalizationCategories => [];

    [NotBuilt]
    public void PrecalculateGalaxyData()
    {
    }
}
