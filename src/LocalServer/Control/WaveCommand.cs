using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.WaveDefense;

namespace Orvex.LocalServer.Control;

internal sealed class WaveCommand(DefenceBook book, DefenceDesk desk, WavePlans plans, AccountBook accounts, DeployedFleets fleets, Ships ships) : Command
{
    public override string Usage => "wave [open|begin|next|win|lose|quit NAME] - where players defend a star: gathers each with a fleet, begins at once, sends the next wave, ends it, or takes one out; alone it tells how it goes";

    public override string Run(ReadOnlySpan<string> words)
    {
        var what = words.Length == 0 ? "" : words[0];
        switch (what)
        {
            case "open":
                foreach (var player in accounts.People().Where(player => book.Of(player.Id) == null))
                {
                    desk.Join(player, plans.All[0].Star.Id, ships.FleetsOf(player).First(fleet => fleets.Find(fleet) == null && !ships.In(fleet).Exists(ships.IsDestroyed)));
                }

                break;
            case "quit":
                var name = words[1];
                desk.Leave(accounts.People().Find(player => player.Name == name) ?? throw new FormatException(), null);
                break;
        }

        foreach (var defence in book.All().Where(static defence => defence.State != DefenceState.Over))
        {
            Run(what, defence);
        }

        return string.Join('\n', book.All().Select(defence => string.Create(
            CultureInfo.InvariantCulture, $"{defence.System}: {defence.State}, wave {defence.Wave}, hull {defence.Hull}, {book.Party(defence).Count} players, {fleets.In(defence.Instance, defence.System).Count} fleets")));
    }

    private void Run(string what, Defence defence)
    {
        switch (what)
        {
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
