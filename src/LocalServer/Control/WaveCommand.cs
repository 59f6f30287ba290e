/*
 * Steers the defences of stars by hand. Run first deals with players, who join on "open" or leave
 * on "quit", then passes the word to each defence that isn't over, and at last reports on all of
 * them, with the players who couldn't join listed first. The book is read for what exists, while
 * the desk makes the changes.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.WaveDefense;

namespace Orvex.LocalServer.Control;

internal sealed class WaveCommand(DefenceBook book, DefenceDesk desk, WavePlans plans, AccountBook accounts, DeployedFleets fleets, Ships ships) : Command
{
    public override string Usage => "wave [open|begin|next|win|lose|quit NAME] - where players defend a star: gathers each with a fleet, begins at once, sends the next wave, ends it, or takes one out; alone it tells how it goes";

    public override string Run(ReadOnlySpan<string> words)
    {
        var what = words.Length == 0 ? "" : words[0];
        var left = new List<string>();
        switch (what)
        {
            case "open":
                // Whoever is already in a defence is passed over, so "open" can be repeated to
                // gather only the rest.
                foreach (var player in accounts.People().Where(player => book.Of(player.Id) == null))
                {
                    if (WhyNot(player) is { } reason)
                    {
                        left.Add($"{player.Name} stays at home: {reason}");
                    }
                }

                break;
            case "quit":
                var name = words[1];
                desk.Leave(accounts.People().Find(player => player.Name == name) ?? throw new FormatException(), null);
                break;
        }

        // Comes after the players have joined or left, so a defence that "open" has just made is
        // included. For "open" and "quit" the inner Run has nothing more to do.
        foreach (var defence in book.All().Where(static defence => defence.State != DefenceState.Over))
        {
            Run(what, defence);
        }

        return string.Join('\n', left.Concat(book.All().Select(defence => string.Create(
            CultureInfo.InvariantCulture, $"{defence.System}: {defence.State}, wave {defence.Wave}, hull {defence.Hull}, {book.Party(defence).Count} players, {fleets.In(defence.Instance, defence.System).Count} fleets"))));
    }

    /// <summary>Why the player can't go; null for whoever has gone.</summary>
    private string? WhyNot(Player player)
    {
        // Takes the first fleet that isn't deployed, has ships and has none destroyed. Find gives
        // 0 when there is none, hence the test for more than 0.
        if (ships.FleetsOf(player).Find(fleet => fleets.Find(fleet) == null && ships.In(fleet) is { Count: > 0 } own && !own.Exists(ships.IsDestroyed)) is not (> 0 and var fleet))
        {
            return "No ship there can fly.";
        }

        try
        {
            // This is where the player really joins, at the star of the first plan; a refusal
            // becomes the reason.
            desk.Join(player, plans.All[0].Star.Id, fleet);
            return null;
        }
        catch (Refusal refusal)
        {
            return refusal.Message;
        }
    }

    private void Run(string what, Defence defence)
    {
        switch (what)
        {
            // The state guards matter with several defences: "begin" starts those still forming,
            // and the others fall through to the empty case below instead of failing.
            case "begin" when defence.State == DefenceState.Forming:
                desk.Begin(defence);
                break;
            case "next" when defence.State == DefenceState.Ongoing:
                desk.Clear(defence);
                break;
            case "win" or "lose":
                desk.End(defence, what == "win");
                break;
            case "" or "open" or "begin" or "next" or "quit":
                break;
            default:
                throw new FormatException();
        }
    }
}
