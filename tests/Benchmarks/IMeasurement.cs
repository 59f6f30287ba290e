namespace Orvex.Benchmarks;

/// <summary>A figure that stands for itself. A class that implements this is found by its type and run.</summary>
public interface IMeasurement
{
    string Name { get; }

    string Measure();
}
