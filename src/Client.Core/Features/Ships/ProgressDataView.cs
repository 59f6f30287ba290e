namespace Vantro.OrvexServer.Models;

/// <summary>A value that a model works out from its own data. Listeners hear of each change at once.</summary>
public abstract class ProgressDataView : IProgressData
{
    protected ProgressDataView() => Data.DirtyFlagsObservable.EnableImmediateMode = true;

    public DirtyFlagsObservable DirtyFlagsObservable => Data.DirtyFlagsObservable;
    public double CurrentValue => Data.CurrentValue;
    public double MinValue => Data.MinValue;
    public double MaxValue => Data.MaxValue;
    public double NormalizedValue => Data.NormalizedValue;
    public ProgressDataDisplayType Display => Data.Display;

    protected ProgressData Data { get; } = new();

    public bool Equals(IProgressData? other) => ProgressValues.AreEqual(this, other);

    protected void Set(double current, double max) => (Data.MaxValue, Data.CurrentValue) = (max, current);
}
