namespace Vantro.OrvexServer.Models;

public interface IVisibilityData
{
    /// <summary>The map may leave it out where it shows the most.</summary>
    bool MinorData { get; }
}
