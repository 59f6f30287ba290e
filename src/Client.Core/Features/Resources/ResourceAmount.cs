namespace Vantro.OrvexServer.Models;

public class ResourceAmount
{
    /// <summary>The id of the resource.</summary>
    public long Resource;
    public int Amount;
}
