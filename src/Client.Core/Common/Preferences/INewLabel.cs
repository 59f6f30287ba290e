namespace Vantro.Client.Core;

/// <summary>Stands for a report that the player may have read.</summary>
public interface INewLabel
{
    string ReportType { get; }
    string ReportID { get; }
}
