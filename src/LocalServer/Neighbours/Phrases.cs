using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Orvex.LocalServer.GameData;

namespace Orvex.LocalServer.Neighbours;

/// <summary>content/server/talk.xml: what neighbours say, and to which words.</summary>
internal sealed partial class Phrases
{
    // How many lines must have been said before one comes again.
    private const int LongestMemory = 60;

    private const char FirstSignOfScriptsWithoutBlanks = '\u2E80';

    private readonly List<Moment> _moments;
    private readonly HashSet<string> _questions;
    private readonly Queue<string> _said = new();
    private readonly Random _dice;

    public Phrases(LocalServerOptions options, Random dice)
    {
        _dice = dice;
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "talk.xml"));
        _moments = [.. file.Root.Elements("moment").Select(moment =>
        {
            file.Allow(moment, "name", "words", "asks");
            return new Moment(file.Text(moment, "name"), Words((string?)moment.Attribute("words") ?? ""), file.Read(moment, "asks", (bool?)false), [.. moment.Elements("line").Select(line =>
            {
                file.Allow(line, "manner", "speaks", "text");
                var read = new Line((string?)line.Attribute("manner") ?? "", (string?)line.Attribute("speaks") ?? "", file.Text(line, "text"));
                if (read.Manner != "" && !Neighbour.Manners.Contains(read.Manner))
                {
                    file.Fault(line, $"Nobody talks \"{read.Manner}\", only {string.Join(", ", Neighbour.Manners)}.");
                }

                foreach (Match place in Place().Matches(read.Text))
                {
                    file.Fault(line, $"Nothing stands for {place.Value}.");
                }

                return read;
            })]);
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
        return _moments.Find(moment => (wonders || !moment.Asks) && moment.Words.Overlaps(words))?.Name
            ?? _moments.Find(moment => !moment.Asks && moment.Words.Any(word => word[0] >= FirstSignOfScriptsWithoutBlanks && text.Contains(word, StringComparison.Ordinal)))?.Name
            ?? (asks ? "unsure" : null);
    }

    /// <param name="listener">The language of whoever is spoken to: a neighbour who speaks it, too, uses it.</param>
    public string Choose(string moment, Neighbour speaker, string listener)
    {
        var lines = _moments.Find(known => known.Name == moment)?.Lines ?? throw new ArgumentException($"talk.xml has no moment {moment}.");
        var own = lines.FindAll(line => line.Speaks != "" && line.Speaks == speaker.Speaks && line.Speaks == listener);
        var fitting = own.Count > 0 ? own : lines.FindAll(line => line.Speaks == "" && (line.Manner == "" || line.Manner == speaker.Manner));
        var fresh = fitting.FindAll(line => !_said.Contains(line.Text));
        // When all are worn, the one that was said longest ago.
        var choice = fresh.Count > 0 ? fresh[_dice.Next(fresh.Count)].Text : _said.First(text => fitting.Exists(line => line.Text == text));
        _said.Enqueue(choice);
        if (_said.Count > LongestMemory)
        {
            _said.Dequeue();
        }

        return choice;
    }

    public static HashSet<string> Words(string text) => [.. Word().Matches(text.ToLowerInvariant()).Select(match => match.Value)];

    [GeneratedRegex(@"[\p{L}\p{M}]+")]
    private static partial Regex Word();

    /// <summary>What looks like a place for a word, but isn't one that <see cref="SmallTalk.Say"/> fills.</summary>
    [GeneratedRegex(@"\{(?!(name|star|level|alliance)\})[^}]*\}?")]
    private static partial Regex Place();

    private sealed record Line(string Manner, string Speaks, string Text);

    /// <param name="Asks">Only a question calls for it.</param>
    private sealed record Moment(string Name, HashSet<string> Words, bool Asks, List<Line> Lines);
}
