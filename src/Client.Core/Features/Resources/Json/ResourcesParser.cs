using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Parsers;

public sealed class ResourcesParser : BaseModelParser
{
    public ResourcesParser(IDateTimeFactory dateTimeFactory) : base(dateTimeFactory)
    {
    }

    public override string Key => "resources";

    /// <summary>The server gives each resource as its amount and cap, or as the bare amount. Read as the first, a bare amount is nothing.</summary>
    public override GSModel? Parse(IParsable input)
    {
        var stream = input as FullJsonIncrementalParsable;
        stream?.BookMarkStream();
        var detailed = input.ToObject<Dictionary<long, Dictionary<string, long>>>();
        if (detailed?.Values.Any(values => values != null) == true)
            return new PlayerResources(detailed);
        stream?.ApplyBookMark();
        return input.ToObject<Dictionary<long, long>>() is { } amounts ? new PlayerResources(amounts) : null;
    }
}
