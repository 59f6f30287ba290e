using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.OrvexServer.Parsers;

public sealed class MarauderQuickScanParser : BaseModelParser
{
    public MarauderQuickScanParser(IDateTimeFactory dateTimeFactory) : base(dateTimeFactory)
    {
    }

    public override string Key => "marauder_quick_scan_data";

    public override GSModel Parse(IParsable input) => new QuickScanResults { Results = GetMarauderQuickScanResults(input) };

    public static Dictionary<string, QuickScanResult> GetMarauderQuickScanResults(IParsable input)
    {
        var results = new Dictionary<string, QuickScanResult>();
        foreach (QuickScanFleetResult result in (input.ToObject<List<QuickScanFleetResult>>() ?? []).Where(result => result != null))
            results[result.TargetFleetId.ToString(CultureInfo.InvariantCulture)] = result;
        return results;
    }
}
