/*
 * Describes a faction standing with fixed values: tier index 0, no references.
 */
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public class FactionsData
{
    public long ID => 0;
    public IdRefs RefId => null;
    public int CurrentTierIndex => 0;
}
