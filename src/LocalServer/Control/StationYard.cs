/*
 * Carries out one order on the station of each alliance that has a player here. Run picks one
 * player for each alliance and Do acts in his name, giving one line of text per alliance. A
 * refusal becomes that alliance's line and the others still get their turn, while a malformed
 * order ends the whole command.
 */
using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Control;

/// <summary>Saves the wait for what an alliance builds together.</summary>
internal sealed class StationYard(
    AccountBook accounts, AllianceBook alliances, AllianceWorks works, AllianceMoves moves, AllianceProducers producers, Bank bank, StarMap map) : Command
{
    private const long Plenty = 100_000;

    public override string Usage => "yard bank|hold|finish|grow LEVEL|move STAR|recall - for the common station of each player's alliance: fills the bank with what members give, or the hold with ore and gas, finishes what is being built, "
        + "raises all modules, or brings it elsewhere";

    public override string Run(ReadOnlySpan<string> words)
    {
        // A span can't be captured by the lambda below, so the words are copied.
        var order = words.ToArray();
        // The first player found stands for his alliance, so two members don't lead to the order
        // being carried out twice. Players without an alliance are left out, which is why Do can
        // rely on finding one.
        return string.Join('\n', accounts.People().Where(player => alliances.Of(player.Id) != null).DistinctBy(player => alliances.Of(player.Id))
            .Select(player => $"{alliances.Of(player.Id)!.Name}: {Do(player, order)}"));
    }

    private string Do(Player player, string[] order)
    {
        var alliance = alliances.Of(player.Id)!;
        try
        {
            switch (order[0])
            {
                case "bank":
                    // Puts in 100,000 each of resources 2, 3 and 4; resources 5 and 6 come with
                    // "hold".
                    bank.Put(alliance, new long[] { 2, 3, 4 }.ToDictionary(static resource => resource, static _ => Plenty));
                    return "the bank is full, but for ore and gas";
                case "hold":
                    // Goes through the producers, unlike "bank", because it changes the ore and
                    // gas with which they deal.
                    producers.Change(alliance, () => bank.Put(alliance, new long[] { 5, 6 }.ToDictionary(static resource => resource, static _ => Plenty)));
                    return "the hold is full";
                case "finish":
                    works.Jobs(alliance.Id).ForEach(job => works.Finish(job.Job));
                    return "nothing is being built any more";
                case "grow":
                    works.Grow(player, alliance, int.Parse(order[1], CultureInfo.InvariantCulture));
                    return "it has grown";
                case "move":
                    moves.Tow(alliance, map.Find(long.Parse(order[1], CultureInfo.InvariantCulture)) ?? throw new FormatException());
                    return "it lies elsewhere";
                case "recall":
                    moves.Recall(player);
                    return "it lies nowhere";
                default:
                    throw new FormatException();
            }
        }
        catch (Refusal refusal)
        {
            return refusal.Message;
        }
    }
}
