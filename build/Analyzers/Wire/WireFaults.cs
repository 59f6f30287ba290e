/*
 * Compares the words that Wire has collected and pairs each fault with the word at which to report
 * it. Paths matches what the client asks for against the handlers with Answers and, where none
 * fits, lets Nearest look for a likely misspelling. Records needs no such search: Unread reports
 * names that are sent but missing among those read. Both are lazy, so the work is done while the
 * result is enumerated.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Engine.Content;

namespace Orvex.Build.Analyzers;

/// <summary>Finds where one side speaks and the other doesn't listen.</summary>
internal static class WireFaults
{
    /// <summary>Stands behind a path that has no handler on purpose, with the reason.</summary>
    private const string Unanswered = "// unanswered: ";

    /// <summary>Before the path that a service asks for stands its address, such as "/game/{instance}".</summary>
    private const int LongestAddress = 2;

    /// <summary>Paths that the client asks for and no handler answers, and handlers that are misspelt so that nobody asks for them.</summary>
    public static IEnumerable<(SpokenWord Where, string What)> Paths(ILookup<Speech, SpokenWord> words)
    {
        var used = new HashSet<string>(words[Speech.UsesName].Select(static word => word.Text));
        var asked = words[Speech.Asks].Concat(words[Speech.CouldAsk].Where(word => used.Contains(word.Name))).ToList();
        // A handler whose path ends in "...}" stays out of the comparison: it neither answers a
        // path nor is proposed as the nearest.
        var handlers = words[Speech.Answers].Where(static handler => !handler.Text.EndsWith("...}", StringComparison.Ordinal)).ToList();
        foreach (var path in asked)
        {
            bool isMeant = path.Remark.Contains(Unanswered);
            if (handlers.Exists(handler => Answers(handler, path)))
            {
                // A remark that has become untrue is reported as well, or it would hide the fault
                // when the handler goes away again.
                if (isMeant)
                {
                    yield return (path, $"\"{path.Text}\" is answered by now: take the remark away.");
                }
                continue;
            }
            if (isMeant)
            {
                continue;
            }

            var (nearest, itsPath) = Nearest(path, handlers);
            yield return (path, $"No handler of the local server answers \"{path.Text}\"." + (nearest == null
                ? $" Add one, or say behind the path why there is none: {Unanswered}..."
                : $" Is it \"{itsPath}\"?"));
            // The handler gets a fault of its own only if no other path reaches it; one that is in
            // use is hardly the misspelt side.
            if (nearest != null && !asked.Exists(other => Answers(nearest, other)))
            {
                yield return (nearest, $"The client never asks for \"{itsPath}\". Is it \"{path.Text}\"?");
            }
        }
    }

    /// <summary>Records that the server sends and the client can't read.</summary>
    public static IEnumerable<(SpokenWord Where, string What)> Records(ILookup<Speech, SpokenWord> words) =>
        Unread(words, Speech.SendsMember, Speech.ReadsMember, "The client has no reader for \"{0}\". Add a line \"parser NAME {0} MODEL\" to a .readers file.").Concat(
        Unread(words, Speech.SendsRecord, Speech.ReadsRecord, "The client has no reader for records of the type {0}. Let a service register for them."));

    /// <summary>
    /// The fault is a format in which {0} becomes the name. Each place that sends an unknown name
    /// is reported.
    /// </summary>
    private static IEnumerable<(SpokenWord Where, string What)> Unread(ILookup<Speech, SpokenWord> words, Speech sent, Speech read, string fault)
    {
        var known = new HashSet<string>(words[read].Select(static word => word.Text));
        return words[sent].Where(word => !known.Contains(word.Text)).Select(word => (word, string.Format(fault, word.Text)));
    }

    /// <summary>
    /// Compares from the end: "dock/{id}" fits "/game/{instance}/dock/{id}", as 4 - 2 = 2 parts may
    /// be the address. A placeholder in the wanted path fits whatever stands there, a fixed word
    /// only itself. Parts yields no empty strings, so part[0] exists.
    /// </summary>
    private static bool Answers(SpokenWord handler, SpokenWord path)
    {
        string[] offered = Parts(handler.Text), wanted = Parts(path.Text);
        int address = offered.Length - wanted.Length;
        return address is >= 0 and <= LongestAddress && wanted.Select((part, i) => part[0] == '{' || part == offered[address + i]).All(static fits => fits);
    }

    /// <summary>
    /// Allows one error per four characters, and at least one: "ship/mvoe" has 9, so a distance of
    /// up to 2 passes. Among equals the first handler wins. Without any, both values are null, so
    /// the caller has to test the handler first.
    /// </summary>
    private static (SpokenWord? Handler, string Path) Nearest(SpokenWord path, List<SpokenWord> handlers)
    {
        var parts = Parts(path.Text);
        string wanted = string.Join("/", parts);
        return handlers.Where(handler => Parts(handler.Text).Length - parts.Length is >= 0 and <= LongestAddress)
            .Select(handler => (Handler: (SpokenWord?)handler, Path: End(handler.Text, parts.Length)))
            .Select(handler => (handler.Handler, handler.Path, Distance: Spelling.Distance(wanted, handler.Path)))
            .Where(handler => handler.Distance <= Math.Max(1, wanted.Length / 4))
            .OrderBy(static handler => handler.Distance).Select(static handler => (handler.Handler, handler.Path)).FirstOrDefault();
    }

    /// <summary>
    /// Cuts off the address, so that it doesn't count as misspelling: "/game/{instance}/dock" with
    /// length 1 gives "dock".
    /// </summary>
    private static string End(string path, int length)
    {
        var parts = Parts(path);
        return string.Join("/", parts.Skip(parts.Length - length));
    }

    /// <summary>
    /// Drops the query and empty parts: "/dock/list?page=1" and "dock/list" give the same two
    /// parts.
    /// </summary>
    private static string[] Parts(string path) => path.Split('?')[0].Split(['/'], StringSplitOptions.RemoveEmptyEntries);
}
