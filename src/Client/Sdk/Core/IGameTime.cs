namespace Halvane;

public interface IGameTime
{
    /// <summary>Seconds since the start.</summary>
    float Now();
}
