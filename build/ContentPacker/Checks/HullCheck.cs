/*
 * Asks each hull and each growth of a hull once for its fault and reports it at the first value
 * that belongs to it.
 */
using System;
using System.Linq;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>The parts of hulls must be readable; the game would show no ship.</summary>
internal sealed class HullCheck : IContentCheck
{
    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        var hulls = content.Values.Where(static value => value.Owner is Hull or GrowingHull.Growth).DistinctBy(static value => value.Owner);
        // FindFault runs on several threads, so it mustn't change anything shared. Reports are
        // made on one thread, in the order of the values.
        foreach (var (value, fault) in hulls.AsParallel().AsOrdered().Select(static value => (value, FaultOf(value.Owner))))
        {
            if (fault != null)
                report(ContentFault.At(value.File.Path, value.Place, ContentError.WrongValue, fault));
        }
    }

    private static string? FaultOf(object owner) => owner is Hull hull ? hull.FindFault() : ((GrowingHull.Growth)owner).FindFault();
}
