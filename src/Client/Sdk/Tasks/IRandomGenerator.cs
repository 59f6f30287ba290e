/*
 * Gives random numbers without tying callers to one source.
 */
namespace Halvane;

public interface IRandomGenerator
{
    double NextDouble();
    int NextInt();
}
