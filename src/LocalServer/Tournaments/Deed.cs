using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Neighbours;

namespace Orvex.LocalServer.Tournaments;

/// <summary>What events and goals can count: all that there is to say of it stands here, but for its texts.</summary>
/// <param name="Key">Its name in events.xml ("for") and in its texts: "deed_KEY" and "goal_KEY" of content/texts/event.csv.</param>
/// <param name="Feat">What a player does for it.</param>
/// <param name="Icon">One of the "Events/Icons/icon_ICON" in content/resources/Signs.xml.</param>
/// <param name="Way">Where the button GO leads: a row of action_specs.xml, or <see cref="Nowhere"/>, and there is no button.</param>
/// <param name="Measure">How much of it was done; null when it doesn't count.</param>
/// <param name="Pace">How much of it a player whom the server plays has done after so many days.</param>
internal sealed record Deed(string Key, Type Feat, string Icon, int Way, Func<Player, Feat, Deed.Done?> Measure, Func<Neighbour, double, double> Pace)
{
    private const int Nowhere = 0;

    private const int FightsToOtherDeeds = 4;
    private const int PointsOfAGift = 10;

    /// <summary>The build reads these lines, to tell what is missing elsewhere.</summary>
    public static IReadOnlyList<Deed> All { get; } =
    [
        // A hostile or a ship of a faction is beaten.
        On<Feat.Destroyed>("beaten", icon: "battle", way: 5, static (_, beaten) => new(1, beaten.Level), Fights),

        // A ship or the station of somebody from the rival's server is beaten.
        On<Feat.Defeated>("rivals", icon: "target", way: 5, static (player, rival) => rival.Loser.Home == player.Home ? null : new(1, rival.Level), Never),

        // Freight is mined, unit by unit.
        On<Feat.Dug>("mined", icon: "mining", way: 8, static (_, dug) => new(dug.Amount), static (neighbour, days) => neighbour.FreightAfter(days)),

        // A fleet has come to where it was sent.
        On<Feat.Arrived>("flown", icon: "leap", way: 2, static (_, _) => new(1), static (neighbour, days) => neighbour.FightsAfter(days) * 2),

        // A module has a new level.
        On<Feat.Built>("built", icon: "build", way: 4, static (_, built) => new(1, built.Level), Sometimes),

        // A project has a new level.
        On<Feat.Researched>("researched", icon: "research", way: 102, static (_, researched) => new(1, researched.Level), Sometimes),

        // An officer has a new level or rank.
        On<Feat.Trained>("trained", icon: "officer", way: 13, static (_, _) => new(1), Sometimes),

        // Crates are opened.
        On<Feat.Opened>("opened", icon: "gift", way: 101, static (_, opened) => new(opened.Count), Sometimes),

        // A mission is done, and paid.
        On<Feat.Fulfilled>("fulfilled", icon: "flag", way: 104, static (_, _) => new(1), Sometimes),

        // An away team is back.
        On<Feat.TeamReturned>("returned", icon: "crew", way: 103, static (_, _) => new(1), Sometimes),

        // A job of somebody in the alliance takes less time.
        On<Feat.Helped>("helped", icon: "help", way: 105, static (_, _) => new(1), Sometimes),

        // The alliance has got points in the fight for a territory.
        On<Feat.Contested>("contested", icon: "dominion", way: 107, static (_, fight) => new(fight.Points), Sometimes),

        // The alliance has got something, point by point.
        On<Feat.Gave>("given", icon: "alliance", way: 106, static (_, gift) => new(gift.Points), static (neighbour, days) => neighbour.FightsAfter(days) * PointsOfAGift),

        // A prize or a purchase has brought a certain resource, unit by unit.
        On<Feat.Earned>("earned", icon: "reward", way: Nowhere, static (_, earned) => new(earned.Amount, Resource: earned.Resource), Never),
    ];

    /// <summary>The icon's name for whoever shows a goal.</summary>
    public string Sign => "Events/Icons/icon_" + Icon;

    public static Deed? Find(string key) => All.FirstOrDefault(deed => deed.Key == key);

    private static Deed On<TFeat>(string key, string icon, int way, Func<Player, TFeat, Done?> measure, Func<Neighbour, double, double> pace)
        where TFeat : Feat => new(key, typeof(TFeat), icon, way, (player, feat) => measure(player, (TFeat)feat), pace);

    private static double Fights(Neighbour neighbour, double days) => neighbour.FightsAfter(days);

    /// <summary>Whoever fights more also builds and helps more.</summary>
    private static double Sometimes(Neighbour neighbour, double days) => neighbour.FightsAfter(days) / FightsToOtherDeeds;

    private static double Never(Neighbour neighbour, double days) => 0;

    /// <param name="Count">How often it was done, or how much of it.</param>
    /// <param name="Level">Of what it was done to, where rules ask for that.</param>
    /// <param name="Resource">What was earned.</param>
    internal readonly record struct Done(double Count, int Level = 0, long Resource = 0);
}
