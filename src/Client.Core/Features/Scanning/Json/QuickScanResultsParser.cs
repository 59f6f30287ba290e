using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Parsers;

/// <summary>Reads the results of quick scans. What one holds depends on what was scanned; all of one reply are of one kind.</summary>
public sealed class QuickScanResultsParser : BaseModelParser
{
    const string AttributesKey = "attributes";

    public QuickScanResultsParser(IDateTimeFactory dateTimeFactory) : base(dateTimeFactory)
    {
    }

    public override string Key => "quick_scan_results";

    public override GSModel Parse(IParsable input) => new QuickScanResults { Results = GetQuickScanResults(input) };

    public static Dictionary<string, QuickScanResult> GetQuickScanResults(IParsable input)
    {
        var stream = input as FullJsonIncrementalParsable;
        stream?.BookMarkStream();
        var probe = input.ToObject<Dictionary<string, QuickScanResult>>();
        var results = new Dictionary<string, QuickScanResult>();
        if (probe?.Values.FirstOrDefault(result => result != null) is not { } first)
            return results;
        if (stream == null)
        {
            foreach (string key in input.Keys)
                Add(key, GetQuickScanResult(first.TargetType, input[key]));
            return results;
        }
        stream.ApplyBookMark();
        using IEnumerator<string> keys = stream.GetIncrementalKeyEnumerator(false);
        while (keys.MoveNext())
            Add(keys.Current, GetQuickScanResult(first.TargetType, stream));
        return results;

        void Add(string key, QuickScanResult? result)
        {
            if (result != null)
                results[key] = result;
            else
                Debug.LogErrorFormat("Left out the scan of {0}: a {1} without attributes that can be read", key, first.TargetType);
        }
    }

    public static QuickScanResult? GetQuickScanResult(QuickScanTargetType targetType, IParsable input) =>
        input.Keys.Contains(AttributesKey) ? ReadAttributes(targetType, input[AttributesKey]) : null;

    public static QuickScanResult? GetQuickScanResult(QuickScanTargetType targetType, FullJsonIncrementalParsable incrementalInput)
    {
        QuickScanResult? result = null;
        using IEnumerator<string> keys = incrementalInput.GetIncrementalKeyEnumerator(false);
        while (keys.MoveNext())
        {
            if (keys.Current == AttributesKey)
                result = ReadAttributes(targetType, incrementalInput);
            incrementalInput.SkipEntry();
        }
        return result;
    }

    static QuickScanResult? ReadAttributes(QuickScanTargetType targetType, IParsable attributes)
    {
        QuickScanResult? result = targetType switch
        {
            QuickScanTargetType.FLEET => attributes.ToObject<QuickScanFleetResult>(),
            QuickScanTargetType.STARBASE => attributes.ToObject<QuickScanStarbaseResult>(),
            QuickScanTargetType.PLANET => attributes.ToObject<QuickScanPlanetResult>(),
            QuickScanTargetType.SYSTEM => attributes.ToObject<QuickScanSystemResult>(),
            _ => null,
        };
        if (result != null)
            result.TargetType = targetType;
        return result;
    }
}
