namespace Vantro.OrvexServer.Models;

public partial class ConsumableSpec
{
    public const int MaxGrade = 6;

    public ProgressData ConsumableGrade => field ??= new ProgressData(Grade, MaxGrade);
}
