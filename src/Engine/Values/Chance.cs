using System;
using System.Threading;

namespace Vantro.Engine;

/// <summary>
/// What may turn out in any way, as the pause before another try or where a fleet stops. Any thread may ask. What has to follow from a seed
/// asks <see cref="SharedDice"/>.
/// </summary>
public static class Chance
{
#pragma warning disable ORVEX002 // the one place for it
    public static Random Source { get; private set; } = Random.Shared;
#pragma warning restore ORVEX002

    /// <summary>Lets it turn out as it did the last time from now on, for tests.</summary>
    public static void Seed(int seed) => Source = new Repeated(seed);

    private sealed class Repeated(int seed) : Random(seed)
    {
        private readonly Lock gate = new();

        public override int Next()
        {
            lock (gate)
            {
                return base.Next();
            }
        }

        protected override double Sample()
        {
            lock (gate)
            {
                return base.Sample();
            }
        }
    }
}
