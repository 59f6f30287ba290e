using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public class ResearchProject
{
    public int CurrentLevel => 0;
    public IdRefs IdRefs => null;
}
