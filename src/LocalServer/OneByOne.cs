using System;
using System.Collections.Generic;
using System.IO;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer;

/// <summary>
/// Makes and tells classes that are found by their type and on which nothing else rests: one that fails costs itself only, and the log names it. What has
/// to be stored together, such as all that a new player gets, is asked of <see cref="Components"/> and stays one piece.
/// </summary>
internal sealed class OneByOne(Components components, Database database, ServerLog log)
{
    /// <summary>One of every class that is a <typeparamref name="T"/> and can be made. Damaged game data, and a store that can't be used, still end the start.</summary>
    public List<T> Make<T>()
    {
        var made = new List<T>();
        foreach (var type in Components.KindsOf<T>())
        {
            // What others need, too, is made first, so that a fault there isn't blamed on this type.
            components.MakeNeedsOf(type);
            try
            {
                made.Add((T)components.Get(type));
            }
            catch (Exception exception) when (exception is not (IOException or InvalidDataException or UnauthorizedAccessException or SqliteException))
            {
                log.Error($"{type.Name} failed while it was made", exception);
            }
        }

        return made;
    }

    /// <summary>Nothing stays of what one wrote before it failed.</summary>
    public void Tell<T>(List<T> all, string news, Action<T> tell)
        where T : notnull
    {
        foreach (var one in all)
        {
            if (database.Try(() => tell(one)) is { } fault)
            {
                log.Error($"{one.GetType().Name} failed to hear of {news}", fault);
            }
        }
    }
}
