using System;
using System.Globalization;
using Orvex.LocalServer.Shop;

namespace Orvex.LocalServer.Control;

internal sealed class Price(Offers offers) : Command
{
    public override string Usage => "price OFFER AMOUNT - changes what one of an offer of the shop costs, and what several cost along with it, until the server starts anew";

    public override string Run(ReadOnlySpan<string> words)
    {
        var offer = offers.Find(long.Parse(words[0], CultureInfo.InvariantCulture)) ?? throw new FormatException();
        var amount = long.Parse(words[1], NumberStyles.None, CultureInfo.InvariantCulture);
        var before = Math.Max(1, offer.Prices[0].Amount);
        offers.Change(offer with { Prices = [.. Array.ConvertAll([.. offer.Prices], price => price with { Amount = price == offer.Prices[0] ? amount : price.Amount * amount / before })] });
        return $"{offer.Id} costs {amount} now";
    }
}
