/*
 * Reads fleets keyed by id from the input and removes null and inactive ones, so that the model
 * holds only active fleets.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Parsers;

public sealed class DeployedFleetParser : BaseModelParser
{
    public DeployedFleetParser(IDateTimeFactory dateTimeFactory) : base(dateTimeFactory)
    {
    }

    public override string Key => "deployed_fleets";

    public override GSModel? Parse(IParsable input)
    {
        if (input.ToObject<Dictionary<long, DeployedFleetJSON>>() is not { } fleets)
            return null;
        // ToList collects the ids first, so that nothing is removed from the dictionary while the
        // query still runs over it.
        foreach (long id in fleets.Where(fleet => fleet.Value is not { IsActive: true }).Select(fleet => fleet.Key).ToList())
            fleets.Remove(id);
        return new DeployedFleets { Fleets = fleets };
    }
}
