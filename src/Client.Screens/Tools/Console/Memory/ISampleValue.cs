namespace Vantro.Client.Tools;

public interface ISampleValue<T>
{
    /// <summary>How many samples it stands for.</summary>
    int SampleCount { get; set; }

    /// <summary>What both come to, each with the weight of its samples.</summary>
    T Add(T other);
}
