/*
 * Fills rows made from one template with name and value pairs, and keeps the rows so that the next
 * call can use them again.
 */
using System.Collections.Generic;

namespace Vantro.Client.Tools;

/// <summary>A list of names and values, each on a line of its own.</summary>
public sealed class FigureLines : Behaviour
{
    [Stored] DebugUILabel _line;

    readonly List<DebugUILabel> _lines = [];

    public void Show(IEnumerable<(string Name, object? Value)> figures)
    {
        var shown = 0;
        foreach (var (name, value) in figures)
        {
            if (shown == _lines.Count)
                _lines.Add(Instantiate(_line, Transform));
            _lines[shown].SceneObject.SetActive(true);
            _lines[shown++].BindData(name, value);
        }

        // Rows left over from a longer list are hidden, not destroyed: five rows and three figures
        // hide two.
        foreach (var spare in _lines[shown..])
            spare.SceneObject.SetActive(false);
    }
}
