using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Orvex.LocalServer.Chat;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Neighbours;

/// <summary>content/server/talk.xml: when neighbours say something, and to which words.</summary>
internal sealed partial class Phrases
{
    // How many lines must have been said before one comes again.
    private const int LongestMemory = 60;

    private const char FirstSignOfScriptsWithoutBlanks = '\u2E80';

    private readonly List<Moment> _moments;
    private readonly HashSet<string> _questions;
    private readonly Queue<TextEntry> _said = new();
    private readonly Random _dice;

    public Phrases(LocalServerOptions options, Sayings sayings, Random dice)
    {
        _dice = dice;
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "talk.xml"));
        var lines = sayings.All.Select(ReadLine).ToLookup(static line => line.Moment);
        _moments = [.. file.Root.Elements("moment").Select(moment =>
        {
            file.Allow(moment, "name", "words", "asks");
            var name = file.Text(moment, "name");
            if (!lines[name].Any(static line => line.Manner == ""))
            {
                file.Fault(moment, $"talk.csv has no {name}.1, which everybody could say.");
            }

            if (lines[name].FirstOrDefault(static line => line.Manner != "" && !Neighbour.Manners.Contains(line.Manner)) is { } odd)
            {
                file.Fault(moment, $"Nobody talks as in {odd.Text.Key} of talk.csv, only {string.Join(", ", Neighbour.Manners)}.");
            }

            return new Moment(name, Words((string?)moment.Attribute("words") ?? ""), file.Read(moment, "asks", (bool?)false), [.. lines[name]]);
        })];
        _questions = Words(file.Text(file.Root, "questions"));
        file.Check();
    }

    /// <summary>What somebody's words call for; null when they call for nothing.</summary>
    public string? Answer(string text)
    {
        var words = Words(text);
        var asks = text.AsSpan().ContainsAny('?', '？', '؟');
        var wonders = asks || _questions.Overlaps(words);
        var fitting = _moments.FindAll(moment => wonders || !moment.Asks);
        return fitting.Find(moment => moment.Words.Overlaps(words))?.Name
            ?? fitting.Find(moment => moment.Words.Any(word => word[0] >= FirstSignOfScriptsWithoutBlanks && text.Contains(word, StringComparison.Ordinal)))?.Name
            ?? (asks ? "unsure" : null);
    }

    /// <param name="moment">One of talk.xml.</param>
    /// <param name="manner">How the speaker talks.</param>
    public TextEntry Choose(string moment, string manner)
    {
        var lines = _moments.Find(known => known.Name == moment)?.Lines ?? throw new ArgumentException($"talk.xml has no moment {moment}.");
        var fitting = lines.FindAll(line => line.Manner == "" || line.Manner == manner).ConvertAll(static line => line.Text);
        var fresh = fitting.FindAll(line => !_said.Contains(line));
        // When all are worn, the one that was said longest ago.
        var choice = fresh.Count > 0 ? fresh[_dice.Next(fresh.Count)] : _said.First(fitting.Contains);
        _said.Enqueue(choice);
        if (_said.Count > LongestMemory)
        {
            _said.Dequeue();
        }

        return choice;
    }

    public static HashSet<string> Words(string text) => [.. Word().Matches(text.ToLowerInvariant()).Select(match => match.Value)];

    /// <summary>A tag is "MOMENT.1", or "MOMENT.MANNER.1".</summary>
    private static Line ReadLine(TextEntry text) => text.Key.Split('.') is [var moment, var manner, _] ? new(moment, manner, text) : new(text.Key.Split('.')[0], "", text);

    [GeneratedRegex(@"[\p{L}\p{M}]+")]
    private static partial Regex Word();

    private sealed record Line(string Moment, string Manner, TextEntry Text);

    /// <param name="Asks">Only a question calls for it.</param>
    private sealed record Moment(string Name, HashSet<string> Words, bool Asks, List<Line> Lines);
}
