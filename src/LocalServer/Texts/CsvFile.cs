using System;
using System.Collections.Generic;
using System.IO;
using System.Text;

namespace Orvex.LocalServer.Texts;

/// <summary>Comma-separated values with quoted cells, which may hold commas, line breaks and doubled quotes.</summary>
internal static class CsvFile
{
    public static IEnumerable<(int Line, List<string> Cells)> Read(string path)
    {
        var text = File.ReadAllText(path);
        var (cells, cell, quoted, line, start) = (new List<string>(), new StringBuilder(), false, 1, 1);
        for (var i = 0; i < text.Length; i++)
        {
            var c = text[i];
            line += c == '\n' ? 1 : 0;
            if (quoted)
            {
                if (c != '"')
                {
                    cell.Append(c);
                }
                else if (i + 1 < text.Length && text[i + 1] == '"')
                {
                    cell.Append('"');
                    i++;
                }
                else
                {
                    quoted = false;
                }
            }
            else if (c == '"')
            {
                quoted = true;
            }
            else if (c is ',' or '\n')
            {
                cells.Add(cell.ToString().TrimEnd('\r'));
                cell.Clear();
                if (c == '\n')
                {
                    yield return (start, cells);
                    (cells, start) = ([], line);
                }
            }
            else
            {
                cell.Append(c);
            }
        }

        if (quoted)
        {
            throw new CsvException(path, start, "A quoted cell doesn't end.");
        }

        if (cells.Count > 0 || cell.Length > 0)
        {
            cells.Add(cell.ToString());
            yield return (start, cells);
        }
    }
}

/// <param name="line">Where the damage begins.</param>
internal sealed class CsvException(string path, int line, string problem) : IOException($"{path}({line}): {problem}")
{
    public int Line => line;
    public string Problem => problem;
}
