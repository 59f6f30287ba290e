using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public class FactionsData
{
    public IdRefs RefId => null;
    public int CurrentTierIndex => 0;
}
