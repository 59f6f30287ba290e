namespace Vantro.OrvexServer.Models;

/// <summary>So many fleets count as this much going on in a system.</summary>
public class SystemActivityRange
{
    public int ID { get; set; }
    public int Min { get; set; }
    public int Max { get; set; }
}
