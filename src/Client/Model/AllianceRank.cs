/*
 * Describes a rank whose id is 0 for every instance.
 */
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public class AllianceRank
{
    public long RankId => 0;
}
