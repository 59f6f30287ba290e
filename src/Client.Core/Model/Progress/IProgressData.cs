using System;

namespace Vantro.OrvexServer.Models;

/// <summary>What a bar, a gauge or an "x of y" shows.</summary>
public interface IProgressData : IReactiveObservable, IEquatable<IProgressData>
{
    double CurrentValue { get; }
    double MinValue { get; }
    double MaxValue { get; }

    /// <summary>How far the current value is from the least to the most. Not limited to 0..1.</summary>
    double NormalizedValue { get; }
    ProgressDataDisplayType Display { get; }

    /// <summary>The bit under which this object tells of one of <see cref="ProgressDataReactiveFlags"/>.</summary>
    int RemapReactiveFlag(int type) => type;
}
