using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Orvex.LocalServer.Texts;

/// <summary>A CSV file of texts that the server itself looks up by their tags. Each tag stands once, and what is wrong with a text is told with its name.</summary>
internal sealed class TaggedTexts
{
    private readonly string _file;
    private readonly Dictionary<string, (int Line, TextEntry Entry)> _rows = [];

    public TaggedTexts(string file)
    {
        _file = file;
        foreach (var row in TextBook.ReadRows(file))
        {
            if (!_rows.TryAdd(row.Entry.Key, row))
            {
                throw new CsvException(file, row.Line, $"'{row.Entry.Key}' stands in line {_rows[row.Entry.Key].Line} already.");
            }
        }
    }

    /// <summary>In the order of the file.</summary>
    public IEnumerable<TextEntry> All => _rows.Values.Select(static row => row.Entry);

    public TextEntry this[string tag] => Has(tag) ? _rows[tag].Entry : throw new InvalidDataException($"{_file}: '{tag}' is missing.");

    public bool Has(string tag) => _rows.ContainsKey(tag);

    /// <summary>What is wrong with the row of <paramref name="tag"/>.</summary>
    public Exception Fault(string tag, string problem) => new CsvException(_file, _rows[tag].Line, problem);
}
