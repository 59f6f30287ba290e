/*
 * Pairs a cost with what is owned and returns the instances it was given, so later changes to them
 * show here.
 */
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public class ResourceCostData(ResourceData cost, ResourceData owned)
{
    public ResourceData ResourceCost => cost;
    public ResourceData ResourceOwned => owned;
}
