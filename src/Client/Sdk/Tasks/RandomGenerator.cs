using System;

namespace Halvane;

public class RandomGenerator : IRandomGenerator
{
    public double NextDouble() => Random.Shared.NextDouble();
    public int NextInt() => Random.Shared.Next();
}
