/*
 * Takes a quick scan's result in its JSON form and keeps it as a message, converted on assignment.
 */
namespace Vantro.OrvexServer.Models;

public partial class IncomingFleetParamsJson
{
    public QuickScanFleetData? QuickScanResult { get; set; }

    public QuickScanFleetDataJSON QuickScanResultJson
    {
        set => QuickScanResult = value.ToMessage();
    }
}
