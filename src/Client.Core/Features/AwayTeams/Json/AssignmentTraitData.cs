namespace Vantro.OrvexServer.Models;

public class AssignmentTraitData
{
    public TraitsSpec? Spec { get; set; }
    public int MaxLevel { get; set; }
}
