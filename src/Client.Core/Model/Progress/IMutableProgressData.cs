namespace Vantro.OrvexServer.Models;

public interface IMutableProgressData : IProgressData
{
    new double CurrentValue { get; set; }
    new double MinValue { get; set; }
    new double MaxValue { get; set; }
    new double NormalizedValue { get; set; }
    void Copy(IProgressData other);
    new ProgressDataDisplayType Display { get; set; }
}
