/*
 * Reads opened chests into lists of items by chest id, either key by key from a stream or from an
 * object with its keys at hand.
 */
using System.Collections.Generic;
using System.Globalization;

namespace Vantro.OrvexServer.Parsers;

public sealed class OpenedChestParser : BaseModelParser
{
    public OpenedChestParser(IDateTimeFactory dateTimeFactory) : base(dateTimeFactory)
    {
    }

    public override string Key => "opened_chests";

    public override GSModel Parse(IParsable input)
    {
        var chests = new OpenedChests();
        if (input is FullJsonIncrementalParsable stream)
        {
            using IEnumerator<string> keys = stream.GetIncrementalKeyEnumerator(false);
            // The stream itself is passed as the value, so it has to be read before moving to the
            // next key.
            while (keys.MoveNext())
                Add(keys.Current, stream);
        }
        else
        {
            foreach (string key in input.Keys)
                Add(key, input[key]);
        }
        return chests;

        // A key that isn't a number throws; a repeated one replaces the earlier list.
        void Add(string key, IParsable items) =>
            chests.Items[long.Parse(key, CultureInfo.InvariantCulture)] =
                PlayerInventoryParser.ConvertJSONItemsToProtobuf(PlayerInventoryParser.GetInventoryItems(items));
    }
}
