using System;
using System.Buffers;
using System.Collections.Generic;
using System.IO;
using System.Text;

namespace Orvex.LocalServer.Texts;

/// <summary>Comma-separated values with quoted cells, which may hold commas, line breaks and doubled quotes.</summary>
internal static class CsvFile
{
    private static readonly SearchValues<char> s_signs = SearchValues.Create("\",\n");
    private static readonly SearchValues<char> s_ends = SearchValues.Create("\"\n");

    public static IEnumerable<(int Line, List<string> Cells)> Read(string path) => Parse(File.ReadAllText(path), path);

    /// <param name="path">Named in what is said of a fault.</param>
    public static IEnumerable<(int Line, List<string> Cells)> Parse(string text, string path)
    {
        if (text is "")
        {
            throw new CsvException(path, 1, "The file is empty.");
        }

        var (cells, cell, quoted, line, start) = (new List<string>(), new StringBuilder(), false, 1, 1);
        for (var i = 0; i < text.Length; i++)
        {
            // Most of a text means nothing here, and is taken over in one piece.
            var plain = text.AsSpan(i).IndexOfAny(quoted ? s_ends : s_signs);
            plain = plain < 0 ? text.Length - i : plain;
            cell.Append(text, i, plain);
            i += plain;
            if (i == text.Length)
            {
                break;
            }

            var c = text[i];
            line += c == '\n' ? 1 : 0;
            if (quoted && c == '\n')
            {
                cell.Append(c);
            }
            else if (quoted && i + 1 < text.Length && text[i + 1] == '"')
            {
                cell.Append('"');
                i++;
            }
            else if (c == '"')
            {
                quoted = !quoted;
            }
            else
            {
                cells.Add(cell.ToString().TrimEnd('\r'));
                cell.Clear();
                if (c == '\n')
                {
                    yield return (start, cells);
                    (cells, start) = ([], line);
                }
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
