/*
 * Builds a CSV file through a DiskAccessor. The constructor writes the header row at once; AddLine
 * turns entries into a row in LineBuffer, and Serialize appends that buffer to the file and
 * empties it. With ReserialiseOnChange on, each accepted row goes to the file immediately; with it
 * off, rows wait until Serialize is called or the flag is turned on.
 */
using System;
using System.Linq;
using System.Text;

namespace Vantro.Client.Debugging;

/// <summary>A table in a file that grows row by row.</summary>
public class SerialisedCSV
{
    public const string FilenameTemplate = "{0}.csv";

    public bool AllowMalformedData;

    bool _reserialiseOnChange;

    public SerialisedCSV(string filename, string folderName, bool reserialiseOnChange, params string[] headers)
        : this(filename, new DiskAccessor(folderName), reserialiseOnChange, headers)
    {
    }

    public SerialisedCSV(string filename, DiskAccessor diskAccessor, bool reserialiseOnChange, params string[] headers)
    {
        Filename = filename;
        Accessor = diskAccessor;
        ColumnCount = headers.Length;
        _reserialiseOnChange = reserialiseOnChange;
        Accessor.WriteToDisk(Row(headers), filename);
    }

    public string Filename { get; }
    public DiskAccessor Accessor { get; }
    public int ColumnCount { get; }

    /// <summary>The rows that are not in the file yet.</summary>
    public StringBuilder LineBuffer { get; } = new();
    public int LinesPending { get; private set; }

    public bool ReserialiseOnChange
    {
        get => _reserialiseOnChange;
        set
        {
            // Rows held back while the flag was off are written on the change from false to true.
            if (value && !_reserialiseOnChange)
                Serialize();
            _reserialiseOnChange = value;
        }
    }

    public void AddLine(params string?[] entries)
    {
        // With three headers, a row of two entries is logged and dropped, and LinesPending stays
        // as it was, unless AllowMalformedData is set.
        if (entries.Length != ColumnCount && !AllowMalformedData)
        {
            Debug.LogErrorFormat(
                "{0}::AddLine – Trying to add a line with {1} entries but the column count for this CSV is {2}. AllowMalformedData is false, so not allowing this line to be written.",
                GetType().FullName, entries.Length, ColumnCount);
            return;
        }

        LinesPending++;
        LineBuffer.Append(Row(entries)).Append('\n');
        if (_reserialiseOnChange)
            Serialize();
    }

    public void Serialize()
    {
        if (LineBuffer.Length == 0)
        {
            Debug.LogError("Tried to reserialise but there are no changes present in the string builder. Ignoring.");
            return;
        }

        // The header has no line break at its end, so the first append must begin with one. Count
        // and buffer are reset after the append, so an exception from it leaves the rows pending.
        Accessor.AppendToFile("\n" + LineBuffer, Filename);
        LinesPending = 0;
        LineBuffer.Clear();
    }

    /// <summary>
    /// A null entry becomes an empty field, and a"b comes out as "a""b".
    /// </summary>
    static string Row(string?[] entries) => string.Join(",", entries.Select(Quote));

    /// <summary>Only where the entry would break its row: readers of these files expect plain ones.</summary>
    static string? Quote(string? entry) =>
        entry != null && entry.AsSpan().IndexOfAny(",\"\r\n") >= 0 ? $"\"{entry.Replace("\"", "\"\"")}\"" : entry;
}
