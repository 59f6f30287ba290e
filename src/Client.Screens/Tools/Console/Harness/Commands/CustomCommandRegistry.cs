using System;
using System.Collections.Generic;

namespace Halvane.Tessaro;

/// <summary>Commands that a tester writes as words, such as "turn 45": the verb first, then what its handler gets.</summary>
public static class CustomCommandRegistry
{
    static readonly Dictionary<string, Action<string[]>> Handlers = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Takes the place of an earlier one for the same verb.</summary>
    public static void RegisterCommand(string name, Action<string[]> handler) => Handlers[name] = handler;

    /// <summary>False when nobody knows the verb, or when its handler fails.</summary>
    public static bool TryToExecuteCommand(string text)
    {
        var words = text.Trim().Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0 || !Handlers.TryGetValue(words[0], out var handler))
        {
            Log.Error($"TESSARO: No command handler for verb [{(words.Length == 0 ? "" : words[0])}] was found");
            return false;
        }

        try
        {
            handler(words[1..]);
            return true;
        }
        catch (Exception e)
        {
            Log.Error($"TESSARO: Error executing custom command [{words[0]}]: {e}");
            return false;
        }
    }
}
