/*
 * Draws both kinds of number from the shared Chance.Source.
 */
namespace Halvane;

public class RandomGenerator : IRandomGenerator
{
    public double NextDouble() => Chance.Source.NextDouble();
    public int NextInt() => Chance.Source.Next();
}
