using System.Diagnostics;
using System.Globalization;
using System.IO;
using Vantro.Client.Core;
using Vantro.Client.Debugging;

namespace Orvex.Benchmarks.Tools;

/// <summary>A table of measurements that grows while the game runs: each row to the disk at once, or all of them at the end.</summary>
public sealed class TableRows : IMeasurement
{
    const int Rows = 1000;

    public string Name => "1,000 rows of a table";

    public string Measure()
    {
        string folder = Directory.CreateTempSubdirectory("orvex-rows-").FullName;
        string result = $"{Write(folder, atOnce: true):F0} ms one by one, {Write(folder, atOnce: false):F0} ms together";
        Directory.Delete(folder, recursive: true);
        return result;
    }

    static double Write(string folder, bool atOnce)
    {
        var watch = Stopwatch.StartNew();
        var table = new SerialisedCSV("rows.csv", new DiskAccessor(folder), atOnce, "frame", "milliseconds");
        for (int i = 0; i < Rows; i++)
            table.AddLine(i.ToString(CultureInfo.InvariantCulture), "16.7");
        if (!atOnce)
            table.Serialize();
        // Reading waits until all is written.
        if (table.Accessor.GetString(table.Filename).Split('\n', System.StringSplitOptions.RemoveEmptyEntries).Length != Rows + 1)
            throw new InvalidDataException("Rows are lost.");
        return watch.Elapsed.TotalMilliseconds;
    }
}
