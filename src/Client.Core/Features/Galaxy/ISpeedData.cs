namespace Vantro.OrvexServer.Models;

public interface ISpeedData
{
    float MaxImpulseSpeed { get; }
    float MaxWarpSpeed { get; }
}
