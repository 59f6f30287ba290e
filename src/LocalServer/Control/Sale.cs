using System;
using System.Globalization;
using Orvex.LocalServer.Shop;

namespace Orvex.LocalServer.Control;

internal sealed class Sale(Offers offers, ServerClock clock) : Command
{
    public override string Usage => "sale OFFER FROM SECONDS - sells an offer of the shop only from so many seconds on, for so long, until the server starts anew";

    public override string Run(ReadOnlySpan<string> words)
    {
        var offer = offers.Find(long.Parse(words[0], CultureInfo.InvariantCulture)) ?? throw new FormatException();
        var opens = clock.Now.AddSeconds(double.Parse(words[1], CultureInfo.InvariantCulture));
        offers.Change(offer with { Opens = opens, Lasts = TimeSpan.FromSeconds(double.Parse(words[2], CultureInfo.InvariantCulture)), Again = TimeSpan.Zero });
        return $"{offer.Id} is sold from {WireTime.Write(opens)} on";
    }
}
