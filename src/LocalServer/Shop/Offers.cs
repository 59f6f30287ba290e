using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Orvex.LocalServer.GameData;

namespace Orvex.LocalServer.Shop;

/// <summary>content/server/offers.xml: all that the shop sells.</summary>
internal sealed class Offers
{
    private readonly Dictionary<long, Offer> _offers;

    public Offers(LocalServerOptions options)
    {
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "offers.xml"));
        Buckets = file.Root.Elements("bucket").ToDictionary(bucket => file.Read<long>(bucket, "id"), bucket => (file.Text(bucket, "name"), file.Read<long>(bucket, "order")));
        Money = file.Root.Elements("faction").ToDictionary(faction => file.Read<long>(faction, "id"), faction => file.Read<long>(faction, "money"));
        _offers = file.Root.Elements("offer").Select(offer => Read(file, offer)).ToDictionary(offer => offer.Id);
        file.Check();
    }

    /// <summary>Groups of offers behind one card, each with the key of its name and picture and its place in the list.</summary>
    public IReadOnlyDictionary<long, (string Name, long Order)> Buckets { get; }

    /// <summary>The resource that each faction pays and is paid with.</summary>
    public IReadOnlyDictionary<long, long> Money { get; }

    public IEnumerable<Offer> All => _offers.Values;

    public Offer? Find(long id) => _offers.GetValueOrDefault(id);

    public void Change(Offer offer) => _offers[offer.Id] = offer;

    private static Offer Read(TableFile file, XElement line)
    {
        var offer = new Offer(file.Read<long>(line, "id"), file.Text(line, "category"))
        {
            Order = file.Read<int>(line, "order", 0),
            Bucket = file.Read<long>(line, "bucket", 0),
            Picture = file.Text(line, "picture"),
            IsSpecial = file.Read<bool>(line, "special", false),
            FliesOut = file.Read<bool>(line, "flies_out", false),
            Crate = file.Read<long>(line, "crate", 0),
            AnyQuantity = file.Read<bool>(line, "any_quantity", false),
            Limit = file.Read<int>(line, "limit", 0),
            Every = file.Read<TimeSpan>(line, "every", TimeSpan.Zero),
            Newcomers = file.Read<TimeSpan>(line, "newcomers", TimeSpan.Zero),
            Level = file.Read<int>(line, "level", 0),
            Operations = file.Read<int>(line, "operations", 0),
            Refinery = file.Read<int>(line, "refinery", 0),
            IsForMembers = file.Read<bool>(line, "members", false),
            Loyalty = file.Read<int>(line, "loyalty", 0),
            PartOf = file.Read<long>(line, "part_of", 0),
            InsteadOf = file.Read<long>(line, "instead_of", 0),
            After = (string?)line.Attribute("after") ?? "",
            Until = (string?)line.Attribute("until") ?? "",
            Prices = [.. line.Elements("price").Select(price => (file.Read<uint>(price, "quantity", 1), file.Read<long>(price, "resource"), file.Read<long>(price, "amount")))],
            Goods = [.. line.Elements().Where(good => good.Name.LocalName is not ("price" or "standing" or "window")).Select(good => Inventory.Find.Read(file, good))],
        };
        file.Know(line.Attribute("after"));
        file.Know(line.Attribute("until"));
        if (line.Element("standing") is { } standing)
        {
            offer = offer with { Standing = (file.Read<long>(standing, "faction"), file.Read<int>(standing, "tier")) };
        }

        if (line.Element("window") is { } window)
        {
            offer = offer with
            {
                Opens = DateTime.SpecifyKind(file.Read<DateTime>(window, "opens"), DateTimeKind.Utc),
                Lasts = file.Read<TimeSpan>(window, "lasts"),
                Again = file.Read<TimeSpan>(window, "again", TimeSpan.Zero),
            };
        }

        if (offer.Prices.Count == 0)
        {
            file.Fault(line, "An offer needs a price, a free one an amount of 0.");
        }

        if (offer.Limit == 0 && offer.Prices.Any(static price => price.Amount <= 0))
        {
            file.Fault(line, "Whatever is free needs a \"limit\", or players take it without end.");
        }

        if (offer.Goods.Count == 0 && offer.Crate == 0)
        {
            file.Fault(line, "An offer brings something, or has a \"crate\".");
        }

        return offer;
    }
}
