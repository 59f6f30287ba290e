namespace Vantro.OrvexServer.Models;

public partial class BlueprintSpec
{
    /// <summary>What it builds, when that is a ship. Attached whenever the blueprint is looked up.</summary>
    public HullSpec Hull { get; internal set; }
}
