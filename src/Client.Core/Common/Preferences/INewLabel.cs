namespace Vantro.Client.Core;

/// <summary>Names a report, so that the device can remember whether the player has read it.</summary>
public interface INewLabel
{
    string ReportType { get; }
    string ReportID { get; }
}
